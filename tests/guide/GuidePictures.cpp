// The pictures of docs/playing.md, in its order. The numbers on them are those of its tables.

#include "game/battle/rules/BattleContainer.h"
#include "tests/guide/Guide.h"
#include "tests/support/Arena.h"
#include "tests/support/Battles.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/Defence.h"
#include "tests/support/Gacha.h"
#include "tests/support/Growth.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Pupil.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// For what has just come to settle, and the sparkle of the last tap to go.
constexpr double calm = 1;

TEST(Guide, Welcome) {
    Journey journey(InTutorial(Section::Draw));
    // The tutorial is played up to this line of speech, which then stays on the screen for the
    // picture.
    FollowTutorial(Reads("旅の人か"));
    StepSeconds(calm);
    Shoot("welcome");
}

TEST(Guide, Home) {
    Journey journey(Start{.prepare = BeAtHomeInTheGame});
    StepSeconds(3);
    Shoot("home");
    // The same screen is taken a second time with numbers. A path such as QuestButton/Icon puts
    // the mark on a part inside the button.
    Shoot("home_numbers", {"QuestButton/Icon", "PartyButton", "CharacterStrengthButton", "LotteryButton", "ShopButton",
                           "MultiButton", "PvPButton", "NoticeButton", "ChallengeButton", "PresentButton",
                           "StaminaArea", "CoinArea", "JewelArea", "MenuButton"});
    // The menu opens over the home screen, and the marks of the picture before are already gone.
    Tap("MenuButton");
    StepSeconds(calm);
    Shoot("menu", {"PlayerInfoButton", "GuardianStrengthButton", "AutoRunModeButton", "FriendButton", "NovelButton",
                   "OptionSettingButton", "ReturnTitleButton"});
}

TEST(Guide, Quests) {
    Journey journey(Start{.scene = "MyPageScene", .prepare = BeAtHomeInTheGame});
    JumpTo("QuestScene"); // From home, which has told who the favourite is.
    StepSeconds(calm);
    // Event and TimeLimit are given with their parent QuestTab, so that the marks land on these
    // tabs.
    Shoot("quests", {"NormalToggle", "TreasureToggle", "ChapterButton", "QuestTab/Event", "QuestTab/TimeLimit"});
}

TEST(Guide, Map) {
    // The map is prepared with the same player as the other pictures, so the party shown is the
    // one from the guide.
    Journey journey(OnMap(202, BeAtHomeInTheGame));
    SendOutParty();
    Attack(2);
    WinBattle();
    // The won battle leads back to the map, and the picture has to wait until everything there has
    // stopped moving.
    RunUntil(MapIsAtRest());
    StepSeconds(calm);
    Shoot("map");
}

TEST(Guide, Battle) {
    Journey journey(Start{.prepare = BeAtHomeInTheGame});
    EnterBattle(journey, {.questId = 201});
    BeginBattle();
    // The hook works only as long as this variable lives, so it is kept to the end of the test.
    // Without it the enemies could fall before the second picture.
    const StepHook healing = KeepEnemiesStanding();
    StepSeconds(3);
    Shoot("battle", {"LimitTime", "GuardianIcon", "accel", "HpLabel", "SupportOpen", "CurrentButton", "PauseBtn"});

    BattleContainer& battle = PresentBattle();
    // The guardian can only be called with a full gauge, so it is filled directly instead of by
    // fighting.
    battle.guardianGauge.SetExp(battle.guardianGauge.Max());
    Tap("GuardianIcon");
    RunUntil({"the order is asked for", [&] { return battle.clockBreak.Status() == ClockBreakStatus::Input; }});
    // Two of the three heroes are tapped, so the order is still open and the picture shows it half
    // given.
    for (const int member : {1, 0}) TapUnit(member);
    StepSeconds(0.5);
    Shoot("clock_break_order");
}

TEST(Guide, Growth) {
    Journey journey(OnTab(StrengthType::Character, BeAtHomeInTheGame));
    OpenDetail({1011, 1052});
    StepSeconds(calm);
    Shoot("character", {"ExpValueUpButton", "LimitBreakButton", "EquipmentChangeButton", "SkillTab",
                        "IllustChangeButton", "HelperButton"});
    // The jump replaces the hero's details with the party, which needs its own time to settle.
    JumpTo("PartyScene");
    StepSeconds(calm);
    Shoot("party");
}

TEST(Guide, Draw) {
    Journey journey(Start{.scene = "LotteryScene", .prepare = BeAtHomeInTheGame});
    // A scene can still be covered while it opens, so the calm second is counted only from the
    // moment the screen is free.
    RunUntil(ScreenIsUncovered());
    StepSeconds(calm);
    Shoot("draw");
}

TEST(Guide, DrawShow) {
    Journey journey(InShowOf({{.character_id = 1052, .new_flag = 1, .pickup_flag = 1}}));
    // The rolls are given as fixed numbers, so the picture does not depend on chance.
    RollShow({0.999, 0.999, 0.999, 0.999, 0, 0.999});
    // The show is photographed at the point where it waits for the player, which does not pass by
    // itself.
    RunUntil(ShowAwaitsTheTap());
    Shoot("draw_show");
}

TEST(Guide, CoopBattle) {
    Journey journey(Start{.prepare = BeAtHomeInTheGame});
    // The battle is entered from the ordinary start, with the guide's player and his party.
    BeginCoopBattle(journey, 3);
    StepSeconds(6.3); // Between two blows of the owl, which hide the heroes.
    Shoot("coop_battle");
}

TEST(Guide, Arena) {
    // Only one preparation can be given, so the lambda joins two. The common player is built
    // first, and the grade and points of the arena are added on top.
    Journey journey(Start{.scene = "PvpScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              BeAtHomeInTheGame(player, owned);
                              Contender{.grade = GRADE_PVP::GOLD_B, .points = 3600}(player, owned);
                          }});
    StepSeconds(calm);
    Shoot("arena");
}

TEST(Guide, Defence) {
    // The editor gets the same player, whose heroes and weapons are then there to be placed.
    Journey journey(InDefenceEditor(BeAtHomeInTheGame));
    StepSeconds(0.5); // While the plates at the stages show what they hold.
    Shoot("defence");
}

TEST(Guide, Story) {
    Journey journey(Start{.scene = "NovelSelectScene", .prepare = BeAtHomeInTheGame});
    // The chapter is chosen by the label a player reads, and the taps after it wait until the
    // novel scene has been reached.
    TapLabel("第一部 一章 《1》");
    ArriveAt("NovelScene");
    Tap("OkButton");
    Tap("SkipArea");
    StepSeconds(calm);
    Shoot("story");
    // Pages are turned until the illustration appears, nine at the most, so a changed story cannot
    // keep the loop running forever.
    for (int page = 0; page < 9 && !Shown("IllustImageArea"); ++page) Tap("LeftTapArea");
    // The illustration gets time to appear fully before it is saved.
    StepSeconds(calm);
    Shoot("story_illustration");
}

} // namespace
} // namespace orvane::test
