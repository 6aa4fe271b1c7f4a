#include "game/screens/quest/list/QuestMainController.h"

#include "engine/base/Log.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/list/QuestMainContent.h"
#include "game/screens/quest/list/QuestSceneController.h"
#include "game/screens/quest/list/QuestSelectChapterDialog.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using CommonConstant::QUEST_DIFFICULTY;
using PathConstant::Quest;

const auto questMainCheck = PartsCheck::Of<QuestMainController::MainParts>(Quest::Path, Quest::AssetUI, "Main");

} // namespace

void QuestMainController::OnCreate() {
    QuestBaseController::OnCreate();
    mainParts = BindParts<MainParts>(GetNode());
    mainParts.normalToggle->Changed.Connect(this,
                                            [this](bool isOn) { OnChangeDifficulty(QUEST_DIFFICULTY::NORMAL, isOn); });
    mainParts.treasureToggle->Changed.Connect(
        this, [this](bool isOn) { OnChangeDifficulty(QUEST_DIFFICULTY::TREASURE, isOn); });
    mainParts.chapterButton->SetOnClickEvent(this, [this] { Start(ChooseChapter()); });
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

} // namespace orvane
