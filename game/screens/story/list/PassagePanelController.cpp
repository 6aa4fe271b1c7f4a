#include "game/screens/story/list/PassagePanelController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/story/list/NovelSelectChapterDialog.h"
#include "game/screens/story/list/NovelSelectSceneController.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

namespace {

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
    GetNode().SetOpacity(0);
}

void PassagePanelController::SlideIn() {
    GetNode().SetOpacity(1);
    PlayNamed(GetNode(), "Begin");
}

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
    const auto firstNew = std::ranges::find(stories, 1, &api::CharacterNovel::new_flag);
    Switch(View::Characters, firstNew == stories.end() ? FavoriteId() : firstNew->character_id);
    parts.heading->SetText("");
    parts.characters->Show(stories);
}

void PassagePanelController::ShowCharacterStory(std::int64_t characterId) {
    const MainNovelData::Passages passages = MainNovelData::Instance().PassagesOf(characterId);
    Switch(View::CharacterStory, characterId);
    parts.heading->SetText(passages.empty() ? "" : passages.front().master_novel.chapter_name);
    parts.passages->Show(passages);
}

void PassagePanelController::Switch(View to, std::int64_t portraitId) {
    view = to;
    parts.chapterSelect.SetActive(view == View::MainStory);
    parts.passages.SetActive(view != View::Characters);
    parts.characters.SetActive(view == View::Characters);
    PlayNamed(view == View::Characters ? parts.characters.GetNode() : parts.passages.GetNode(), "Begin");
    PlayNamed(*parts.leftSide, "Begin");

    // There is no favourite until an answer has named one.
    const std::string archive = portraitId > 0 ? UserContainer::GetCharacterKeyIcon(static_cast<int>(portraitId)) : "";
    parts.portrait.SetActive(!archive.empty());
    if (!archive.empty()) ArchivePicture::Show(*parts.portrait, archive, SpriteConstant::CharImage::Quest);
}

Routine PassagePanelController::ChooseChapter() {
    const std::optional<std::size_t> chapter = co_await NovelSelectChapterDialog::Create().Choose();
    if (!chapter) co_return;
    MainNovelData::Instance().SetSelectChapterIndex(*chapter);
    ShowMainStory();
}

} // namespace orvane
