#include "game/screens/quest/list/QuestSceneController.h"

#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/list/QuestBuyController.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/screens/quest/list/QuestUIController.h"
#include "game/server/Send.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/shell/stamina/QuestRecoveryStaminaItemController.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

const auto questSceneElement = ElementType::Behaviour<QuestSceneController>("QuestSceneController");

} // namespace

void QuestSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

void QuestSceneController::SceneStart() {
    MapShareData::ClearQuestMapParam();
    Start(StartUp());
}

Routine QuestSceneController::StartUp() {
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Quest");
    assets = co_await AppAssetManager::Load(PathConstant::Quest::Path);
    Instantiate(PathConstant::Common::UI::AssetBG, *uiPanel);
    ui = Instantiate(PathConstant::Quest::AssetUI, *uiPanel).Add<QuestUIController>(*this);
    co_await ui->CreateQuest();
    co_await UncoverScreen();
    co_await ui->FirstTweenIn();
}

Task<> QuestSceneController::LoadArchives(std::vector<std::string> paths) {
    const LoadedAssets loaded = co_await AppAssetManager::Load(std::move(paths));
    assets.Add(loaded);
}

void QuestSceneController::OnClickTab(QuestType type) {
    Start(ChangeTab(type));
}

Routine QuestSceneController::ChangeTab(QuestType type) {
    const InputHold hold;
    co_await ui->ChangeQuest(type);
}

void QuestSceneController::CheckLock(QuestContent& row) {
    if (row.Info().expiration_limit_sec > 0) return CheckStamina(row.Info());
    if (GlobalMemoryData::Player().header.coin >= row.Master().price) Start(QuestBuyController::Buy(row));
}

void QuestSceneController::CheckStamina(const api::UserQuest& quest) {
    Start(CheckQuestStamina(quest));
}

// A recovery never starts the quest: the player taps it again.
Routine QuestSceneController::CheckQuestStamina(api::UserQuest quest) {
    const InputHold hold;
    const auto answer =
        co_await ShowWaitingFor(Send(api::QuestStaminaCheckRequest{{.user_quest_id = quest.user_quest_id}}));
    if (!answer) co_return;

    if (answer->begin_flag) {
        SetSceneStateParam(
            api::MapStartRequest::RequestParam{.map_id = quest.map_id, .user_quest_id = quest.user_quest_id});
        ChangeScene(SceneFlow::Trigger::RentalUnitSelect);
        co_return;
    }

    GlobalMemoryData::Player().SetQuartz(answer->quartz);
    const std::vector<api::UserItem>& items = answer->stamina_recovery_item_list;
    if (!items.empty() && items.front().number >= 1)
        co_await QuestRecoveryStaminaItemController::Offer(items.front(), quest.user_quest_id);
    else
        co_await QuestRecoveryStaminaItemController::TellOfNoItem();
}

} // namespace orvane
