/*
 * Settles a finished co-op battle and brings its outcome to the result screen. Conclude runs once:
 * it gives late damage a last chance to turn a loss into a win, ends the fighter's part, sends the
 * members' figures and plays the ending. The local end state decides only whether to wait; which
 * ending is shown follows the server's answer. StoreEnd and Conclude leave the result and the
 * room's properties in MultiShareData.
 */
#include "game/screens/coop/battle/MultiBattleResultState.h"

#include "engine/base/Clock.h"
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

using EndState = BattleResult::EndState;

constexpr double lastNewsSeconds = 2;
constexpr double winSeconds = 5;
constexpr double fallSeconds = 4;

void StoreEnd(const api::MultiEndRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(answer.multi_result);
}

} // namespace

Task<> MultiBattleResultState::Conclude() {
    // Needs a battle whose run has been concluded, since the result is read without a check.
    if (Battle().run.Result()->endState != EndState::Win) co_await AwaitLastHits();
    Fighter().End();

    const api::MultiEndRequest request{{MultiShareData::Get().multiBattleId, Fighter().ClearMembers()}};
    LayerController::ShowWaiting();
    const auto answer = co_await Send(request, StoreEnd, {.isSingle = true});
    // Taken down before the answer is looked at, so that a refusal leaves no waiting sign behind
    // either.
    LayerController::HideWaiting();
    if (!answer) co_return Coop().LeaveRoom(SceneFlow::Trigger::MultiTop);

    // Must come before LeaveRoom, which destroys the receiver through which Fighter() is reached.
    MultiShareData::Get().multiRoomProperty = MultiRoomProperty(Fighter().room.Data());
    // The server has heard everybody.
    const bool isWon = answer->multi_result.result == CommonConstant::MULTI_BATTLE_RESULT::WIN;
    co_await (isWon ? ShowWin() : ShowTimeOver());
    Coop().LeaveRoom(SceneFlow::Trigger::MultiResult);
}

// Some that landed in time are still on their way, and may have felled the boss. Once they are in, all members have the
// same totals, and so the same outcome.
Task<> MultiBattleResultState::AwaitLastHits() {
    SharedEnemyParty& enemies = *Battle().multiEnemyParty;
    // The deadline is fixed once, when the lambda is made: a wait begun at 100.0 ends when the
    // clock has passed 102.0, or sooner if the enemies' total falls below 1.
    co_await Until([&, this, latest = Clock::RealTime() + lastNewsSeconds] {
        Receiver().UpdateDamage();
        return enemies.TotalHp() < 1 || Clock::RealTime() > latest;
    });
    if (enemies.TotalHp() > 0) co_return;
    enemies.isAbrogation = true;
    Battle().run.Conclude(EndState::Win);
}

Task<> MultiBattleResultState::ShowWin() {
    if (Battle().party.IsAlive()) {
        Battle().units.SetPlayerActionAll("win");
        Sound().SpeakForParty(VoiceSituation::Win);
    }
    Sound().Music().Play(AppSound::bgm_battle_win);
    // Not awaited: the five seconds below decide how long the victory stays.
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
