/*
 * Fills the story list and moves it between three views: the passages of a main story chapter, the
 * characters who have stories, and the passages of one such character. A press on a row or an icon
 * fires its list's Chosen; OnCreate connects both, so an icon opens that character's passages and
 * a row is handed on through PassageChosen. Each change of view goes through Switch before the
 * heading and the list are filled. The chapter dialog answers with an index, which is stored in
 * MainNovelData and read back from there when the main story is shown again.
 */
#include "game/screens/story/list/PassagePanelController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScrollArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/list/InfiniteScroll.h"

namespace orvane {

namespace {

const auto characterIconListElement =
    ElementType::Behaviour<CharacterIconListController>("CharacterIconListController");

struct ListParts {
    Part<Node> content{"Content"};
    Part<Node> emptyMessage{"EmptyMessage"};
    Part<Node> invitation{"IconListMessage"};
};

struct CellParts {
    Part<Node> icon{"Icon"};
    Part<Text> name{"Name"};
};

// The last argument is the part inside the template from which the paths in ListParts start, so a
// part renamed there must be renamed in the struct too.
const auto listCheck = PartsCheck::Of<ListParts>(Archives::novelSelect, "PassagePanel", "CharacterIconlList");
const auto characterIconListCellCheck = PartsCheck::Of<CellParts>(Archives::novelSelect, "NovelCharacterCell");

} // namespace

void CharacterIconListController::Show(const std::vector<api::CharacterNovel>& stories) {
    const auto parts = BindParts<ListParts>(GetNode());
    // The cells are built anew on every call; without this a second visit to the tab would add its
    // icons below the old ones.
    parts.content->DestroyChildren();
    parts.emptyMessage.SetActive(stories.empty());
    parts.invitation.SetActive(!stories.empty());

    for (const api::CharacterNovel& story : stories) {
        const auto master = MasterContainer::GetCharacterMaster(static_cast<int>(story.character_id));
        // A character without master data gets no cell, as the name and the icon below are read
        // from it. The others still follow.
        if (!master) continue;
        Node& cell = Instantiate("NovelCharacterCell", *parts.content);
        cell.SetName(fmt::format("Character{}", story.character_id));
        // The id is copied into the handler, because `story` is a reference into the caller's
        // vector and a click comes long after the loop.
        cell.GetOrAdd<Button>().Clicked.Connect(this, [this, id = story.character_id] { Chosen.Fire(id); });

        const auto cellParts = BindParts<CellParts>(cell);
        cellParts.name->SetText(master->name);
        auto& icon = CommonIconFrameCharacter::Create(*cellParts.icon);
        const std::string icons = UserContainer::GetCharacterKeyIcon(master->character_id);
        icon.SetDefault(*master, AppAssetManager::GetAsset<Sprite>(icons, SpriteConstant::CharIcon::Square));
        icon.ShowNew(story.new_flag == 1);
    }
}

namespace {

const auto passageListElement = ElementType::Behaviour<PassageListController>("PassageListController");

struct RowParts {
    Part<Button> button{"PassageCell"};
    Part<Image> picture{"RowImage"};
    Part<Text> title{"TitleName"};
    Part<Text> number{"PassageName"};
    Part<Text> unlockText{"UnlockText"};
    Part<Node> newBadge{"NewBadge"};
    Part<Node> lock{"PassageCell/LockIcon"};
    Part<Node> openMark{"PassageCell/ClearMark"};
};

const auto passageListCheck = PartsCheck::Of<RowParts>(Archives::novelSelect, "PassagePanel", "Row");

} // namespace

void PassageListController::Show(const MainNovelData::Passages& passages) {
    const int count = static_cast<int>(passages.size());
    // The lambda keeps its own copy of the passages. The caller's may be gone when a row is
    // filled: in ShowCharacterStory they are a local variable.
    const auto fill = [this, passages](int index, Node& row) {
        Fill(row, passages[index]);
        if (index + 1 == std::ssize(passages)) row.SetName("FirstPassage");
    };
    Part<InfiniteScroll>(GetNode(), "Content")->OnInitializeCell(count, {this, fill});

    const Part<ScrollArea> area(GetNode(), "ScrollView");
    area->SetVertical(count > NoScrollItemNum);
    // The member pointer serves as the predicate, so this finds the first passage whose
    // unlock_flag is set. The story begins in the last row, so the first open one is the newest.
    const auto newestOpen = std::ranges::find_if(passages, &api::UserNovel::unlock_flag);
    // Of 10 passages with the first open one at index 6, the position is (10 - 1 - 6) / (10 - 4) =
    // 0.5; at the last index, 9, it is 0. Up to index 3 the row is among the first four and
    // nothing is moved. If none is open, rowsAbove equals count and the second test fails. Both
    // tests together mean at least 5 passages, so the divisor is never 0.
    if (const auto rowsAbove = newestOpen - passages.begin(); rowsAbove >= NoScrollItemNum && rowsAbove < count)
        area->SetVerticalPosition(float(count - 1 - rowsAbove) / (count - NoScrollItemNum));
}

void PassageListController::Fill(Node& row, const api::UserNovel& passage) {
    const api::MasterNovel& master = passage.master_novel;
    const auto parts = BindParts<RowParts>(row);
    ShowSprite(parts.picture,
               AppAssetManager::GetAsset<Sprite>(master.volume_resource_path, SpriteConstant::CharIcon::Horizontal));
    parts.title->SetText(master.novel_name);
    parts.number->SetText(
        fmt::format("{} 《{}》", NovelUtility::ChapterLabel(master.part, master.chapter), master.volume));
    // The unlock text is itself a format, into which the price is put.
    if (!passage.unlock_flag) parts.unlockText->SetText(Format(Markup::Plain(master.unlock_text), master.price));
    parts.newBadge.SetActive(!passage.read_flag);
    parts.lock.SetActive(!passage.unlock_flag);
    parts.openMark.SetActive(passage.unlock_flag);
    // The handler owns a copy of the passage, so the reference that Chosen passes on does not
    // depend on the row's data.
    parts.button->SetOnClickEvent(this, [this, passage] { Chosen.Fire(passage); });
}

namespace {

// The chapters of the main story, to choose one by its place in `MainNovelData::Chapters`: its number may come again in
// another part.
class NovelSelectChapterDialog : public ChoiceDialog<std::size_t> {
public:
    static NovelSelectChapterDialog& Create();

private:
    void Initialize() override;
};

constexpr char templateName[] = "NobleSelectChapterDialog";

struct DialogParts {
    Part<Node> cell{"Content/SectionContent"};
    Part<Button> close{"CloseButton"};
};

struct ChapterCellParts {
    Part<Text> number{"ChapterCellUpperText"};
    Part<Text> title{"ChapterCellLowerText"};
};

const auto dialogCheck = PartsCheck::Of<DialogParts>(Archives::novelSelect, templateName);
const auto novelSelectChapterDialogCellCheck =
    PartsCheck::Of<ChapterCellParts>(Archives::novelSelect, templateName, "SectionContent");

NovelSelectChapterDialog& NovelSelectChapterDialog::Create() {
    return OpenDialog<NovelSelectChapterDialog>(templateName, DialogSizeType::MEDIUM);
}

void NovelSelectChapterDialog::Initialize() {
    const auto parts = BindParts<DialogParts>(Front());
    SetText(Localization::GetText(Labels::KEY_NOVEL_004));
    SetAnswerButton(*parts.close, DialogAnswer::Closed);

    const auto& chapters = MainNovelData::Instance().Chapters();
    for (std::size_t index = 0; index < chapters.size(); ++index) {
        // The cell in the template is only a pattern. Each chapter gets a copy, which is switched
        // on by itself, whatever the state of the pattern.
        Node& cell = parts.cell->Copy();
        cell.SetActive(true);
        const auto texts = BindParts<ChapterCellParts>(cell);
        texts.number->SetText(NovelUtility::ChapterLabel(chapters[index].part, chapters[index].number));
        texts.title->SetText(chapters[index].title);
        SetChoiceButton(cell.GetOrAdd<Button>(), index);
    }
}

const auto passagePanelCheck = PartsCheck::Of<PassagePanelController::Parts>(Archives::novelSelect, "PassagePanel");

int FavoriteId() {
    return GlobalMemoryData::Player().favoriteCharacter.character_id;
}

} // namespace

void PassagePanelController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.mainTab->Clicked.Connect(this, [this] { ShowMainStory(); });
    parts.characterTab->Clicked.Connect(this, [this] { ShowCharacters(); });
    parts.chapterSelect->Clicked.Connect(this, [this] { Start(ChooseChapter()); });
    parts.characters->Chosen.Connect(this, [this](std::int64_t id) { ShowCharacterStory(id); });
    parts.passages->Chosen.Connect(this, [this](const api::UserNovel& passage) { PassageChosen.Fire(passage); });
    ShowMainStory();
    // Only the opacity hides the panel. Its node stays active and its first view is already filled
    // when SlideIn makes it visible.
    GetNode().SetOpacity(0);
}

void PassagePanelController::SlideIn() {
    GetNode().SetOpacity(1);
    PlayNamed(GetNode(), "Begin");
}

// True means that the step back was made here. False changes nothing, so the caller can take it as
// a wish to leave the list.
bool PassagePanelController::GoBack() {
    if (view != View::CharacterStory) return false;
    ShowCharacters();
    return true;
}

void PassagePanelController::ShowMainStory() {
    const MainNovelData::Chapter& chapter = MainNovelData::Instance().SelectedChapter();
    Switch(View::MainStory, FavoriteId());
    parts.heading->SetText(chapter.title);
    parts.passages->Show(chapter.passages);
}

void PassagePanelController::ShowCharacters() {
    const auto& stories = MainNovelData::Instance().CharacterStories();
    // The first character with something new lends the portrait, and the favourite does so if
    // there is none. With the flags 0, 1, 1 it is the second character in the list.
    const auto firstNew = std::ranges::find(stories, 1, &api::CharacterNovel::new_flag);
    Switch(View::Characters, firstNew == stories.end() ? FavoriteId() : firstNew->character_id);
    parts.heading->SetText("");
    parts.characters->Show(stories);
}

void PassagePanelController::ShowCharacterStory(std::int64_t characterId) {
    const MainNovelData::Passages passages = MainNovelData::Instance().PassagesOf(characterId);
    Switch(View::CharacterStory, characterId);
    // All these passages belong to one character, so the first one gives the heading. The test
    // comes first because front() must not be called on an empty vector.
    parts.heading->SetText(passages.empty() ? "" : passages.front().master_novel.chapter_name);
    parts.passages->Show(passages);
}

void PassagePanelController::Switch(View to, std::int64_t portraitId) {
    // The view is stored first, since the lines below decide by it what to show. The chapter
    // button belongs to the main story alone, while the passage list serves two of the three
    // views.
    view = to;
    parts.chapterSelect.SetActive(view == View::MainStory);
    parts.passages.SetActive(view != View::Characters);
    parts.characters.SetActive(view == View::Characters);
    PlayNamed(view == View::Characters ? parts.characters.GetNode() : parts.passages.GetNode(), "Begin");
    PlayNamed(*parts.leftSide, "Begin");

    // There is no favourite until an answer has named one.
    const std::string archive = portraitId > 0 ? UserContainer::GetCharacterKeyIcon(static_cast<int>(portraitId)) : "";
    // Without an archive name the portrait is hidden and no picture is asked for.
    parts.portrait.SetActive(!archive.empty());
    if (!archive.empty()) ArchivePicture::Show(*parts.portrait, archive, SpriteConstant::CharImage::Quest);
}

Routine PassagePanelController::ChooseChapter() {
    const std::optional<std::size_t> chapter = co_await NovelSelectChapterDialog::Create().Choose();
    // A dialog left without a choice keeps the selected chapter and the view as they are.
    // Otherwise the index must be stored before ShowMainStory, which takes its chapter from
    // SelectedChapter.
    if (!chapter) co_return;
    MainNovelData::Instance().SetSelectChapterIndex(*chapter);
    ShowMainStory();
}

} // namespace orvane
