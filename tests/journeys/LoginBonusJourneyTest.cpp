/*
 * Plays the way from the first load through the login bonus to home, and checks which sheets
 * appear, how many presents arrive and what a failing server changes. The fixture sets the
 * server's clock; the tests then advance it, restart the game and close the sheets in the order in
 * which they come. `ResumeJourney` adds a run that was interrupted and looks at the calls that
 * take it up again. Most expectations read the game's own player data, so they also show that the
 * server's answer has reached it.
 */
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/screens/rewards/LeaveBonusSceneController.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Battles.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

constexpr std::int64_t hour = 60 * 60;
constexpr std::int64_t day = 24 * hour;

// The constructor waits for no scene, so a test can still change the server's first answers before
// it waits for a sheet.
class LoginBonusJourney : public testing::Test {
protected:
    LoginBonusJourney() {
        // Set before the game goes on, so that the first login falls on the test date.
        server.SetTime(testDate);
        journey.WarmDevice();
    }

    // The clock moves before the restart, so the new login already meets the later time. It
    // returns as soon as the scene is there, which lets a test prepare a failure or an altered
    // answer before the sheets come.
    void ComeBackAfter(std::int64_t seconds) {
        server.AdvanceTime(seconds);
        journey.Restart("InitLoadScene");
        RunUntil(Scene("LoginBonusScene"));
    }
    // The button can be seen before it can be used, so seeing it is not enough for a tap.
    static void Await(std::string sheet) {
        RunUntil(Shown(sheet + "/OkButton"));
        RunUntil(Shown("today"));
        RunUntil(PlayerMayAct());
    }
    // Waits until the sheet has gone, so that calls in a row prove the order of the sheets.
    // Without a name for the picture none is taken.
    static void Close(std::string sheet, std::string picture = {}) {
        Await(sheet);
        StepSeconds(0.4);
        if (!picture.empty()) Picture(picture);
        Tap(sheet + "/OkButton");
        RunUntil(Gone(sheet));
    }
    // Fails when a panel is in the way.
    static void ArriveAtHome() { ArriveAt("MyPageScene"); }
    static const api::HeaderUi& Header() { return GlobalMemoryData::Player().header; }
    static std::int64_t UserId() { return GlobalMemoryData::Player().userId; }
    static SoundManager& Sounds() { return CueSoundDriver::Get().Manager(); }

    Journey journey{"InitLoadScene"};
    // Refers into `journey` and must stay declared after it, since members are built in the order
    // of their declaration.
    TestServer& server = journey.Server();
};

TEST_F(LoginBonusJourney, ANewcomerGetsOnePresentAndTomorrowTheNext) {
    Await("normal");
    EXPECT_TRUE(Reads("クォーツ×30を獲得！"));
    EXPECT_TRUE(Reads("2030 4/1 11:00"));
    EXPECT_EQ(Sounds().PhrasesOfGroup("loginBonus").size(), 1);
    Close("normal", "login_bonus");
    ArriveAtHome();
    EXPECT_EQ(Header().present_count, 1);

    // One hour does not reach the 11:00 that the sheet has just named, so no bonus is due yet.
    ComeBackAfter(hour);
    // Ends with either outcome: home is reached, or the cover opens before that, as it would for a
    // sheet. The next line then tells which it was, without waiting for the time to run out.
    RunUntil({"the scene has passed", [] { return Scene("MyPageScene") || !LayerController::IsCovered(); }});
    EXPECT_TRUE(Scene("MyPageScene"));

    ComeBackAfter(day);
    Await("normal");
    EXPECT_TRUE(Shown("morning/items/Day1/Stamp"));
    // The second sheet must not be there while the first is still open.
    EXPECT_FALSE(Shown("rookie"));
    Close("normal", "login_bonus_second_day");
    Close("rookie", "login_bonus_beginner");
    ArriveAtHome();
    // One from the first day and one for each of the two sheets of the second.
    EXPECT_EQ(Header().present_count, 3);
}

// Does not use `Close`, whose waiting would hide a button that is visible but still deaf.
TEST_F(LoginBonusJourney, OkCountsFromTheFirstFrameInWhichItIsSeen) {
    Close("normal");
    ComeBackAfter(day);
    for (const std::string sheet : {"normal", "rookie"}) {
        RunUntil(Shown(sheet + "/OkButton"));
        Tap(*World::Current().FindActive(sheet + "/OkButton")); // Waits for nothing.
        // The short limit makes a lost tap fail here.
        RunUntil(Gone(sheet), 1);
    }
    ArriveAtHome();
}

TEST_F(LoginBonusJourney, HomeLeadsToABonusThatHasComeDueMeanwhile) {
    Close("normal");
    ArriveAtHome();
    server.AdvanceTime(2 * hour);
    // Without a restart, it is the way home that has to notice the bonus. Two hours are enough to
    // pass the 11:00 named by the first sheet.
    JumpTo("MyPageScene");
    Await("normal");
    EXPECT_TRUE(Reads("2030 4/1 19:00"));
    Close("normal");
    ArriveAtHome();
    EXPECT_EQ(Header().present_count, 2);
}

TEST_F(LoginBonusJourney, WhoWasAwayIsWelcomedBack) {
    Close("normal");
    ComeBackAfter(40 * day);
    Close("normal");
    Await("extra_special");
    EXPECT_TRUE(Reads("クォーツ 100個を獲得！"));
    Close("extra_special", "login_bonus_limited_comeback");
    ArriveAtHome();
}

TEST_F(LoginBonusJourney, SeveralSheetsComeOneAfterAnother) {
    constexpr auto line = R"([{"status": 1, "reward": {"type": 1, "number": 5}}])";
    // Replaces parts of the next answer: the ordinary bonus is taken out, and three others get the
    // same single line. Doubled braces stand for single ones in the format, and `{0}` puts in
    // `line` each time.
    server.AmendNext("bonus/get_login", fmt::format(R"({{"login_bonus": null,
        "limited_comeback_login_bonus": {{"detail_list": {0}}}, "comeback_login_bonus": {{"detail_list": {0}}},
        "beginner_login_bonus": {{"morning_list": {0}}}}})",
                                                    line));
    // The beginner's sheet comes first, though its list stands last in the answer.
    for (const char* sheet : {"rookie", "extra_normal", "extra_special"}) Close(sheet);
    ArriveAtHome();
}

TEST_F(LoginBonusJourney, ARefusalCostsOnlyTheShow) {
    for (const char* path : {"bonus/get_login", "mypage/get"}) {
        SCOPED_TRACE(path);
        ComeBackAfter(day);
        // Counted while the scene is up but has not asked yet. One more call at the end means that
        // the bonus was asked for once, whichever of the two calls was refused.
        const int asked = CountCalls(server, "bonus/get_login");
        server.FailNext(path, Failure::Refused);
        ArriveAtHome();
        EXPECT_TRUE(Scene("MyPageScene"));
        EXPECT_EQ(CountCalls(server, "bonus/get_login"), asked + 1);
    }
}

TEST_F(LoginBonusJourney, ABrokenLineLosesNoPresent) {
    const ExpectedError transport("onHttpComplete");
    server.FailNext("bonus/get_login", Failure::ClosedConnection);
    TapLabel("リトライ");
    ArriveAtHome();
    // Exactly one: the retry must neither lose the present nor bring it twice.
    EXPECT_EQ(Header().present_count, 1);
}

TEST_F(LoginBonusJourney, WithoutAFavouriteNobodyHandsItOver) {
    RunUntil(Scene("LoginBonusScene"));
    // The null in the next answer must clear this. If it stayed, the sheet would be handed over by
    // a hero who is no longer the favourite.
    GlobalMemoryData::Player().favoriteCharacter.character_id = 1011; // Of an earlier answer.
    server.AmendNext("mypage/get", R"({"favorite_character": null})");
    Await("normal");
    EXPECT_TRUE(Sounds().PhrasesOfGroup("loginBonus").empty());
    // The sheet's name is the path `ab/unit/ch/tika_voice.ab` without its slashes and dot. The
    // voice must not even have been loaded.
    EXPECT_FALSE(Sounds().HasSheet("abunitchtika_voiceab"));
    Close("normal", "login_bonus_no_favourite");
    ArriveAtHome();
}

// A player whose run was interrupted, on the way in again.
class ResumeJourney : public LoginBonusJourney {
protected:
    // The user's number is known only after the login, so the first sheet is awaited before it is
    // read.
    ResumeJourney() {
        Await("normal");
        userId = UserId();
    }

    // The server is told before the restart, so the new login finds the interrupted run. The calls
    // are counted after the restart, which leaves out everything up to the login scene.
    void Interrupt(bool isInBattle) {
        server.Interrupt(userId, isInBattle);
        ComeBackAfter(0);
        callsBefore = server.Calls().size();
    }
    // Works on a copy of the server's list: it drops the first `callsBefore` entries, then every
    // path without "resume", and keeps the order of the rest.
    std::vector<std::string> ResumeCalls() const {
        std::vector<std::string> calls = server.Calls();
        calls.erase(calls.begin(), calls.begin() + callsBefore);
        std::erase_if(calls, [](const std::string& path) { return !path.contains("resume"); });
        return calls;
    }

    std::int64_t userId = 0;
    std::size_t callsBefore = 0;
};

TEST_F(ResumeJourney, GoesOnWhereThePlayerWas) {
    Interrupt(false);
    RunUntil(Scene("QuestMapScene"));
    EXPECT_THAT(ResumeCalls(), ElementsAre("map/resume"));
    EXPECT_TRUE(MapShareData::MapData());
    // The run stopped on the map, so no battle may be left over.
    EXPECT_FALSE(MapShareData::GetBattleStage());

    Interrupt(true);
    RunUntil(Scene("QuestBattleScene"));
    EXPECT_THAT(ResumeCalls(), ElementsAre("map/resume", "battle/resume"));
    EXPECT_TRUE(MapShareData::GetBattleStage());
    EXPECT_EQ(MapShareData::TargetStageId(), 1);
    EXPECT_EQ(MapShareData::GetSelectPartyNo(), 2);
    EXPECT_TRUE(MapShareData::IsResume());
}

TEST_F(ResumeJourney, ARefusalDropsTheTokensAndLeadsHome) {
    for (const char* path : {"map/resume", "battle/resume"}) {
        SCOPED_TRACE(path);
        Interrupt(true);
        server.FailNext(path, Failure::Refused);
        ArriveAtHome();
        // A refused map must be the last such call, so the battle is not asked for after it. When
        // the battle is refused, the map has already been answered, and its data must go all the
        // same.
        EXPECT_EQ(ResumeCalls().back(), path);
        EXPECT_FALSE(MapShareData::IsResume());
        EXPECT_FALSE(MapShareData::MapData());
    }
}

// No scene presents the rest bonus by itself.
class RestingController final : public LeaveBonusSceneController {
public:
    // Lets the test wait for the end of the presentation.
    RunningRoutine presentation;

private:
    void SceneStart() override { presentation = Start(PresentRestBonus()); }
};

TEST_F(LoginBonusJourney, TheRestBonusShowsTheChestOfItsRank) {
    Close("normal");
    ComeBackAfter(day);
    Await("normal");
    // Counted on the server before the rest bonus comes, to be compared with the header's count
    // afterwards.
    const std::size_t presents = journey.OnServer().presents.size();
    // Clears away the login scene with its open sheet, so that the controller gets a scene of its
    // own with the panel already in it.
    World::Current().Scene().DestroyChildren();
    Node& scene = World::Current().Scene().AddChild("Resting");
    scene.AddChild("UiPanel").SetSize({1334, 750});
    const auto& controller = scene.Add<RestingController>();

    RunUntil(Shown("Sparkles"));
    StepSeconds(1);
    Picture("rest_bonus");
    EXPECT_TRUE(Shown("Chest3"));
    EXPECT_FALSE(Shown("Chest4"));
    EXPECT_EQ(Header().present_count, presents + 1);
    RunUntil({"it is over", [&] { return !controller.presentation.IsRunning(); }});
    // The presentation ends with the cover closed, ready for a change of scene.
    EXPECT_TRUE(LayerController::IsCovered());
}

// Does without the fixture, whose constructor warms the device before a test can withhold a file.
// The way leads on into a battle, so the missing voice must not stop that either.
TEST(LoginBonus, AFavouriteWithoutAVoiceKeepsNobodyOut) {
    constexpr std::string_view voice = "ab/unit/ch/tika_voice.ab";
    Journey journey("InitLoadScene");
    journey.Server().Withhold(fmt::format("android/{}", voice));
    journey.WarmDevice(voice);
    RunUntil(Shown("normal/OkButton"));
    Tap("normal/OkButton");
    ArriveAt("MyPageScene");
    EnterBattle(journey);
    BeginBattle();
}

} // namespace
} // namespace orvane::test
