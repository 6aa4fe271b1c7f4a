/*
 * Watches the banner strip of the home screen turn by itself and under the finger. Look reads the
 * three pictures and the dots, Offset tells how far the strip is shifted, and Page asks the
 * controller which banner is current. A turn shifts the strip, then reorders the pictures and sets
 * the shift back to 0, so the tests check these three together.
 */
#include "game/screens/home/MyPageBannerController.h"

#include "tests/game/screens/home/HomeTest.h"

namespace orvane::test {
namespace {

class MyPageBannerTest : public HomeTest {
protected:
    static float Offset() { return HomePart("Images").Position().x; }
    static int Page() { return HomePart("Banner").Get<MyPageBannerController>()->CurrentPage(); }
    static void RunUntilItSlides() {
        RunUntil({"the banners slide", [] { return Offset() < 0; }}, 5.1);
    }

    // The three pictures of the strip, and the dots.
    static std::string Look() {
        std::string look;
        for (const auto& image : HomePart("Images").GetAllBelow<Image>()) look += image->GetSprite()->Name() + " ";
        for (const Node* dot : HomePart("Dots").Children()) look += dot->Find("On")->IsActive() ? "*" : ".";
        return look;
    }
};

TEST_F(MyPageBannerTest, TurnsEveryFiveSecondsAndComesRound) {
    GoHome();
    EXPECT_EQ(Look(), "beginner summon story *..");
    RunUntilItSlides();
    EXPECT_EQ(Look(), "beginner summon story .*.");
    // The dots move on as the slide begins, but the page changes a few frames later.
    EXPECT_EQ(Page(), 0);
    Step(4);
    Picture("home_banner_slide");
    EXPECT_EQ(Page(), 1) << "A tap must open the banner that is seen.";

    StepSeconds(4.7);
    EXPECT_EQ(Look(), "summon story beginner .*.");
    EXPECT_EQ(Offset(), 0);
    // Long enough for two more turns, to the third banner and round to the first.
    StepSeconds(6.5);
    EXPECT_EQ(Look(), "beginner summon story *..");
}

TEST_F(MyPageBannerTest, AFlickOrALongWayTurnsThePageAndAnyOtherDragSnapsBack) {
    // A short way of 40 turns the page when done in 9 frames, while 60 in 30 frames snaps back and
    // 220 is far enough at that speed. Dragging right from page 0 wraps to 2, and even a way of
    // 500 turns one page.
    const struct {
        float way;
        int frames;
        int page;
    } drags[] = {{-40, 9, 1}, {40, 9, 2}, {-60, 30, 0}, {-220, 30, 1}, {500, 30, 2}};
    for (const auto& [way, frames, page] : drags) {
        GoHome();
        Drag(HomePart("Banner"), {way, 0}, frames);
        EXPECT_LE(std::abs(Offset()), HomePart("NowImage").Size().x);
        StepSeconds(1.2);
        EXPECT_EQ(Page(), page) << way;
        EXPECT_EQ(Offset(), 0) << way;
        EXPECT_TRUE(Scene("MyPageScene") && PlayerMayAct()) << "A drag is no tap.";
    }
}

TEST_F(MyPageBannerTest, ADragFirstCompletesTheSlideUnderWay) {
    GoHome();
    RunUntilItSlides();
    Drag(HomePart("Banner"), {-100, 0});
    StepSeconds(1.2);
    // The slide is finished to page 1 before the drag counts from there, so it ends on page 2.
    EXPECT_EQ(Look(), "story beginner summon ..*");
}

TEST_F(MyPageBannerTest, ALoneBannerKeepsSlidingButCannotBeDragged) {
    GoHome(R"("banner": [{"image_url": "banners/story.png"}])");
    Drag(HomePart("Banner"), {-100, 0});
    EXPECT_EQ(Offset(), 0);
    for (int round = 0; round < 2; ++round) {
        RunUntilItSlides();
        StepSeconds(1);
        EXPECT_EQ(Offset(), 0);
        // One banner fills all three places but has a single dot.
        EXPECT_EQ(Look(), "story story story *");
    }
}

} // namespace
} // namespace orvane::test
