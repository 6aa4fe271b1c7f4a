/*
 * Plays the whole tutorial as a newcomer, from the first launch to the home screen, and takes a
 * numbered picture at each sight on the way. Tour follows the tutorial until a condition holds,
 * lets the screen settle and takes the picture, so the sights must be listed in the order in which
 * the lessons bring them. At the end the server's record is checked, and a restart must not bring
 * the tutorial back.
 */
#include "game/ui/layers/LayerController.h"
#include "sample/server/Player.h"
#include "sample/server/Rows.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// Follows the tutorial to each sight in turn, and numbers their pictures.
class Tour {
public:
    void See(const Condition& sight, std::string_view name, double settleSeconds = 0.5) {
        FollowTutorial(sight);
        StepSeconds(settleSeconds);
        Picture(fmt::format("tour_{:02}_{}", ++count, name));
    }

private:
    int count = 0;
};

// The part is copied into the check, because the condition is asked again after this call has
// returned.
Condition FingerOver(std::string part) {
    return {"the finger shows over " + part, [part] { return Shown("TutorialTap") && Shown(part); }};
}

// ./play runs this one where there is no display.
TEST(Tour, ANewcomerPlaysFromTheFirstLaunchThroughTheTutorialToHome) {
    Journey journey;
    // The server has to be told before the first launch, since the tutorial is played from there
    // on.
    journey.Server().TeachNewcomers();
    Tour tour;
    PlayToTitle();
    tour.See(TitleIsOpen(), "title", 1.5);
    StartFromTitle();

    tour.See(Reads("旅の人か"), "welcome");
    tour.See(Shown("UserNameChangePanel"), "name");
    tour.See(FingerOver("GachaButton"), "draw");
    tour.See(Reads("呼んでくれて"), "tika");
    tour.See(FingerOver("QuestMapSortieDialog"), "sortie");
    tour.See(Gone("QuestMapSortieDialog"), "map", 1.5);
    tour.See(Reads("上の時計"), "invincible");
    tour.See(FingerOver("BattleUI"), "tap");
    tour.See(Shown("TutorialFlickHorizontal"), "gear");
    tour.See(FingerOver("BattleUI"), "bullet_time");
    tour.See(Reads("左下のガーディアン"), "boss");
    tour.See(FingerOver("BattleUI"), "guardian", 40); // Who takes their time finds the boss still standing.
    tour.See(Reads("攻撃する順"), "clock_break", 1);
    EXPECT_TRUE(Gone("ShowMask")); // Or the order could not be chosen.
    tour.See(Reads("やったね"), "result");
    tour.See(FingerOver("CharacterStrengthButton"), "first_home");
    tour.See(FingerOver("CharacterContent"), "characters");
    tour.See(FingerOver("PlusButton1"), "material");
    tour.See(Reads("ひとまわり"), "level_up");
    tour.See(FingerOver("NovelButton"), "menu");
    tour.See(Reads("続きが読める"), "stories");
    tour.See(Shown("NovelGuide"), "reader");
    tour.See(Scene("LoginBonusScene"), "login_bonus", 3);
    tour.See(TutorialIsOver(), "home");

    const sample::Player player = journey.OnServer();
    EXPECT_EQ(player.name, "ハルカ");
    // Exactly the lessons 1 to 14, none missing and none recorded twice, in whatever order.
    EXPECT_THAT(player.clearedTutorials, testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14));
    EXPECT_EQ(sample::RequireRow(player.quests, &sample::OpenQuest::quest_id, 1).user_quest_mission.size(), 3u)
        << "The lessons have not achieved them all";
    EXPECT_EQ(CountCalls(journey.Server(), "character/add_exp"), 1);
    EXPECT_EQ(LayerController::GetTutorialCanvas().ChildCount(), 1); // The layer's own mask.

    journey.Restart("TitleScene");
    PlayThroughFirstLoad();
    ArriveAt("MyPageScene");
    EXPECT_TRUE(TutorialIsOver());
}

} // namespace
} // namespace orvane::test
