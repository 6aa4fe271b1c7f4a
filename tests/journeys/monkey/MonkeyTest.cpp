// Lets a monkey loose on the whole client while the server fails now and then. Whatever it did, a patient player must
// find home from there. A seed decides all; more seeds than the suite's are tried with
//
//     ORVANE_MONKEY_SEEDS=100-400 build/release/orvane_tests --gtest_filter='*Monkey.*'
//     ORVANE_MONKEY_SEEDS=100-400 build/release/orvane_tests --gtest_filter='*Monkey.*/QuestMapScene*'

#include "tests/journeys/monkey/Monkey.h"
#include "game/data/quest/QuestListMemory.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "tests/journeys/monkey/Places.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Gacha.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Pupil.h"
#include "tests/support/Seeds.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// A panel that takes a tap anywhere, such as a picture in full, offers nothing but itself.
bool PressTheOnlyButton() {
    const std::vector<Handle<Node>> buttons = OfferedButtons();
    if (buttons.size() != 1 || !PlayerMayAct()) return false;
    Tap(*buttons.front());
    return true;
}

// For what no one button does.
bool PressOn() {
    if (const Handle<Node> halted = World::Current().FindActive("LoadButton"); halted && Reads("ロード再開")) {
        Tap(*halted);
        return true;
    }
    if (IsInitialTutorialRunning()) return LearnOn();
    if (!TutorialDirector::Instance().IsFinishedScenario()) return DoAsTold(); // A scene explains itself.
    if (Scene("LotteryProductionScene")) {
        TapScreen();
        return true;
    }
    return (Scene("MultiBattleScene") ? FinishCoopBattle() : PlayOn()) || PressTheOnlyButton();
}

// Out of wherever the monkey may have got.
const PatientPlayer::WayHome wayHome{
    .buttons = {"リタイアする", "RetireButton", "LeaveButton", "やめる", "MenuBtn", "PauseBtn", "AllScreenButton",
                "OkButtonBase", "BreakupPullOutButton", "はい", "YesButton", "OkButton", "NoButton", "ManualButton",
                "ManualButtonBattle", "ロード再開", "SkipArea", "UpperTapArea", "編集に戻る"},
    .act = PressOn};

PatientPlayer PlayerOf(unsigned seed) {
    return PatientPlayer(seed % 2 ? PatientPlayer::retry : PatientPlayer::giveUp, wayHome);
}

void FindHome(PatientPlayer& player) {
    player.PressOnUntilHome();
    StepSeconds(1); // Something may still have been on its way.
    player.PressOnUntilHome();
}

// The first round begins at a newcomer's launch. The others begin where a monkey seldom gets by itself, each on a new
// day with a new login bonus.
void PlayRounds(unsigned seed) {
    const std::vector<std::string_view> openings[] = {{},
                                                      {"MenuButton"},
                                                      {"MenuButton", "OptionSettingButton"},
                                                      {"MenuButton", "ReturnTitleButton"},
                                                      {"QuestButton"},
                                                      {"QuestButton", "QuestMainContent", "QuestHelper"},
                                                      {"MenuButton", "PvPButton"}};
    constexpr int movesPerRound = 40;
    const FailuresMayCome inTheLog;
    PatientPlayer player = PlayerOf(seed);
    Journey journey;
    std::mt19937 dice(seed); // Not the game's random numbers, whose use may change.
    for (const auto& opening : openings) {
        QuestListMemory::Get() = {};
        for (const std::string_view button : opening) Tap(button);
        {
            Monkey monkey(journey.Server(), dice);
            for (int move = 0; move < movesPerRound; ++move) monkey.Act();
        }
        FindHome(player);
        journey.Server().AdvanceTime(24 * 60 * 60);
    }
}

TEST(Monkey, LeavesAWayHomeFromANewcomersDays) {
    ForEachSeed("ORVANE_MONKEY_SEEDS", 1, PlayRounds);
}

// Long enough for the monkey to press on meanwhile, and for a screen that waits in silence to be noticed.
constexpr double answerSeconds = 2;

class PlacedMonkey : public testing::TestWithParam<Place> {};

void PlayAt(const Place& place, unsigned seed) {
    const FailuresMayCome inTheLog;
    PatientPlayer player = PlayerOf(seed);
    Journey journey(place.start);
    if (place.goOn) place.goOn(journey);
    journey.SlowDown(answerSeconds);
    std::mt19937 dice(seed);
    {
        Monkey monkey(journey.Server(), dice);
        for (int press = dice() % 8; press > 0; --press) monkey.Explore();
        for (int move = 0; move < 25; ++move) monkey.Act();
    }
    FindHome(player);
}

TEST_P(PlacedMonkey, LeavesAWayHome) {
    ForEachSeed("ORVANE_MONKEY_SEEDS", 1, [](unsigned seed) { PlayAt(GetParam(), seed); });
}

INSTANTIATE_TEST_SUITE_P(Places, PlacedMonkey, testing::ValuesIn(EveryPlace()), [](const auto& place) {
    std::string name = place.param.name;
    std::ranges::replace(name, '/', '_');
    return name;
});

} // namespace
} // namespace orvane::test
