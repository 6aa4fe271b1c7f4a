/*
 * Plays a quest by looking at the screen and doing the one thing it asks for. SetOut gets from the
 * list to the choice of a helper, drinking potions if allowed; GoOn then does one action per call,
 * handing battles to Fight and the result to ReadResult. Play repeats GoOn until the quest list is
 * back. What the battles and the result leave in the fields is read afterwards through Conqueror,
 * LastFight and PotionsDrunk.
 */
#include "tests/journeys/playthrough/QuestTrip.h"

#include "engine/base/Clock.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/ui/layers/LayerController.h"
#include "tests/journeys/playthrough/Fighter.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Battles.h"

namespace orvane::test {

namespace {

constexpr double longestQuest = 3000; // Seconds.

} // namespace

// hasWon is set by ReadResult and not reset here, so a trip object is good for one quest. A quest
// that comes back to the list without a result screen counts as lost.
QuestTrip::End QuestTrip::Play(std::string_view quest, Potions forIt) {
    if (!SetOut(quest, forIt == Potions::Drink)) return End::TooTired;
    // GoOn does the playing inside the condition. Its false may just mean a skipped frame, hence
    // the check that the list is there and can be touched.
    RunUntil({"the quest is over", [this] { return !GoOn() && Scene("QuestScene") && PlayerMayAct(); }}, longestQuest);
    return hasWon ? End::Won : End::Lost;
}

// Taps the quest again after each potion. The count grows only when the loop goes round, which
// takes a drink: helpers shown at the third tap mean two potions.
bool QuestTrip::SetOut(std::string_view quest, bool mayDrink) {
    for (;; ++potions) {
        TapLabel(quest);
        RunUntil({"the helpers are shown, or there is too little stamina", [] {
                      return PlayerMayAct() && (Scene("RentalUnitSelectScene") || LayerController::DialogCount() > 0);
                  }});
        if (Scene("RentalUnitSelectScene")) return true;
        const bool drinks = mayDrink && Reads("使用する");
        if (Reads("使用しない")) TapLabel(drinks ? "使用する" : "使用しない");
        if (drinks) RunUntil(Reads("スタミナがMAX"));
        CloseDialogs();
        if (!drinks) return false;
    }
}

bool QuestTrip::GoOn() {
    // Looking costs more than a step does.
    if (Clock::FrameCount() % 4 != 0) return false;
    // Stands before the PlayerMayAct check, so a battle is followed whatever that says.
    if (Scene("QuestBattleScene")) return Fight();
    // Out of battle, so the next one notes its own start and its own enemy HP.
    isFighting = false;
    if (!PlayerMayAct()) return false;
    if (Scene("QuestResultScene")) return ReadResult();
    if (Shown("BattleContinueDialog")) return GiveUp("リタイアする"); // On the map, after a restart.
    if (Scene("RentalUnitSelectScene")) {
        Tap("QuestHelper");
        TapLabel("クエスト開始");
        RunUntil(Scene("QuestMapScene"));
    } else if (Shown("QuestMapSortieDialog")) {
        TapLabel("出撃する");
    } else if (Scene("QuestMapScene") && Reads("出撃可能ボタンをタップしてください")) {
        Tap("partyNum"); // The dialog was closed, and without a party there is no automatic play.
    } else if (Scene("QuestMapScene") && Reads("手動")) {
        Tap("CurrentButton");
        Tap("AutoMinButton");
    } else {
        return false;
    }
    return true;
}

bool QuestTrip::PlayOn() {
    if (!GoOn()) return false;
    // GoOn looks at one frame in four, so a single false does not mean the end. It gets a stretch
    // of steps to find something, and a battle scene keeps the wait going regardless.
    RunUntil({"the quest asks for nothing more",
              [this] {
                  const bool hasGoneOn = StepUntil([this] { return GoOn(); }, 3);
                  return !hasGoneOn && !Scene("QuestBattleScene");
              }},
             longestQuest);
    return true;
}

std::string QuestTrip::LastFight() const {
    return fmt::format("{} of {} HP in {:.0f} s, {:.0f} s invincible", enemyHp - enemyHpLeft, enemyHp, fightSeconds,
                       invincibleSeconds);
}

void QuestTrip::FollowTheFight() {
    if (!BattleIsRunning()) return;
    const BattleContainer& battle = PresentBattle();
    enemyHpLeft = 0;
    for (const EnemyUnit* enemy : battle.units.GetEnemyUnit()) enemyHpLeft += enemy->status.nowHp;
    // True only at the first look at a battle, which fixes the start time and the full HP. With
    // 1000 HP then and 250 at the last look, LastFight says 750 of 1000.
    if (!std::exchange(isFighting, true)) {
        fightBegan = Clock::Time();
        enemyHp = enemyHpLeft;
    }
    fightSeconds = Clock::Time() - fightBegan;
    invincibleSeconds = std::max(battle.limitTime.InvincibleTime(), 0.f);
}

bool QuestTrip::Fight() {
    FollowTheFight();
    // The dialog offering to continue means the battle is lost. The first enemy's element is kept
    // for Conqueror before the offer is declined.
    if (!Shown("BattleContinueDialog")) return style == Style::ByHand ? FightByHand() : WatchFight();
    if (const auto& enemies = PresentBattle().units.GetEnemyUnit(); !enemies.empty())
        conqueror = enemies.front()->status.element;
    return GiveUp("はい");
}

bool QuestTrip::GiveUp(std::string_view assent) {
    TapLabel("やめる");
    TapLabel(assent);
    return true;
}

// Reaching the result screen is what counts as winning. False means that no button is there yet,
// and GoOn looks again later.
bool QuestTrip::ReadResult() {
    hasWon = true;
    if (Reads("フォローしますか"))
        Tap("YesButton");
    else if (Shown("BG_base/OkButton"))
        Tap("BG_base/OkButton");
    else if (Shown("AllScreenButton"))
        Tap(Vec2{});
    else
        return false;
    return true;
}

} // namespace orvane::test
