// Taps and flicks at random in the battle's scene, while the party is felled at any frame. Whatever has happened, a
// player who then calms down must find a battle that runs, and a HUD that tells the truth. More seeds are tried with
//
//     ORVANE_BATTLE_MONKEY_SEEDS=100-200 build/release/orvane_tests --gtest_filter='BattleMonkey.*'

#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/scene/BattleSceneController.h"
#include "game/ui/InputLock.h"
#include "sample/server/Player.h"
#include "tests/support/Battles.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Seeds.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {
namespace {

constexpr int rounds = 4;
constexpr int movesARound = 40;

// It does all but end the battle: a question's "はい" would leave or retire.
void MakeAMove(std::mt19937& dice) {
    const auto below = [&](std::size_t bound) { return static_cast<int>(dice() % bound); };
    BattleContainer& battle = PresentBattle();
    std::vector<Handle<Node>> buttons = OfferedButtons();
    std::erase_if(buttons, [](const Handle<Node>& button) { return LabelOf(*button) == "はい"; });

    switch (below(16)) {
    case 0: FlickGear(std::array<Vec2, 3>{{{-1, 0}, {1, 0}, {0, -1}}}[below(3)]); break;
    case 1:
    case 2:
        if (!Reads("確認")) TapUnit(below(3));
        break;
    case 3: battle.gear.SetGearGaugeMax(); break;
    case 4: battle.guardianGauge.SetExp(battle.guardianGauge.Max()); break;
    case 5: battle.actions.SupportMemberAllCooling(); break;
    case 6: battle.party.EntryDamage(below(2) * battle.party.MaxTotalHp()); break;
    case 7: battle.limitTime.SetLimitTime(std::min(battle.limitTime.InvincibleTime(), 0.5f)); break;
    default:
        if (!buttons.empty()) Tap(*buttons[below(buttons.size())]);
    }
    Step(below(3) == 0 ? below(40) : below(4));
}

bool IsCalm() {
    const BattleContainer& battle = PresentBattle();
    return BattleScene().Hud().TakesInput() && !battle.gear.GetBulletTime() && !battle.actions.CurrentSupport();
}

void CalmDown() {
    const auto wayOn = [] {
        if (Reads("タップしてバトル")) return Tap(Vec2{});
        if (InputLock::IsLock()) return;
        for (const Handle<Node>& button : OfferedButtons())
            for (const char* words : {"全回復する", "再開する", "いいえ", "オート"})
                if (LabelOf(*button) == words && button->Name() != "CurrentButton") return Tap(*button);
    };
    int calmFrames = 0;
    RunUntil({"the battle runs calmly",
              [&] {
                  if (!IsCalm()) wayOn();
                  calmFrames = IsCalm() ? calmFrames + 1 : 0;
                  return calmFrames > 15;
              }},
             90);
}

void ExpectATruthfulHud() {
    const BattleContainer& battle = PresentBattle();
    const SupportInfo& support = BattleScene().Hud().Support();
    EXPECT_EQ(support.GetNode().Opacity(), 1);
    EXPECT_EQ(support.SupportNum(),
              std::ranges::count_if(battle.actions.GetSupportActionMembers(), &SupportActionMember::IsReady));
    EXPECT_EQ(LabelOf(*World::Current().FindActive("CurrentButton")), battle.run.IsAuto() ? "オート" : "手動");

    const std::vector<Handle<Node>> buttons = OfferedButtons();
    for (const std::string_view name : {"PauseBtn", "CurrentButton", "SupportOpen"})
        EXPECT_TRUE(std::ranges::any_of(buttons, [&](const auto& button) { return button->Name() == name; })) << name;

    // One piece may still be fading into the other.
    const auto music = [&] {
        return battle.limitTime.IsInvincible() ? "bgm_battle_boss_normal" : "bgm_battle_boss_pinch";
    };
    EXPECT_TRUE(StepUntil([&] { return MusicIs(music()) || !IsCalm(); }, 0.5));
}

void PlayRounds(unsigned seed) {
    std::mt19937 dice(seed);
    // The gear that is on does nothing when it is pressed.
    const ExpectedError idlePress("was pressed without a sound", ExpectedError::Need::MayCome);
    Journey journey(Start{.prepare = [](sample::Player& player, auto) { player.freeQuartz = 999; }});
    EnterBattle(journey, {.isBoss = true});
    BeginBattle();
    for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit()) enemy->status.characterHp = 9000000;
    const StepHook enemiesStand = KeepEnemiesStanding();
    for (int round = 0; round < rounds; ++round) {
        for (int move = 0; move < movesARound; ++move) MakeAMove(dice);
        CalmDown();
        ExpectATruthfulHud();
    }
}

TEST(BattleMonkey, LeavesABattleThatRuns) {
    ForEachSeed("ORVANE_BATTLE_MONKEY_SEEDS", 2, PlayRounds);
}

} // namespace
} // namespace orvane::test
