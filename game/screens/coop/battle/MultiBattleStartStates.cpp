#include "game/screens/coop/battle/MultiBattleStartStates.h"

#include "engine/base/Clock.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/coop/RelayManager.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

// The master may still be downloading.
static constexpr double longestSync = 90;

Routine MultiBattleLoadState::Load() {
    co_await Coop().Load();
    SetResult(Coop().Build() ? "Next" : "CallOff");
}

void MultiBattleSyncState::OnStart() {
    latest = Clock::RealTime() + longestSync;
}

void MultiBattleSyncState::OnUpdate() {
    if (Fighter().Synchronise()) {
        Receiver().UpdateDamage(); // A latecomer meets the enemies as they are by now.
        SetResult("Next");
    } else if (Receiver().IsLost() || Clock::RealTime() > latest) {
        SetResult("CallOff");
    }
}

void MultiBattleFadeInState::ShowParty() {
    if (Battle().party.IsAlive()) BattleFadeInState::ShowParty();
}

// On the error layer, because the cover may still be closed. Without a battle, the top would only lead here again.
Task<> MultiBattleCalledOffState::Explain() {
    const bool hasBattle = Coop().HasBattle();
    Coop().LeaveRoom(hasBattle ? SceneFlow::Trigger::MultiTop : SceneFlow::Trigger::MyPage);
    co_await Tell({.title = "エラー",
                   .text = hasBattle ? "サーバーとの接続が切れました。" : "バトルを開始できませんでした。",
                   .layer = DialogLayer::Error});
}

} // namespace orvane
