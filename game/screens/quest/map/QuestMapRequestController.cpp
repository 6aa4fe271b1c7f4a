/*
 * Sends a map's requests and carries the answers into the map, party and user stores, from which
 * the screens read them. All but the mission request go through one helper, which shows the
 * waiting indicator and reduces the outcome to a bool.
 */
#include "game/screens/quest/map/QuestMapRequestController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/Send.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

template <class Request, class Apply> Task<bool> SendAndWait(Request request, Apply apply) {
    co_return bool(co_await ShowWaitingFor(Send(request, apply)));
}

void StoreBattle(const api::BattleStartRequest::ResponseParam& answer) {
    MapShareData::SetBattleStage(MakeShared<api::BattleStage>(answer.battle_stage));
}

// The amounts come from the server as they stand after the recovery, so nothing is added or
// subtracted here.
void StoreRecovery(const api::MapRecoveryRequest::ResponseParam& answer) {
    const api::BattleContinue& refilled = answer.battle_continue;
    MapPartyData::SetInvincibleTime(refilled.invincible_time);
    MapPartyData::SetGearGauge(refilled.gear_gauge);
    MapPartyData::SetPartyList(refilled.sortie_party_list);
    GlobalMemoryData::Player().SetQuartz(refilled.quartz_free, refilled.quartz_charge);
}

// The user data is updated for every retirement; the rest applies only off quest maps, and only if
// the answer holds a result. Coin and quartz are stored independently, so one may come without the
// other.
void StoreRetirement(const api::MapRetireRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    UserContainer::DeleteOtherUserWeapon();
    if (MapShareData::IsQuestMap() || !answer.pvp_result) return;
    MapShareData::SetPvPResult(answer.pvp_result);
    if (!answer.change_result) return;
    if (const auto& coin = answer.change_result->change_coin) MapShareData::SetCoin(coin);
    if (const auto& quartz = answer.change_result->change_currency) MapShareData::SetQuartz(quartz);
}

} // namespace

Task<> QuestMapRequestController::MissionRequest() {
    // Cleared before sending, so that a refusal leaves no missions of an earlier map behind.
    MapShareData::ClearUserQuestMission();
    const auto store = [](const api::QuestGetCurrentMissionRequest::ResponseParam& answer) {
        MapShareData::SetUserQuestMissionList(answer.user_quest_mission);
    };
    co_await Send(api::QuestGetCurrentMissionRequest{}, store, {.handlesRefusals = true});
}

// A sortie is the battle request with the start stage as its target. No battle follows from it, so
// the answer is dropped and the stored battle stage stays as it was.
Task<bool> QuestMapRequestController::SortieRequest(int startStageId, int partyNo) {
    return SendAndWait(api::BattleStartRequest{{startStageId, partyNo}}, [](const auto&) {});
}

Task<bool> QuestMapRequestController::BattleStartRequest(int stageId, int partyNo) {
    return SendAndWait(api::BattleStartRequest{{stageId, partyNo}}, StoreBattle);
}

Task<bool> QuestMapRequestController::RecoveryRequest() {
    return SendAndWait(api::MapRecoveryRequest{}, StoreRecovery);
}

Task<bool> QuestMapRequestController::RetireRequest() {
    return SendAndWait(api::MapRetireRequest{{MapShareData::MapId()}}, StoreRetirement);
}

} // namespace orvane
