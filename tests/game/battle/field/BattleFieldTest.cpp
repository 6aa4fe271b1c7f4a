/*
 * Plays whole battles on the field and checks that figures, effects, numbers and sounds follow the
 * rules of the fight. FieldBattle sets up heroes, enemies and stage data, which a test may amend
 * before the battle is built. A test then sets things going with Act, taps and flicks, or fires a
 * signal of the battle's view directly, steps frames until a named node appears or some seconds
 * have passed, and looks at the scene by node name. Many checks depend on time, so the steps
 * between them are part of what is tested.
 */
#include "game/battle/field/BattleField.h"

#include "engine/data/AssetLibrary.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Filter.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Skeleton.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/SpecialCutInView.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/field/units/SkeletonEventLinkerParam.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleView.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/rules/units/Enhance.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/OptionSetting.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/sound/AppSound.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/FieldBattle.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using enum FieldBattle::HeroId;
using enum FieldBattle::EnemyId;

constexpr auto Find = FieldBattle::Find;
constexpr auto Count = FieldBattle::Count;

// Aims at where the figure stands at the moment, so a unit that has leapt away is still hit.
void TapOn(const FieldBattle& fight, const UnitBase& unit) {
    Tap(fight.FigureOf(unit).Middle());
}

// Runs 150 from (0, 100): the way {-1, 0} ends at (-150, 100). The extra step gives the field a
// frame to answer before a test looks.
void Flick(Vec2 way) {
    Drag({0, 100}, Vec2{0, 100} + way * 150, 3);
    Step();
}

// Steps to the frame in which the next hit lands.
void StepToHit(FieldBattle& fight) {
    bool hasLanded = false;
    const Connection listening =
        fight.Battle().view.HitLanded.Connect(&fight.Field(), [&](const BattleHit&) { hasLanded = true; });
    // Not an ASSERT, which would return at once and skip the Disconnect below.
    EXPECT_TRUE(StepUntil([&] { return hasLanded; }, 5));
    // The listener writes to a local variable, so it must be gone before this function returns; a
    // later hit would otherwise write to a variable that no longer exists.
    fight.Battle().view.HitLanded.Disconnect(listening);
}

// An effect's node may be there while its systems are still empty, so finding the node does not
// prove that anything shows.
bool ShowsParticles(const Node& effect) {
    return std::ranges::any_of(effect.GetAllBelow<ParticleSystem>(),
                               [](const auto& system) { return !system->Particles().empty(); });
}

// Turns

TEST(Field, MotionEffectNumberAndSoundOfAHitFallOnOneFrame) {
    FieldBattle fight({.enemies = {jellyfish}});
    UnitFigure& hero = fight.FigureOf(fight.Unit(0));
    const UnitFigure& enemy = fight.FigureOf(fight.Enemy(0));
    const Vec2 home = hero.Feet();
    const Node& numbers = *fight.Field().GetNode().Find("Damage");
    Flick({1, 0});
    fight.Act(0);
    // Nine frames after the order there is still no number, which shows that it waits for the hit
    // and not for the order.
    Step(9);
    EXPECT_EQ(numbers.ChildCount(), 0);

    StepToHit(fight);
    const Skeleton& pose = *hero.Model().Get<Skeleton>();
    EXPECT_EQ(pose.AnimationName(), "attack");
    // The frames come at 30 a second, so the tolerance is little more than one frame.
    EXPECT_NEAR(pose.TrackTime(), 0.4, 0.04);
    EXPECT_LT(hero.Feet().x - enemy.Feet().x, 220);
    ASSERT_TRUE(Find("AttackSword") && Find("HitNormalAttack") && Find("HitSlash"));
    EXPECT_TRUE(ShowsParticles(*Find("AttackSword")) && ShowsParticles(*Find("HitNormalAttack")));
    EXPECT_EQ(numbers.ChildCount(), 1);
    EXPECT_TRUE(FieldBattle::IsSounding(AppSound::se_battle_hit1));
    EXPECT_GT(enemy.Model().Get<Skeleton>()->DarkTint().r, 0.5);

    StepSeconds(3.1);
    EXPECT_EQ(hero.Feet(), home);
    EXPECT_EQ(pose.AnimationName(), "wait");
    // Neither count can be negative, so a sum of 0 means that both are gone.
    EXPECT_EQ(numbers.ChildCount() + Count("HitNormalAttack"), 0);
}

TEST(Field, WhoeverLeapsLandsBesideTheOthersAndStandsAsDeepAsItsFeet) {
    FieldBattle fight({.heroes = {tika, garo, lune}, .enemies = {snail, snail, mantis}});
    const auto leap = [&](const UnitBase& leaper) {
        fight.Act(leaper.MemberId());
        StepToHit(fight);
        const UnitFigure& figure = fight.FigureOf(leaper);
        EXPECT_TRUE(figure.IsAway());
        for (const auto& unit : fight.Battle().units.All()) {
            const UnitFigure& other = fight.FigureOf(*unit);
            if (&other == &figure) continue;
            const Vec2 apart = other.Feet() - figure.Feet();
            // Whoever leaps must land more than 50 to the side of everyone else, friend or foe.
            EXPECT_GT(std::abs(apart.x), 50);
            // Figures less than 200 apart sideways may overlap, so their depth matters: the one
            // whose feet stand higher on the field must have the larger WorldZ.
            if (std::abs(apart.x) < 200) EXPECT_EQ(apart.y >= 0, other.GetNode().WorldZ() > figure.GetNode().WorldZ());
        }
        StepSeconds(3);
    };
    for (int enemy = 0; enemy < 3; ++enemy) {
        // The hero is sent at the three enemies in turn, and after its leap that same enemy leaps
        // too. The 3 seconds in leap bring the one back before the other starts.
        fight.Battle().units.TargetSet(fight.Enemy(enemy).MemberId());
        leap(fight.Unit(0));
        leap(fight.Enemy(enemy));
    }
}

TEST(Field, HealingStrengtheningWeakeningAndLateHitsAreHeard) {
    FieldBattle fight({});
    const Enhance attackUp{.type = CommonConstant::BUFF_TYPE::UP_PERCENT_ATK};
    const Enhance luckDown{.type = CommonConstant::DEBUFF_TYPE::DOWN_PERCENT_CRITICAL_RATE, .isDebuff = true};
    // Fired straight at the view, these hits need no action behind them. Two of them point at the
    // enhancements above, which must therefore outlive the loop.
    const std::pair<BattleHit, std::string_view> cases[] = {
        {{.kind = BattleHit::Kind::Heal, .target = fight.Unit(0), .value = 9}, AppSound::se_battle_at_heal},
        {{.kind = BattleHit::Kind::Buff, .target = fight.Unit(0), .enhance = &attackUp}, AppSound::se_battle_at_atk_up},
        {{.kind = BattleHit::Kind::Buff, .target = fight.Enemy(0), .enhance = &luckDown},
         AppSound::se_battle_at_verse_down},
        {{.kind = BattleHit::Kind::RemovalBuff, .target = fight.Unit(1)}, AppSound::se_battle_at_verse_down},
        {{.kind = BattleHit::Kind::LateDamage, .target = fight.Enemy(0), .value = 9}, AppSound::se_battle_hit1},
    };
    for (const auto& [hit, cue] : cases) {
        // Without this, a sound left from the case before could pass for the new one; two
        // neighbouring cases expect the same cue.
        AppSound::StopAll();
        fight.Battle().view.HitLanded.Fire(hit);
        EXPECT_TRUE(FieldBattle::IsSounding(cue)) << cue;
    }
}

TEST(Field, TapsReachHeroesAndEnemies) {
    FieldBattle fight({.supports = {jorn}});
    TapOn(fight, fight.Unit(1));
    EXPECT_TRUE(Find("StandbyTapNot"));

    fight.Act(2);
    Step();
    EXPECT_TRUE(Find("StandbyReception"));
    TapOn(fight, fight.Unit(2));
    EXPECT_FALSE(Find("StandbyReception"));
    EXPECT_TRUE(Find("StandbyTapFinisher") && Find("GearGaugeSuctionParticles"));

    // There is one sight for all enemies, and it moves to whichever is tapped. A second tap on the
    // enemy that has it takes it away.
    for (const int index : {0, 1, 2}) {
        TapOn(fight, fight.Enemy(index));
        ASSERT_EQ(Count("Sight"), 1);
        EXPECT_LT((Find("Sight")->WorldPosition() - fight.FigureOf(fight.Enemy(index)).Middle()).Length(), 1);
    }
    TapOn(fight, fight.Enemy(2));
    EXPECT_EQ(Count("Sight"), 0);

    // The support comes after the three heroes, so its index is 3. It stays invisible until it is
    // called, and again after its exit.
    const Node& support = fight.FigureOf(fight.Unit(3)).GetNode();
    EXPECT_EQ(support.Opacity(), 0);
    fight.Battle().actions.OnOperationSupport(3);
    EXPECT_EQ(support.Opacity(), 1);
    RunUntil(Shown("SupportOut"), 3);
    EXPECT_EQ(support.Opacity(), 0);
}

TEST(Field, AnEnemyWarnsOfItsBlowAndAPauseHoldsEverything) {
    FieldBattle fight({.enemies = {mantis}});
    const UnitFigure& enemy = fight.FigureOf(fight.Enemy(0));
    fight.Act(0);
    fight.Act(fight.Enemy(0).MemberId());
    Step(10);
    ASSERT_TRUE(Find("enemyActionSign"));

    fight.Battle().run.Pause();
    // The first picture is taken a frame after the pause, so that both show the field at a
    // standstill.
    Step();
    const Snapshot before;
    StepSeconds(3);
    const Snapshot after;
    // Compares 330 by 65 points, 4 apart. ASSERT stops at the first that differs, where EXPECT
    // might print thousands of lines.
    for (float y = -160; y < 100; y += 4)
        for (float x = -660; x < 660; x += 4) ASSERT_EQ(before.At({x, y}), after.At({x, y})) << x << ' ' << y;

    fight.Battle().run.PauseRelease();
    RunUntil(Gone("enemyActionSign"), 2);
    StepSeconds(0.3);
    EXPECT_EQ(enemy.GetNode().GetAllBelow<Skeleton>().size(), 1u) << "the flash's ghost has gone";
}

TEST(Field, SmallCutInsTakeAFreeSlotOrTheOneThatIsFurthestAlong) {
    FieldBattle fight({});
    SpecialCutInView& cutIns = *World::Current().Scene().GetBelow<SpecialCutInView>();
    // The first three calls fill the free slots. When the fourth comes, slot 0 has run longest and
    // is taken over, and after it slot 1. The count of 3 shows that the old cut-ins were replaced
    // and not joined by new ones.
    for (const int slot : {0, 1, 2, 0, 1}) {
        EXPECT_EQ(cutIns.ShowCutInSmall(fight.Unit(slot).Character(), 1), slot);
        Step(3);
    }
    EXPECT_EQ(Count("SpecialCutInBT"), 3);
    StepSeconds(1);
    EXPECT_EQ(Count("SpecialCutInBT"), 0);
}

TEST(Field, TheFirstOfSeveralFinishersHasItsCutInIfThePlayerWantsAny) {
    FieldBattle fight({});
    // Begins with the cut-in unwanted, so that the one shown in the second round is still up for
    // the checks after the loop.
    for (const int isWanted : {0, 1}) {
        OptionSetting::GetCutInSetting().ShowCutIn = isWanted;
        fight.Battle().view.FinisherStarted.Fire(fight.Unit(0));
        EXPECT_EQ(Count("SpecialCutInL"), isWanted);
    }
    const Part<Image> picture(*Find("SpecialCutInL"), "Character");
    const SpritePtr hero = picture->GetSprite();
    EXPECT_EQ(hero->Name(), "ImageBodyHalf");
    // A second finisher starts while the first one's cut-in is showing, and must not change its
    // picture.
    fight.Battle().view.FinisherStarted.Fire(fight.Unit(1));
    EXPECT_EQ(picture->GetSprite(), hero);
}

// The gear

TEST(Field, FlicksAndTheDialChangeTheModeAndItsAuras) {
    FieldBattle fight({.enemies = {jellyfish}});
    BattleContainer& battle = fight.Battle();
    // The accelerating aura comes three times, once for a hero, while the other two modes have a
    // single one. Comparing all three together also proves that the old mode's aura has gone.
    const auto auras = [] { return std::array{Count("AccelAura"), Count("ChargeAura"), Count("ShieldActive")}; };
    const auto sign = [] { return Find("modeeffect")->Get<Image>()->GetSprite()->Name(); };
    EXPECT_EQ(auras(), (std::array{0, 1, 0}));

    Flick({-1, 0});
    EXPECT_EQ(auras(), (std::array{3, 0, 0}));
    EXPECT_EQ(sign(), "battle_ChronoGear_accel");
    EXPECT_TRUE(FieldBattle::IsSounding(AppSound::se_battle_gear_up));
    RunUntil(Shown("changeAccel"), 1);

    Drag(*Find("accel"), {0, -60}, 3); // It begins on a button.
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Charge);

    Tap("shield");
    RunUntil(Shown("ShieldActive"), 1);
    EXPECT_EQ(auras(), (std::array{0, 0, 1}));
    // Leaves a single point of shield, so that the next damage it takes breaks it.
    battle.party.Absorb(battle.party.NowShield() - 1);
    // The limit of 300 turns makes the test end even if the shield holds.
    for (int turn = 0; turn < 300 && !Find("ShieldBreak"); ++turn) fight.Act(fight.Enemy(0).MemberId()), Step();
    // Holds when one break is shown and neither the shield nor its ordinary end is there beside
    // it.
    EXPECT_EQ(Count("ShieldBreak") - Count("ShieldActive") - Count("ShieldEnd"), 1);
}

TEST(Field, BulletTimeDrainsTheBackgroundCountsTheDamageAndCleansUp) {
    FieldBattle fight({.heroes = {tika, mina}});
    Gear& gear = fight.Battle().gear;
    const Filter& background = *Find("Background/Picture")->Get<Filter>();
    gear.SetGearGaugeMax();
    RunUntil(Shown("BulletTimeIgnitionEffect"), 1);
    gear.IgnitionBulletMode();
    StepSeconds(0.7);
    EXPECT_LT(background.Look().saturation, 0.5);
    EXPECT_TRUE(Find("BulletBg") && Find("Cutin2Obj"));
    // Two heroes give two cut-in objects, so a third must not be found.
    EXPECT_FALSE(Find("Cutin3Obj") || Find("BulletTimeIgnitionEffect"));

    fight.Act(0);
    RunUntil(Shown("BulletBgEnd"), 8);
    // Adds up what the three enemies have lost from the health that a default plan gives them. The
    // total on the screen must equal it, which fails if a hit is left out or counted twice.
    int lost = 0;
    for (const int index : {0, 1, 2}) lost += FieldBattle::Plan{}.enemyHp - fight.Enemy(index).status.nowHp;
    EXPECT_GT(lost, 0);
    EXPECT_EQ(World::Current().Scene().GetBelow<BulletTotalDamage>()->Total(), lost);
    EXPECT_EQ(background.Look(), FilterLook{});
    EXPECT_FALSE(Find("BulletBg"));
}

// The Clock Break

TEST(Field, AClockBreakIsChosenByTapsAndLeavesNothingBehind) {
    FieldBattle fight({});
    ClockBreakDaemon& daemon = fight.Battle().clockBreak;
    // Counted before anything starts; the same number at the end proves that the whole show has
    // been taken down again.
    const int nodes = static_cast<int>(World::Current().Scene().GetAllBelow<Drawable>().size());
    // With the gauge not yet full, a tap on the icon does nothing.
    Tap(*Find("GuardianIcon"));
    EXPECT_FALSE(daemon.IsClockBreak());
    fight.FillGuardianGauge();
    EXPECT_TRUE(FieldBattle::IsSounding(AppSound::se_battle_g_max));
    // The cue is sounding already, so it must be silenced before the next check can tell whether
    // Begun starts it again.
    AppSound::StopAll();
    fight.Battle().view.Begun.Fire();
    EXPECT_TRUE(FieldBattle::IsSounding(AppSound::se_battle_g_max)) << "as when a fight begins with a full gauge";
    Tap("GuardianIcon");
    EXPECT_LT(fight.FigureOf(fight.Unit(0)).GetNode().WorldZ(), Find("Overray")->WorldZ());
    RunUntil(Shown("ClockBreakCount"), 2);

    // Wind, fire, water: each beats the one before. Water is tapped too early, and taken back.
    for (const int member : {1, 2, 1, 0}) TapOn(fight, fight.Unit(member));
    // Member 1 was chosen and dropped, so 2 and 0 are left, in this order. The next tap on 1 makes
    // the chain of three that leads to the third level.
    EXPECT_EQ(Count("NumText_1") - Count("NumText_2"), 1);
    EXPECT_EQ(Count("eff_115") + Count("eff_116"), 2);
    TapOn(fight, fight.Unit(1));
    RunUntil(Shown("ClockBreakAttacks/WindLv3"), 3);
    EXPECT_FALSE(FieldBattle::IsSounding(AppSound::se_battle_cb_ci));
    StepSeconds(3.6);
    EXPECT_TRUE(daemon.IsClockBreak());

    StepToHit(fight);
    // One for each of the three enemies: the attack strikes them all.
    EXPECT_EQ(Count("HitWind"), 3);
    StepSeconds(3.2);
    EXPECT_FALSE(Find("Overray"));
    EXPECT_EQ(std::ssize(World::Current().Scene().GetAllBelow<Drawable>()), nodes);
}

TEST(Field, APartyWithoutAGuardianIsOfferedNoClockBreak) {
    // The list is emptied in the stage data, before the battle is built. The gauge itself stays,
    // without its icon and its sign of readiness.
    FieldBattle fight({.amend = [](api::BattleStage& stage) { stage.player_party.guardian_list.clear(); }});
    fight.FillGuardianGauge();
    EXPECT_TRUE(Find("GuardianGauge"));
    EXPECT_FALSE(Find("GuardianIcon") || Find("Guardian/Ready"));
}

TEST(Field, AClockBreakGoesOnWithoutTheTapsOrTheTemplatesThatItWaitsFor) {
    FieldBattle fight({.heroes = {lune}});
    // Starts a Clock Break directly and counts frames until it is over, at 30 to the second: 45
    // frames are 1.5 seconds. Nobody taps a hero meanwhile, so the choice has to run out by
    // itself.
    const auto secondsOfOne = [&] {
        fight.FillGuardianGauge();
        fight.Battle().run.ClockBreak();
        int frames = 0;
        for (; fight.Battle().clockBreak.IsClockBreak(); ++frames) Step();
        return frames / 30.0;
    };
    // The parts make 11.2 seconds, of which the 6 are the longest by far.
    EXPECT_NEAR(secondsOfOne(), 1.5 + 6 + 1.1 + 0.5 + 2.1, 0.6);

    const ExpectedError missing("", ExpectedError::Need::MustCome);
    while (const auto archive = AssetLibrary::FindArchive("ab/effect/effects.ab")) AssetLibrary::Unmount(*archive);
    // The effects are unmounted by now. The second run may not wait for nodes that cannot come, so
    // it is shorter, but it must still cost the enemy health.
    const int hp = fight.Enemy(0).status.nowHp;
    EXPECT_LT(secondsOfOne(), 1 + 2.1); // Only the attack had been built.
    EXPECT_LT(fight.Enemy(0).status.nowHp, hp);
}

// The end

TEST(Field, TheBattleIsWonWhenTheDropHasReachedTheBox) {
    // The second enemy starts with no health and so has neither bar nor visible figure, and one
    // defeat is enough to win.
    FieldBattle fight({.enemies = {snail, rooster}, .enemyHp = 1, .amend = [](api::BattleStage& stage) {
                           stage.enemy_party.enemy_list[1].hp = 0; // Beaten in an earlier attempt.
                           stage.treasure_box_list = {{.treasure_box_type = 1, .number = 2}};
                           stage.drop_treasure_box.invincible_list = {{.treasure_box_type = 1, .number = 5}};
                           stage.drop_treasure_box.not_invincible_list = {{.treasure_box_type = 1, .number = 1}};
                       }});
    // Reads the digit from the end of the sprite's name. The stage begins with 2 boxes and the
    // ordinary drop adds 1, which makes 3; the 5 listed for the other case must not be counted.
    const auto shownCount = [] { return Find("BoxNumTen")->Get<Image>()->GetSprite()->Name().back(); };
    EXPECT_EQ(Count("Hpbar"), 1);
    EXPECT_EQ(fight.FigureOf(fight.Enemy(1)).GetNode().Opacity(), 0);
    Flick({1, 0});
    fight.Act(1);
    RunUntil(Shown("ExiEnemyOut"), 2);
    EXPECT_EQ(Count("Hpbar"), 0);
    RunUntil(Shown("TreasureBoxGet"), 1);
    EXPECT_EQ(shownCount(), '2');
    // The enemy is beaten and the box is on its way, but there may be no result until it has
    // arrived.
    EXPECT_FALSE(fight.Battle().run.Result());

    RunUntil({"it is won", [&] { return fight.Battle().run.Result().has_value(); }}, 2);
    EXPECT_EQ(shownCount(), '3');
}

TEST(Field, TheDefendersOfABossStageGoUpInLight) {
    FieldBattle fight({.enemies = {}, .defenders = {lune, sai}, .enemyHp = 1, .amend = [](api::BattleStage& stage) {
                           stage.stage_type = CommonConstant::STAGE_TYPE::BOSS;
                       }});
    EXPECT_EQ(Count("Hpbar"), 0);
    // Just the first defender is struck, for the 1 point of health that the plan gives, and yet
    // both must go up in light.
    fight.Enemy(0).HpCal(1);
    std::ptrdiff_t blastsAtOnce = 0;
    // Looks at the sounds in each step and keeps the highest number, as blasts that overlap for a
    // few frames would be missed by a single look at the end. The hook is declared after the
    // counter it writes to, so it is destroyed first.
    const StepHook listener([&](double) {
        const auto isBlast = [](const auto& phrase) {
            return phrase->GetOrder().key.ends_with("se_2000_010_battle_at_w01_01_01_01_01");
        };
        const auto sounds = CueSoundDriver::Get().Manager().PhrasesOfChannel("se");
        blastsAtOnce = std::max(blastsAtOnce, std::ranges::count_if(sounds, isBlast));
    });
    StepSeconds(1.8);
    EXPECT_GT(blastsAtOnce, 1);
    EXPECT_EQ(Count("bossdefeat_light"), 2);
    EXPECT_EQ(fight.FigureOf(fight.Enemy(1)).Model().Get<Skeleton>()->DarkTint(), Color{});
    StepSeconds(2.5);
    EXPECT_GT(Platform::Asked().vibrations, 0);
    EXPECT_EQ(fight.FigureOf(fight.Enemy(1)).GetNode().Opacity(), 0);
    // After 4.3 seconds the figures are gone and the battle is still open; the result must follow
    // within another second.
    EXPECT_FALSE(fight.Battle().run.Result());
    RunUntil({"it is won", [&] { return fight.Battle().run.Result().has_value(); }}, 1);
}

TEST(Field, AFallenPartyComesBackWhenTheBattleIsContinued) {
    FieldBattle fight({});
    const Node& hero = fight.FigureOf(fight.Unit(1)).GetNode();
    // Damage equal to the whole health of the party fells it in one blow.
    fight.Battle().party.EntryDamage(fight.Battle().party.TotalHp());
    Step();
    fight.Field().ShowPartyFall();
    StepSeconds(1.1);
    EXPECT_EQ(hero.Opacity(), 0);
    EXPECT_EQ(Count("elementBase"), 3);
    EXPECT_EQ(fight.Unit(1).motion.Name(), "damage");

    fight.Battle().run.Continue({});
    EXPECT_EQ(fight.Unit(1).motion.Name(), "wait");
    EXPECT_EQ(Count("eff_120"), 3);
    // Motion and effect answer Continue at once, while the figures need this second to become
    // visible again.
    StepSeconds(1.1);
    EXPECT_EQ(hero.Opacity(), 1);
    EXPECT_EQ(Count("elementBase"), 6);
}

// Content

TEST(Field, AHeroFightsOnWithoutItsMotionsItsEffectsOrAnyFigure) {
    const std::string wait = R"("wait": {"duration": 1})";
    const std::string attack = R"("attack": {"duration": 1, "events": [{"time": 0.3, "string": "effect", "int": 1},
                                                                       {"time": 0.3, "string": "attack"}]})";
    // Unmounts all archives that hold the path, then mounts one made in memory in their place. An
    // empty model is stored under another name, so the archive exists but has no SkeletonModel in
    // it.
    const auto replaceModel = [&](std::string path, std::string model) {
        while (const auto archive = AssetLibrary::FindArchive(path)) AssetLibrary::Unmount(*archive);
        const std::string bones = R"({"bones": {"root": {"at": [0, 0]}}, "animations": {)" + wait + "," + attack + "}}";
        AssetLibrary::Mount(*AssetArchive::Open(
            MakeZip({{model.empty() ? "Other.xml" : "SkeletonModel.xml", model}, {"poor.skeleton", bones}}), path));
    };
    // The three messages are awaited before the battle is built, because building it already loads
    // the poor models.
    const ExpectedError noModel("mina_2.ab has no SkeletonModel");
    const ExpectedError noMotion("というモーションはありません");
    const ExpectedError noEffect("指定されたエフェクトが登録されていません:Lost");
    FieldBattle fight({.heroes = {tika, mina}, .enemies = {snail}, .amend = [&](api::BattleStage&) {
                           // One hero loses its figure altogether. The other keeps a skeleton with
                           // two motions, and a link to an effect that does not exist.
                           replaceModel("ab/unit/ch/mina_2.ab", "");
                           replaceModel("ab/unit/ch/tika_2.ab",
                                        R"(<Template name="SkeletonModel"><Skeleton data="poor"/>
                               <SkeletonEventLinks reach="99"><Link type="effect" numbers="1" path="Lost"/>
                               </SkeletonEventLinks></Template>)");
                       }});
    Flick({-1, 0});
    for (const int member : {0, 1}) {
        // Taken anew for each hero, so that both must do damage of their own and then return to
        // waiting.
        const int hp = fight.Enemy(0).status.nowHp;
        fight.Act(member);
        StepSeconds(2);
        EXPECT_LT(fight.Enemy(0).status.nowHp, hp);
        EXPECT_TRUE(fight.Unit(member).motion.IsWait());
    }
}

TEST(Field, EveryEventOfEverySampleModelHasItsEffectOrItsSound) {
    FieldBattle fight({});
    for (const std::string& path : AllArchives()) {
        const auto model = OpenArchive(path)->Get<Template>("SkeletonModel");
        if (!model || path.contains("guardian")) continue;
        const Node& figure = model->Instantiate();
        const auto& links = *figure.Get<SkeletonEventLinkerParam>();
        EXPECT_TRUE(AssetLibrary::Has<Template>(links.hit)) << path;
        for (const SkeletonAnimation& motion : figure.Get<Skeleton>()->Data().animations) {
            for (const SkeletonEvent& event : motion.events) {
                // Other events, such as the moment of the attack, need no link.
                if (event.text != "effect" && event.text != "se") continue;
                const auto* link = links.GetEventLinkerParam(event.text, event.number);
                // Must be an ASSERT, as the next lines read through the pointer.
                ASSERT_TRUE(link) << path << ' ' << event.text << ' ' << event.number;
                // What a path means depends on the event: for a sound it is a cue in the common
                // sheet, otherwise the name of a template.
                EXPECT_TRUE(event.text == "se"
                                ? AppSound::CheckPlaySoundInCueSheet(AppSound::CueSheetNameCommonSe, link->path)
                                : AssetLibrary::Has<Template>(link->path))
                    << path << ' ' << link->path;
            }
        }
    }
}

TEST(Field, TheSecondRarityOfAHeroWearsItsOwnCostume) {
    FieldBattle fight({});
    const auto costume = [](const std::string& archive) {
        const Node& figure = OpenArchive("ab/unit/ch/" + archive)->Get<Template>("SkeletonModel")->Instantiate();
        std::vector<SpritePtr> sprites;
        // Collects the sprites of the first skin in their order. One that differs is enough to
        // make two costumes unequal.
        for (const auto& picture : figure.Get<Skeleton>()->Data().skins.front().pictures)
            sprites.push_back(picture.sprite);
        return sprites;
    };
    for (const std::string hero : {"tika", "garo", "mina", "jorn", "lune", "sai"})
        EXPECT_NE(costume(hero + ".ab"), costume(hero + "_2.ab")) << hero;
}

} // namespace
} // namespace orvane::test
