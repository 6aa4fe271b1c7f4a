#include "game/screens/coop/battle/MultiBattleResultState.h"

#include "game/battle/field/BattleField.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/show/ResultAnimation.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/UserContainer.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

constexpr double winSeconds = 5;
constexpr double fallSeconds = 4;

void StoreEnd(const api::MultiEndRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(answer.multi_result);
}

} // namespace

Task<> MultiBattleResultState::Conclude() {
    const api::MultiEndRequest request{{MultiShareData::Get().multiBattleId, Fighter().ClearMembers()}};
    LayerController::ShowWaiting();
    const auto answer = co_await Send(request, StoreEnd, {.isSingle = true});
    LayerController::HideWaiting();
    if (!answer) co_return Coop().LeaveRoom(SceneFlow::Trigger::MultiTop);

    MultiShareData::Get().multiRoomProperty = MultiRoomProperty(Fighter().room.Data());
    co_await (Battle().result->endState == BattleResult::EndState::Win ? ShowWin() : ShowTimeOver());
    Coop().LeaveRoom(SceneFlow::Trigger::MultiResult);
}

Task<> MultiBattleResultState::ShowWin() {
    if (Battle().party.IsAlive()) {
        Battle().units.SetPlayerActionAll("win");
        Sound().SpeakForParty(VoiceSituation::Win);
    }
    Sound().Music().Play(AppSound::bgm_battle_win);
    ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::Win);
    co_await Seconds(winSeconds);
}

Task<> MultiBattleResultState::ShowTimeOver() {
    Sound().Music().Play(AppSound::bgm_battle_lose);
    if (Battle().party.IsAlive()) {
        Field().ShowPartyFall();
        Sound().SpeakForParty(VoiceSituation::Dead);
    }
    co_await Seconds(fallSeconds);
    co_await ResultAnimation::Play(Scene().Canvas(), ResultAnimation::Banner::TimeOver).Ended();
}

} // namespace orvane
