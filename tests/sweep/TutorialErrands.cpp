// The calls that the tutorial makes itself. Those of the screens that it leads through belong to their errands.

#include "game/server/CommonConstant.h"
#include "sample/server/Player.h"
#include "tests/support/Pupil.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// With everything else cleared, so that home is near.
Start Lacking(std::vector<int> ids) {
    Start start = InTutorial(Section::Story);
    // The lambda keeps its own copy of the former prepare, because the assignment replaces the one
    // in start.
    start.prepare = [ids, enrol = start.prepare](sample::Player& player, sample::Possessions owned) {
        enrol(player, owned);
        player.clearedTutorials.push_back(CommonConstant::TUTORIAL_ID::INITIAL_NOVEL);
        // Erasing comes last, so the given ids are missing even if enrol has put them in.
        // Lacking({5, 6}) removes each occurrence of 5 and of 6 and leaves the rest cleared.
        for (const int id : ids) std::erase(player.clearedTutorials, id);
    };
    return start;
}

void ExpectCompletion(Journey& journey) {
    // Exactly one entry: none would mean that the tutorial was never completed, two that its end
    // was booked twice.
    EXPECT_EQ(std::ranges::count(journey.OnServer().clearedTutorials, CommonConstant::TUTORIAL_ID::INITIAL_END), 1);
    EXPECT_LE(journey.OnServer().quests.back().clear_count, 1);
}

// Fills in what the lessons share, and overwrites any disturbs, wayHome.act or check that an
// errand brings along. The list of asks is copied into the lambda, since the parameter is gone
// when the lambda is called.
Errand Lesson(Errand errand) {
    errand.disturbs = [asks = errand.asks](std::string_view path) { return std::ranges::count(asks, path) > 0; };
    errand.wayHome.act = LearnOn;
    errand.check = ExpectCompletion;
    return errand;
}

const Errands tutorialErrands{
    Lesson({.name = "NameTheNewcomer",
            .start = Lacking({1}),
            .setOut = [](Journey&) { FillInNames(); },
            .walk = [](Journey&) { FollowTutorial(Reads("いい名前だ")); },
            .asks = {"gacha/get", "player/get", "player/change_name"}}),
    Lesson({.name = "StartTheTutorialQuest",
            .start = Lacking({5, 6}),
            .walk = [](Journey&) { RunUntil(Scene("QuestMapScene")); },
            .asks = {"quest/helper/get", "quest/get", "map/start"},
            .sparesNumbers = true}),
    Lesson({.name = "ResumeTheTutorialQuest",
            .start = Lacking({5, 6}),
            .setOut =
                [](Journey& journey) {
                    // The battle is reached and the client restarted before Walk starts to record,
                    // so the calls noted are those of the resumption and not those that first led
                    // here.
                    FollowTutorial(Scene("QuestBattleScene"));
                    journey.Restart("InitLoadScene");
                },
            .walk = [](Journey&) { RunUntil(Scene("QuestBattleScene")); },
            .asks = {"mypage/get", "map/resume", "battle/resume"},
            .sparesNumbers = true}),
};

} // namespace
} // namespace orvane::test
