// A quest's battle as the player fights it.

#include "engine/draw/Screen.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TapArea.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/battle/scene/BattleSceneController.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/view/DigitRow.h"
#include "sample/server/Player.h"
#include "sample/server/maps/MapRun.h"
#include "tests/support/Battles.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"
#include "tests/support/Strip.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

const SoundManager& Sounds() {
    return CueSoundDriver::Get().Manager();
}

// Gives the digits as text, so that leading zeros and separators count in a comparison, as in
// "00.00" or "90000/90000". The node must be active.
std::string ShownNumber(std::string_view path) {
    return World::Current().FindActive(path)->Get<DigitRow>()->GetText();
}

// Total and maximum are equal, so the party starts unhurt. It has health enough for the long
// fights below, and the tests that read the gauge rely on the 90000.
void MakePartyTough(api::BattleStage& stage) {
    stage.player_party.hp_total = stage.player_party.hp_max_total = 90000;
}

TEST(BattleJourney, FromTheEnemiesEntranceToAVictoryAndBackToTheMap) {
    Journey journey(OnMap(101));
    SendOutParty();
    Attack(2);
    RunUntil(Reads("タップしてバトル開始"));
    const BattleContainer& battle = PresentBattle();
    StepSeconds(2.5);
    Picture("battle_opening");
    EXPECT_TRUE(MusicIs("bgm_battle_normal"));
    EXPECT_TRUE(Reads(battle.units.GetEnemyUnit().front()->Character().Name()));
    EXPECT_FALSE(battle.run.IsRun()) << "It waits for the tap.";

    // The prompt is no button: a tap on the origin of the screen is enough to answer it.
    Tap(Vec2{});
    Strip().Film(16, 4).Save("battle_invincible_start");
    RunUntil(BattleIsRunning());
    // Exactly one voice: several members greeting at once would be as wrong as silence.
    EXPECT_EQ(Sounds().PhrasesOfGroup("voice").size(), 1) << "Somebody greets the enemies.";
    EXPECT_TRUE(Shown("ChronoGear/modeeffect/Invincible77GearParticle"));

    // In Charge mode a member waits for the tap, and answers it with a special attack.
    RunUntil({"the leader waits for a tap", [&] { return battle.actions.IsWaitingForInput(0); }});
    StepSeconds(0.3);
    Picture("battle_reception");
    // The motion is checked without a step in between, so the tap itself has to start the special
    // attack.
    TapUnit(0);
    EXPECT_TRUE(battle.units.GetUnit(0)->motion.Name().starts_with("special"));

    // A flick to the right gives Shield and one to the left Accel. The gear must have turned by
    // the time the flick returns.
    for (const auto& [way, mode] : {std::pair{Vec2{1, 0}, GearMode::Shield}, {Vec2{-1, 0}, GearMode::Accel}}) {
        FlickGear(way);
        EXPECT_EQ(battle.gear.GetMode(), mode);
    }
    StepSeconds(1);
    Picture("battle_accel");

    FightToTheEnd();
    // The stage's id and the name of the voices are copied now, because both are needed after the
    // battle's scene has been left.
    const int stageId = battle.stage->stage_id;
    const std::string voices = battle.units.GetUnit(0)->Character().GetCueSheetName();
    // The line is asked for directly, so the check of its key does not depend on who would speak
    // at the end of the fight.
    BattleScene().Sound().PlayVoice(voices, VoiceSituation::Finish);
    EXPECT_TRUE(Sounds().PhrasesOfGroup("voice").back()->GetOrder().key.ends_with("voice_chr_battle_finish_01"));
    RunUntil(Shown("CanvasAnimWin"));
    StepSeconds(1.5);
    Picture("battle_win");
    EXPECT_TRUE(MusicIs("bgm_battle_win"));

    ArriveAt("QuestMapScene");
    EXPECT_TRUE(MapShareData::GetStage(stageId)->clear_flag);
    // With no open battle left on the server, the next login has nothing to resume.
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openBattle);
    // The leader's voices were loaded for the battle and must be released with it.
    EXPECT_FALSE(Sounds().HasSheet(voices));
}

TEST(BattleJourney, NoButtonClicksBeforeTheBattleRuns) {
    Journey journey(Start{});
    EnterBattle(journey);
    int taps = 0;
    // The condition does the tapping: whenever it is asked, it presses the pause button if that is
    // within reach, and otherwise the prompt to start. It looks at the run before it demands
    // silence, since a click in a running battle is right.
    RunUntil({"the battle runs", [&] {
                  const Handle<Node> pause = World::Current().FindActive("PauseBtn");
                  if (pause && IsWithinReach(*pause))
                      ++taps, Tap(MiddleOf(*pause));
                  else if (Reads("タップしてバトル開始"))
                      Tap(Vec2{});
                  if (PresentBattle().run.IsRun()) return true;
                  EXPECT_TRUE(Sounds().PhrasesOfGroup("CommonButtonBase").empty()) << "at tap " << taps;
                  return false;
              }});
    // Guards against a test that proves nothing: without enough taps during the opening, the
    // silence would mean little.
    EXPECT_GT(taps, 9);
}

TEST(BattleJourney, AReadySupportMemberActsAtATapAndChargesAgain) {
    Journey journey(Start{});
    EnterBattle(journey, {.isBoss = true, .amend = [](api::BattleStage& stage) {
                              MakePartyTough(stage);
                              // With this count the first support member can act at the first tap
                              // on its icon, and the test need not wait for it to charge.
                              stage.player_party.support_character_list.front().cool_down_count = 99;
                          }});
    BeginBattle();
    // The hook works for as long as this variable lives. Without a name it would be destroyed at
    // the end of the statement, and the enemies could fall before the test is done.
    const StepHook healing = KeepEnemiesStanding();
    const SupportActionMember& member = PresentBattle().actions.GetSupportActionMembers().front();

    Tap("CurrentButton");
    StepSeconds(0.3);
    // The click of the switch just opened may still be sounding, so the number of clicks is
    // compared instead of asking for none.
    const std::size_t clicks = Sounds().PhrasesOfGroup("CommonButtonBase").size();
    Tap(MiddleOf(*World::Current().FindActive("SupportOpen")));
    EXPECT_EQ(Sounds().PhrasesOfGroup("CommonButtonBase").size(), clicks) << "the battle stands still";
    Picture("battle_auto_open");
    Tap("ManualButtonBattle");
    StepSeconds(0.3);

    Tap("SupportOpen");
    StepSeconds(0.5);
    Picture("battle_support_open");
    Tap("SupportIcon1");
    EXPECT_TRUE(member.IsActing());
    StepSeconds(0.7);
    Picture("battle_support_action");

    RunUntil({"the member has left", [&] { return !member.IsActing(); }});
    EXPECT_FALSE(member.IsReady());
    // Charging again takes far longer than a usual wait, hence the wider limit. The member must
    // have left and become unready first, or this would be true at once.
    RunUntil({"the member is ready again", [&] { return member.IsReady(); }}, 120);
    Tap("SupportIcon1");
    EXPECT_TRUE(member.IsActing());
}

TEST(BattleJourney, FullGaugesBuyBulletTimeAndAClockBreak) {
    Journey journey(Start{});
    // Both gauges start full, the gear's for the bullet time and the guardian's for the Clock
    // Break, so neither has to be earned in the fight.
    EnterBattle(journey, {.isBoss = true, .amend = [](api::BattleStage& stage) {
                              MakePartyTough(stage);
                              stage.gear_gauge.num = stage.gear_gauge.max;
                              stage.guardian_gauge.num = stage.guardian_gauge.max;
                          }});
    BeginBattle();
    const StepHook healing = KeepEnemiesStanding();
    const BattleContainer& battle = PresentBattle();
    StepSeconds(0.5);
    Picture("battle_gauges_full");

    Tap("LimitTime");
    const float before = battle.limitTime.InvincibleTime();
    StepSeconds(3);
    Picture("battle_bullet_time");
    EXPECT_TRUE(MusicIs("bgm_battle_bullettime"));
    // In bullet time the invincible time runs at a sixtieth of its speed: three seconds cost 3 /
    // 60 = 0.05 of it. At full speed the difference would be 3.
    EXPECT_NEAR(before - battle.limitTime.InvincibleTime(), 3.f / 60, 0.01f);
    RunUntil(MusicIs("bgm_battle_boss_normal"));

    // The gear gauge is filled again so that the tap on LimitTime further down could buy bullet
    // time. That it does not is then due to the Clock Break and not to an empty gauge.
    PresentBattle().gear.SetGearGaugeMax();
    RunUntil(Shown("gaugeFull"), 1);
    Tap("GuardianIcon");
    RunUntil({"the order is asked for", [&] { return battle.clockBreak.Status() == ClockBreakStatus::Input; }});
    EXPECT_TRUE(MusicIs("bgm_clockbreak_start"));
    Tap("PauseBtn");
    Tap("CurrentButton");
    Tap("LimitTime");
    EXPECT_FALSE(battle.run.IsPause() || battle.gear.GetBulletTime()) << "Nothing interrupts a Clock Break.";

    // Two of the three members are chosen, and not in the order they stand in. The order is
    // complete only with the third tap, which sets off the attack.
    for (const int member : {2, 0}) TapUnit(member);
    StepSeconds(0.5);
    Picture("battle_clock_break_order");
    TapUnit(1);
    RunUntil({"the attack is on", [&] { return battle.clockBreak.Status() == ClockBreakStatus::Action; }});
    StepSeconds(1.2);
    Picture("battle_clock_break");
    RunUntil({"it is over", [&] { return !battle.clockBreak.IsClockBreak(); }});
    StepSeconds(0.5);
    Tap("PauseBtn");
    EXPECT_TRUE(battle.run.IsPause()) << "The HUD is back.";
    EXPECT_GT(battle.party.observation.totalDamage, 0);
    EXPECT_TRUE(MusicIs("bgm_battle_boss_normal"));
}

TEST(BattleJourney, ThePauseMenuStopsTheClockAndItsAutoSettingsCountAtOnce) {
    Journey journey(Start{});
    EnterBattle(journey, {.amend = MakePartyTough});
    BeginBattle();
    const StepHook healing = KeepEnemiesStanding();
    BattleContainer& battle = PresentBattle();

    Tap("CurrentButton");
    EXPECT_TRUE(battle.run.IsPause());
    StepSeconds(0.3);
    Picture("battle_auto_switch");
    // One tap does three things: it switches to auto, ends the pause that the switch had begun,
    // and turns the gear to Accel without a flick.
    Tap("AutoButton");
    EXPECT_TRUE(battle.run.IsAuto() && !battle.run.IsPause());
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Accel);

    for (const int code : {101, 102, 103, 110, 111, 300, 310}) battle.units.GetUnit(0)->enhances.Add({.type = code});
    battle.units.GetEnemyUnit().front()->enhances.Add({.type = 520, .isDebuff = true});
    // The second unit gets one of either kind: 101 as a buff and 500 as a debuff.
    for (const bool isDebuff : {false, true})
        battle.units.GetUnit(1)->enhances.Add({.type = isDebuff ? 500 : 101, .isDebuff = isDebuff});
    StepSeconds(0.4);
    Picture("battle_buffs");
    // The place is remembered because the button is pressed again at moments when the menu may
    // cover it.
    const Vec2 pauseButton = MiddleOf(*World::Current().FindActive("PauseBtn"));
    for (int presses = 0; presses < 3; ++presses) Tap(pauseButton); // The first page is still loading.
    StepSeconds(2);
    Picture("battle_pause");
    // One key press must leave no dialog behind, which also shows that the three presses above
    // opened a single menu.
    HitKey(Key{'p'});
    StepSeconds(0.5);
    EXPECT_FALSE(battle.run.IsPause() || LayerController::DialogCount() > 0);

    Tap(pauseButton);
    RunUntil(Reads("効果継続中"));
    // The remaining time is kept as text. It must be the same after the visit to the options, and
    // different a second after the fight goes on.
    const std::string time = ShownNumber("Digits");
    Tap("OptionButton");
    // The choice is made in the menu while the fight stands still, and the gear must be in Shield
    // once it has been resumed.
    TapLabel("シールド");
    Tap("EnhanceListButton");
    RunUntil(Reads("効果継続中"));
    EXPECT_EQ(ShownNumber("Digits"), time);
    Tap("ResumeButton");
    StepSeconds(1);
    EXPECT_NE(ShownNumber("Digits"), time);
    EXPECT_EQ(battle.gear.GetMode(), GearMode::Shield);

    Tap("CurrentButton");
    StepSeconds(0.3);
    Tap("ManualButtonBattle");
    EXPECT_TRUE(!battle.run.IsAuto() && !battle.run.IsPause());

    // The end of a fight takes the menu away.
    Tap(pauseButton);
    RunUntil(Reads("効果継続中"));
    Tap("OptionButton");
    RunUntil(Reads("サウンド設定"));
    // The slider runs from 0 to 1 and the setting is kept in percent, so 0.4 becomes 40. The
    // dialogs are taken away without any button being pressed, and the value must be kept all the
    // same.
    World::Current().FindActive("OptionSettingPanel/Bgm/VolumnSlider")->Get<Slider>()->SetValue(0.4f);
    LayerController::HideAllDialog();
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.bgm, 40);
}

TEST(BattleJourney, AMinimisedWindowFindsTheFightInItsMenu) {
    Journey journey(Start{});
    EnterBattle(journey);
    BeginBattle();
    const float before = PresentBattle().limitTime.InvincibleTime();
    Screen::SetInView(false);
    // Five seconds out of view must cost next to nothing of the invincible time. Afterwards the
    // menu stands open, and the fight goes on only when it is resumed.
    StepSeconds(5);
    Screen::SetInView(true);
    EXPECT_NEAR(PresentBattle().limitTime.InvincibleTime(), before, 0.1f);
    Tap("ResumeButton");
    StepSeconds(1);
    EXPECT_FALSE(PresentBattle().run.IsPause());
}

TEST(BattleJourney, WhenTheInvincibleTimeRunsOutTheMusicTurnsAndHitsHurt) {
    Journey journey(Start{});
    EnterBattle(journey, {.isBoss = true, .amend = [](api::BattleStage& stage) {
                              MakePartyTough(stage);
                              stage.invincible_time = 11000;
                          }});
    BeginBattle();
    const StepHook healing = KeepEnemiesStanding();
    const BattleContainer& battle = PresentBattle();
    // Counts afresh at each call, since the alert comes and goes during the test.
    const auto alerts = [] { return Sounds().PhrasesOfGroup("system").size(); };
    EXPECT_EQ(alerts(), 0);

    StepSeconds(8);
    Picture("battle_last_seconds");
    EXPECT_EQ(alerts(), 1);
    // The enemies have been fighting for eight seconds, but the invincible time still holds and
    // nothing may have been lost.
    EXPECT_EQ(ShownNumber("Gauge/HpNum"), "90000/90000");

    // A pause that a script has begun holds the alert too, and ends at the key P.
    using enum kernel::SoundHandle::PhraseState;
    const auto alert = Sounds().PhrasesOfGroup("system").front();
    // The run is paused directly, so no menu opens. The alert is looked at two frames later, when
    // the pause has reached the sound.
    PresentBattle().run.Pause();
    Step(2);
    EXPECT_EQ(alert->GetState(), PAUSE);
    HitKey(Key{'p'});
    Step(2);
    EXPECT_EQ(alert->GetState(), PLAY);

    RunUntil(MusicIs("bgm_battle_boss_pinch"));
    EXPECT_EQ(ShownNumber("Digits"), "00.00");
    EXPECT_EQ(alerts(), 0);
    RunUntil({"the party is hurt", [&] { return battle.party.TotalHp() < 90000; }});
    Step(4);
    Picture("battle_pinch");
    // The expected text is made from the health at this moment, because more hits may have landed
    // since the first.
    EXPECT_EQ(ShownNumber("Gauge/HpNum"), fmt::format("{}/90000", battle.party.TotalHp()));
}

TEST(BattleJourney, OnAMapThatMovesByItselfTheBossFallsWithoutATouch) {
    Journey journey(Start{});
    PrepareBattle(journey, {.isBoss = true});
    // Set before the jump, so that the battle already starts with it. From here on the test makes
    // no tap, and the fight gets a limit of 300 for that reason.
    MapShareData::SetQuestMapAutoMode(MapAutoType::AutoShortest);
    JumpTo("QuestBattleScene");
    Strip().Film(16, 5).Save("battle_boss_entrance");

    RunUntil(BattleIsRunning());
    EXPECT_TRUE(MusicIs("bgm_battle_boss_normal"));
    StepSeconds(2);
    Picture("battle_boss");
    RunUntil(Shown("IconOn"), 300);
    StepSeconds(1.5);
    Picture("battle_quest_clear");
    EXPECT_TRUE(MusicIs("bgm_battle_boss_win"));

    RunUntil(Scene("QuestResultScene"));
    // The boss ends the quest, so the server must have closed the whole map and not just the
    // battle.
    EXPECT_FALSE(journey.OnServer().Area<sample::MapRun>().openMap);
}

TEST(BattleJourney, TheFirstTutorialHearsOfTheBossAndKeepsTheButtonsLocked) {
    Journey journey(Start{});
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // The tutorial must be running before the battle is entered, or the scene would not report the
    // boss's stage to it.
    tutorial->SetInitialScenarioRunning(true);
    EnterBattle(journey, {.isBoss = true});
    BeginBattle();

    EXPECT_EQ(tutorial->NowStep(), Tutorial::Step::QuestBattleBossStageStart);
    for (const char* button : {"PauseBtn", "CurrentButton", "SupportOpen", "GuardianIcon"})
        EXPECT_FALSE(World::Current().FindActive(button)->Get<TapArea>()->IsInteractable()) << button;

    // The locked turn has to come first: the gear is still in Charge and must stay there. Once it
    // has been flicked to Accel, a lock that fails could not be told from the change before.
    for (const bool isLocked : {true, false}) {
        tutorial->isLockModeChange = isLocked;
        FlickGear({-1, 0});
        EXPECT_EQ(PresentBattle().gear.GetMode(), isLocked ? GearMode::Charge : GearMode::Accel);
    }
}

TEST(BattleJourney, ABattleThatWasCutOffIsResumedAtTheNextLogin) {
    Journey journey(Start{});
    EnterBattle(journey);
    BeginBattle();
    // Copied because the restart throws the battle away. The resumed one must show the same stage.
    const int stageId = PresentBattle().stage->stage_id;
    StepSeconds(2);

    journey.Restart();
    PlayThroughFirstLoad();
    // The login leads into the battle by itself, with no way over the map, and the fight waits for
    // its tap again.
    BeginBattle();
    Picture("battle_resumed");
    EXPECT_EQ(PresentBattle().stage->stage_id, stageId);
    WinBattle();
    ArriveAt("QuestMapScene");
    EXPECT_TRUE(MapShareData::GetStage(stageId)->clear_flag);
}

} // namespace
} // namespace orvane::test
