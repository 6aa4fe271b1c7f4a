// Plays one battle for the film on the front page: a tap, the gear, Bullet Time and a Clock Break.

#include "engine/base/Clock.h"
#include "engine/draw/Renderer.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/server/CommonConstant.h"
#include "sample/server/Rows.h"
#include "tests/guide/Guide.h"
#include "tests/support/Battles.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr int filmRate = 20; // Pictures a second; tools/film_game.py must agree.
constexpr int stepsForOnePicture = 3;

// Takes a picture of every third step while it rolls: build/pictures/guide/film/0001.png and so on.
class FilmCamera {
public:
    void Roll(double seconds) {
        isRolling = true;
        StepSeconds(seconds);
    }
    void Cut() { isRolling = false; }

private:
    void Look() {
        if (!isRolling || step++ % stepsForOnePicture != 0) return;
        SavePicture(Renderer::Capture().Halved(), fmt::format("guide/film/{:04}", ++pictures));
    }

    bool isRolling = false;
    int step = 0;
    int pictures = 0;
    StepHook hook{[this](double) { Look(); }};
};

// Water beats fire, and wind beats water, so these three make the grandest Clock Break.
constexpr int tika = 1011, mina = 1032, garo = 1021;

void FormTheChain(sample::Player& player, sample::Possessions owned) {
    BeAtHomeInTheGame(player, owned);
    const auto own = [&](int characterId) {
        return sample::RequireRow(player.characters, &api::UserCharacter::character_id, characterId).user_character_id;
    };
    owned.FormParty(CommonConstant::PARTY_TYPE::QUEST, 1,
                    {.main1_user_character_id = own(tika),
                     .main2_user_character_id = own(mina),
                     .main3_user_character_id = own(garo),
                     .user_guardian_id = player.guardians.front().user_guardian_id});
}

// The last blow is to fell them all together: they keep this share until then, and no more.
constexpr int lastShareOfHp = 8;

void KeepEnemiesForTheEnd() {
    for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit())
        enemy->status.nowHp = std::max(enemy->status.nowHp, enemy->status.characterHp / lastShareOfHp);
}

void ReadyEnemiesForTheEnd() {
    for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit())
        enemy->status.nowHp = std::min(enemy->status.nowHp, enemy->status.characterHp / lastShareOfHp);
}

TEST(Guide, Film) {
    Journey journey(Start{.prepare = FormTheChain});
    EnterBattle(journey, {.questId = 201});
    BeginBattle();
    std::optional<StepHook> patience([](double) { KeepEnemiesForTheEnd(); });
    BattleContainer& battle = PresentBattle();
    Clock::SetStepsPerSecond(filmRate * stepsForOnePicture);
    FilmCamera camera;

    battle.actions.ActNow(0);
    StepSeconds(0.8);
    camera.Roll(0.3);
    TapUnit(0);
    camera.Roll(1.2);
    FlickGear({-1, 0});
    camera.Roll(1.4);
    camera.Cut();

    battle.gear.SetGearGaugeMax();
    StepSeconds(0.6);
    Tap("LimitTime");
    camera.Roll(1.7);
    camera.Cut();

    battle.gear.CooldownBulletTime();
    battle.guardianGauge.SetExp(battle.guardianGauge.Max());
    StepSeconds(1);
    Tap("GuardianIcon");
    StepSeconds(0.7);
    camera.Roll(0.6);
    camera.Cut();
    RunUntil({"the order is asked for", [&] { return battle.clockBreak.Status() == ClockBreakStatus::Input; }});
    for (const int member : {0, 1, 2}) {
        camera.Roll(0.2);
        TapUnit(member);
    }
    camera.Roll(0.5);
    camera.Cut();
    patience.reset();
    ReadyEnemiesForTheEnd();
    RunUntil({"the attack is on", [&] { return battle.clockBreak.Status() == ClockBreakStatus::Action; }});
    camera.Roll(0.1);
    RunUntil({"it is over", [&] { return !battle.clockBreak.IsClockBreak(); }});
    camera.Roll(1);
}

} // namespace
} // namespace orvane::test
