/*
 * Lets several clients fight one co-op battle by switching the journey from device to device. The
 * first hosts and the others join by the battle's result id; their scenes are opened only when all
 * are in the room. The remaining helpers read or change the battle of whichever client is in use,
 * so the caller has to pick the client first.
 */
#include "tests/support/CoopBattles.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/data/coop/RelayManager.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::test {

std::int64_t GatherForCoop(Journey& journey, int clients) {
    const std::int64_t battle = HostCoopBattle(1, "");
    // Index 0 is the host, which is there already. With three clients, "tablet" and "third" are
    // added as なかま1 and なかま2. There are eight device names, so `clients` may be 8 at most.
    for (int index = 1; index < clients; ++index) {
        journey.AddClient(coopDevices[index], {.prepare = [index](sample::Player& player, auto) {
                              player.name = fmt::format("なかま{}", index);
                          }});
        JoinCoopBattle(battle, "");
    }
    journey.Use(coopDevices.front());
    return battle;
}

void OpenCoopScene() {
    LayerController::SceneFadeOut(true);
    SceneSwitcher::ChangeScene("MultiBattleScene");
}

std::int64_t BeginCoopBattle(Journey& journey, int clients) {
    const std::int64_t battle = GatherForCoop(journey, clients);
    OnEachClient(journey, clients, OpenCoopScene);
    // A second round, because waiting inside the first would hold up the clients whose scenes are
    // not open yet.
    OnEachClient(journey, clients, [] { RunUntil(IsSeated()); });
    return battle;
}

Condition IsSeated() {
    return {"the client fights in its slot", [] { return BattleIsRunning() && RelayManager::Room().MySlot() != 0; }};
}

int BossHp() {
    return PresentBattle().multiEnemyParty->TotalHp();
}

void HitTheBoss(int damage) {
    PresentBattle().units.GetEnemyParty().front()->HpCal(damage);
}

void WipeOutTheParty() {
    PresentBattle().party.EntryDamage(PresentBattle().party.MaxTotalHp());
}

void CalmTheField() {
    PresentBattle().units.AllReleaseLoop();
    PresentBattle().units.UnitPause();
}

bool FinishCoopBattle() {
    if (Shown("MultiRetryHint")) {
        Tap(Vec2{0, 90});
        return true;
    }
    if (!Scene("MultiBattleScene")) return false;
    if (!BattleIsRunning()) return PlayOn();
    // The hit equals the HP left to the whole enemy party, and lands on its front unit.
    HitTheBoss(BossHp());
    return false;
}

void OnEachClient(Journey& journey, int clients, const std::function<void()>& act) {
    for (int index = 0; index < clients; ++index) {
        journey.Use(coopDevices[index]);
        act();
    }
    journey.Use(coopDevices.front());
}

} // namespace orvane::test
