#include "game/screens/quest/list/QuestLists.h"

#include "engine/base/Log.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/list/QuestSceneController.h"
#include "game/screens/quest/list/QuestUIController.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/records/MasterTables.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/DataSort.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

using CommonConstant::QUEST_DIFFICULTY;
using PathConstant::Quest;

const auto questBaseCheck = PartsCheck::Of<QuestBaseController::Parts>(Quest::Path, "QuestListSheet");
const auto questMainCheck = PartsCheck::Of<QuestMainController::MainParts>(Quest::Path, Quest::AssetUI, "Main");

bool IsUnknown(const api::UserQuest& quest) {
    if (MasterContainer::GetQuestMaster(quest.quest_id)) return false;
    Log::Warn("The quest {} is left out: the master data does not know it.", quest.quest_id);
    return true;
}

} // namespace

QuestBaseController::QuestBaseController(QuestUIController& ui, Labels emptyText) : ui(ui), emptyText(emptyText) {}

void QuestBaseController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.emptyText->SetText(Localization::GetText(emptyText));
}

Task<bool> QuestBaseController::Request(int category) {
    const auto answer = co_await ShowWaitingFor(Send(api::QuestGetRequest{{.category = category}}));
    quests = answer ? answer->user_quest : std::vector<api::UserQuest>();
    std::erase_if(quests, IsUnknown);
    parts.emptyText.SetActive(answer && quests.empty()); // After a refusal it would be a lie.
    co_return bool(answer);
}

Task<> QuestBaseController::RequestWithPictures(int category) {
    co_await Request(category);
    DataSort::Sort(quests, DataSort::Ascending(&api::UserQuest::sort_order));
    co_await LoadPictures();
}

Task<> QuestBaseController::LoadPictures() {
    std::vector<std::string> archives;
    for (const api::UserQuest& quest : quests)
        archives.push_back(MasterContainer::GetQuestMaster(quest.quest_id)->resource_path);
    co_await SceneController().LoadArchives(std::move(archives));
}

void QuestBaseController::Adopt(QuestContent& row) {
    rows.emplace_back(row);
    row.Clicked.Connect(this, [this, &row] { OnClickContent(row); });
    row.MissionsHeld.Connect(this, [this, &row] { ui->ShowMissions(row); });
    row.MissionsReleased.Connect(this, [this] { ui->HideMissions(); });
}

void QuestBaseController::OnClickContent(QuestContent& row) {
    SceneController().CheckStamina(row.Info());
}

void QuestBaseController::DropRows() {
    parts.content->DestroyChildren();
    rows.clear();
}

void QuestBaseController::TweenOutFinish() {
    DropRows();
    GetNode().SetActive(false);
}

QuestSceneController& QuestBaseController::SceneController() const {
    return ui->SceneController();
}

// The main quests

namespace {

// The row of a main quest: its picture, and its number over its name.
class QuestMainContent : public QuestContent {
public:
    using QuestContent::QuestContent;

private:
    void InitContent() override {
        parts.title->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_02), Master().quest_header));
        parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_03), Master().name));
        // One without a picture keeps the template's.
        if (!Master().file_name.empty())
            ShowSprite(Part<Image>(GetNode(), "QuestImage"),
                       AppAssetManager::GetAsset<Sprite>(Master().resource_path, Master().file_name));
    }
};

// Lists the chapters of some quests, in the order of their first quests, to choose one by its number.
class QuestSelectChapterDialog : public ChoiceDialog<int> {
public:
    explicit QuestSelectChapterDialog(std::vector<api::UserQuest> quests) : quests(std::move(quests)) {}

private:
    void Initialize() override;
    void AddSection(const Node& pattern, int chapterId);

    std::vector<api::UserQuest> quests;
};

struct ChapterParts {
    Part<Node> section{"Content/SectionContent"};
    Part<Button> close{"CloseButton"};
};

struct QuestMainSection {
    Part<Text> chapter{"ChapterText"};
    Part<Text> verse{"VerseText"};
};

const auto questSelectChapterDialogChecks = {
    PartsCheck::Of<ChapterParts>(Quest::Path, Quest::AssetChapter),
    PartsCheck::Of<QuestMainSection>(Quest::Path, Quest::AssetChapter, "SectionContent")};

void QuestSelectChapterDialog::Initialize() {
    const auto parts = BindParts<ChapterParts>(Front());
    SetText(Localization::GetText(Labels::KEY_QUESTSELECTOR_06));
    parts.close->SetLabelText(Localization::GetText(Labels::KEY_COMMON_BUTTON_CLOSE));
    SetAnswerButton(*parts.close, DialogAnswer::Closed);

    std::vector<int> chapterIds;
    for (const api::UserQuest& quest : quests) {
        const auto master = MasterContainer::GetQuestMaster(quest.quest_id);
        if (master && !std::ranges::count(chapterIds, master->quest_chapter_id))
            chapterIds.push_back(master->quest_chapter_id);
    }
    for (const int id : chapterIds) AddSection(*parts.section, id);
}

void QuestSelectChapterDialog::AddSection(const Node& pattern, int chapterId) {
    const auto master = MasterContainer::GetQuestChapterMaster(chapterId);
    if (!master) return;
    Node& row = pattern.Copy();
    row.SetActive(true);
    const auto section = BindParts<QuestMainSection>(row);
    section.chapter->SetText(master->chapter_name);
    section.verse->SetText(master->stage_name);
    SetChoiceButton(row.GetOrAdd<Button>(), master->chapter);
}

} // namespace

void QuestMainController::OnCreate() {
    QuestBaseController::OnCreate();
    mainParts = BindParts<MainParts>(GetNode());
    mainParts.normalToggle->Changed.Connect(this,
                                            [this](bool isOn) { OnChangeDifficulty(QUEST_DIFFICULTY::NORMAL, isOn); });
    mainParts.treasureToggle->Changed.Connect(
        this, [this](bool isOn) { OnChangeDifficulty(QUEST_DIFFICULTY::TREASURE, isOn); });
    mainParts.chapterButton->Clicked.Connect(this, [this] { Start(ChooseChapter()); });
}

Task<> QuestMainController::Create() {
    if (isReloadQuest) {
        const bool hasArrived = co_await Request(CommonConstant::QUEST_CATEGORY::MAIN);
        isReloadQuest = !hasArrived;
        co_await ShowFavorite();
        co_await LoadPictures();
        for (const api::UserQuest& quest : quests) AddRow<QuestMainContent>(Quest::AssetMain, quest);
    }
    ShowDifficulty();
}

Task<> QuestMainController::ShowFavorite() {
    const int characterId = GlobalMemoryData::Player().favoriteCharacter.character_id;
    mainParts.character.SetActive(characterId >= 1);
    if (characterId < 1) co_return;
    const std::vector archives{UserContainer::GetCharacterKeyIcon(characterId)};
    co_await SceneController().LoadArchives(archives);
    ShowSprite(mainParts.character, AppAssetManager::GetAsset<Sprite>(archives[0], SpriteConstant::CharImage::Quest));
}

void QuestMainController::OnChangeDifficulty(int difficulty, bool isOn) {
    int& shown = QuestListMemory::Get().difficultyTab;
    if (!isOn || shown == difficulty) return;
    Log::Debug("難易度{}に切り替え", difficulty == QUEST_DIFFICULTY::NORMAL ? "ノーマル" : "トレジャー");
    AppSound::PlaySe(AppSound::se_ui_kettei, "CommonButtonBase");
    shown = difficulty;
    ShowDifficulty();
}

void QuestMainController::ShowDifficulty() {
    const int difficulty = QuestListMemory::Get().difficultyTab;
    const bool isNormal = difficulty == QUEST_DIFFICULTY::NORMAL;
    if (!isNormal && difficulty != QUEST_DIFFICULTY::TREASURE)
        return Log::Warn("対応されていない難易度のトグルが指定されました。");
    (isNormal ? mainParts.normalToggle : mainParts.treasureToggle)->SetOnSilently(true);
    mainParts.normalBg.SetActive(isNormal);
    mainParts.treasureBg.SetActive(!isNormal);
    for (const Handle<QuestContent>& row : rows) row->GetNode().SetActive(row->Difficulty() == difficulty);
}

// The choice changes nothing in the list.
Routine QuestMainController::ChooseChapter() {
    auto& dialog = OpenDialog<QuestSelectChapterDialog>(Quest::AssetChapter, DialogSizeType::MEDIUM, quests);
    if (const std::optional<int> chapter = co_await dialog.Choose()) Log::Debug("onSelectChapter{}", *chapter);
}

// The events

namespace {

// The row of an event, with its picture and the time that it still runs.
class QuestEventContent : public QuestContent {
public:
    using QuestContent::QuestContent;

private:
    void InitContent() override {
        parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_02D), Master().name));
        SetQuestType();
        SetExpiration();
    }
};

} // namespace

Task<> QuestEventController::Create() {
    co_await RequestWithPictures(CommonConstant::QUEST_CATEGORY::EVENT);
    std::erase_if(quests, [](const api::UserQuest& quest) { return quest.expiration_limit_sec < 1; });
    for (const api::UserQuest& quest : quests) AddRow<QuestEventContent>(Quest::AssetEventTime, quest);
    if (!quests.empty()) Start(RenewAfter(std::ranges::min(quests, {}, &api::UserQuest::expiration_limit_sec)));
}

Routine QuestEventController::RenewAfter(api::UserQuest first) {
    const std::int64_t end = AppTime::GetNowTime() + first.expiration_limit_sec;
    co_await Until([end] { return AppTime::GetNowTime() > end && LayerController::IsPlayerFree(); });
    const InputHold hold;
    DropRows();
    co_await Create();
}

// The time-limited quests

namespace {

// The row of a time-limited quest: locked, with its price, until it is bought.
class QuestTimeLimitContent : public QuestContent {
public:
    using QuestContent::QuestContent;

    // Turns the price red when the player cannot pay it.
    void SetCoinCheck();

private:
    void InitContent() override;
};

void QuestTimeLimitContent::InitContent() {
    parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_03M), Master().name));
    SetQuestType();
    if (Info().expiration_limit_sec < 1)
        SetLock(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_11), Master().price));
    else
        SetExpiration();
}

void QuestTimeLimitContent::SetCoinCheck() {
    if (Info().expiration_limit_sec > 0 || GlobalMemoryData::Player().header.coin >= Master().price) return;
    isEnoughMoney = false;
    SetLock(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_28), Master().price));
}

} // namespace

Task<> QuestTimeLimitController::Create() {
    co_await RequestWithPictures(CommonConstant::QUEST_CATEGORY::TIME_LIMIT);
    for (const api::UserQuest& quest : quests) {
        auto& row = AddRow<QuestTimeLimitContent>(Quest::AssetEventTime, quest);
        row.Bought.Connect(this, [this] { CheckRefreshAll(); });
    }
    CheckRefreshAll();
}

// One purchase may put the others out of reach.
void QuestTimeLimitController::CheckRefreshAll() {
    for (const auto& row : GetNode().GetAllBelow<QuestTimeLimitContent>()) row->SetCoinCheck();
}

void QuestTimeLimitController::OnClickContent(QuestContent& row) {
    if (row.IsEnoughMoney())
        SceneController().CheckLock(row);
    else
        ShowNotice({.title = Localization::GetText(Labels::KEY_QUESTSELECTOR_29),
                    .text = Localization::GetText(Labels::KEY_QUESTSELECTOR_30)});
}

} // namespace orvane
