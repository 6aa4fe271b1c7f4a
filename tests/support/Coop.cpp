/*
 * Brings the client in use into a co-op room by sending the requests itself, in coroutines that
 * are run to their end before the call returns. The host has the server create a battle and names
 * the relay room after its result id; others join by that id, so a host must come first. Ids and
 * the stage are handed on through MultiShareData, the battle's id also through the relay's room
 * data.
 */
#include "tests/support/Coop.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::test {
namespace {

Task<> EnterLobby() {
    const auto top = co_await Send(api::MultiTopRequest{});
    RelayManager::SetAppID(top->app_id);
    MultiShareData::Get().userStampList = top->user_stamp_list;
    MultiTopReceiver::Add();
    co_await RelayManager::Create();
}

// Needs both battle ids in MultiShareData beforehand, since the start request is built from them.
// The wait matters to the host, whose room may still be opening; a joining client has already
// waited.
Task<> SetOut() {
    co_await Until([] { return RelayManager::Room().InRoom(); });
    MultiShareData& share = MultiShareData::Get();
    const auto started = co_await Send(api::MultiStartRequest{
        {.multi_battle_id = share.multiBattleId, .multi_battle_result_id = share.multiBattleResultId, .party_no = 1}});
    share.roomId = RelayManager::Data().GetRoomId();
    share.multiBattleStage = MakeShared<api::MultiBattleStage>(started->multi_battle_stage);
}

Task<> Host(int multiBattleId) {
    co_await EnterLobby();
    const auto created = co_await Send(api::MultiCreateRequest{{.multi_battle_id = multiBattleId}});
    const std::int64_t resultId = MultiShareData::Get().multiBattleResultId = created->multi_battle_result_id;
    MultiShareData::Get().multiBattleId = multiBattleId;
    RelayManager::Room().CreateRoom(std::to_string(resultId), created->room_id, RelayRoomData::SlotCount,
                                    GlobalMemoryData::Player().userId, 5, AppTime::GetNowTime());
    co_await SetOut();
    // Only now does the room carry the battle's id, which a joining client reads from it;
    // UpdateRoomData comes after all three values are set.
    RelayManager::Data().SetMultiBattleId(multiBattleId);
    RelayManager::Data().SetMultiResultId(resultId);
    RelayManager::Data().SetStatus(RoomState::BattleLoad);
    RelayManager::Room().UpdateRoomData();
    co_await NextFrame();
}

Task<> Join(std::int64_t resultId) {
    co_await EnterLobby();
    RelayManager::Room().JoinRoom(std::to_string(resultId));
    co_await Until([] { return RelayManager::Room().InRoom(); });
    MultiShareData::Get().multiBattleResultId = resultId;
    // Read from the room's data, so it has to follow the wait for the room.
    MultiShareData::Get().multiBattleId = RelayManager::Data().GetMultiBattleId();
    co_await SetOut();
}

void Walk(Task<> way, const std::string& scene) {
    // Runs as a routine of the overlays while RunUntil moves the world on until it has ended.
    const RunningRoutine walk = World::Current().Overlays().Start(std::move(way));
    RunUntil({"the client has set out for the battle", [&] { return !walk.IsRunning(); }});
    // Without a scene the client stays in the room, so that several can gather before any of them
    // opens the battle.
    if (scene.empty()) return;
    LayerController::SceneFadeOut(true);
    SceneSwitcher::ChangeScene(scene);
}

} // namespace

std::int64_t HostCoopBattle(int multiBattleId, const std::string& scene) {
    Walk(Host(multiBattleId), scene);
    return MultiShareData::Get().multiBattleResultId;
}

void JoinCoopBattle(std::int64_t resultId, const std::string& scene) {
    Walk(Join(resultId), scene);
}

} // namespace orvane::test
