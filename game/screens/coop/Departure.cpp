/*
 * Asks the server whether the player may start a co-op battle, and later starts it. `CheckStart`
 * changes nothing in the player's data; `SetOut` passes `StorePayment` to take over the new
 * stamina and user data, then leaves the battle's stage and ids for the scene that follows. Both
 * end with false if no answer comes.
 */
#include "game/screens/coop/Departure.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

void StorePayment(const api::MultiStartRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    GlobalMemoryData::Player().SetStamina(answer.stamina);
}

} // namespace

Task<bool> CheckStart(int multiBattleId, bool isHost) {
    const auto answer = co_await ShowWaitingFor(Send(api::MultiStartCheckRequest{{multiBattleId, isHost}}));
    if (!answer) co_return false;
    // Type 0 means that nothing stands in the way. Any other type is reported as a lack of
    // stamina.
    if (answer->multi_start_check.check_type == 0) co_return true;
    co_await Tell({.title = "スタミナ確認",
                   .text = "必要なスタミナ数が不足しています。\nスタミナは時間経過で回復します。\n"
                           "回復するまで、しばらくお待ち下さい。",
                   .closeButton = false});
    co_return false;
}

Task<bool> SetOut(int multiBattleId, std::int64_t resultId, int partyNo) {
    const api::MultiStartRequest request{
        {.multi_battle_id = multiBattleId, .multi_battle_result_id = resultId, .party_no = partyNo}};
    const auto answer = co_await ShowWaitingFor(Send(request, StorePayment));
    if (!answer) co_return false;
    // Filled only after a successful start, so a failure leaves the earlier values. The battle's
    // id is taken from the returned stage, the result's id from the caller.
    MultiShareData& share = MultiShareData::Get();
    share.multiBattleStage = MakeShared<api::MultiBattleStage>(answer->multi_battle_stage);
    share.multiBattleId = answer->multi_battle_stage.multi_battle_id;
    share.multiBattleResultId = resultId;
    co_return true;
}

} // namespace orvane
