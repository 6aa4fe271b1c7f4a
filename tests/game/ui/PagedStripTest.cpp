/*
 * Drives a strip of three pages with drags and taps and checks which page turns it reports. The
 * fixture builds the strip from a template, and its handlers write page turns and card clicks into
 * the inherited `heard` string, so one comparison covers both what happened and what did not.
 */
#include "game/ui/paging/PagedStrip.h"

#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

namespace orvane::test {
namespace {

class PagedStrips : public UiTest {
protected:
    // The attributes go into the root tag, so each test picks its own content, page width and
    // wrapping. `Turned` is connected after `SetPages`, so `heard` holds only turns made later.
    // Page numbers are joined without a space: "20" is page 2, then page 0.
    void Make(std::string_view attributes) {
        const std::string xml = fmt::format(R"(
            <Template name="Pages" as="PagedStrip" size="900 400" previous="Prev" next="Next" dot="Dot" {}>
              <Object name="Cards" at="10 0" size="900 400"><Button name="Card" size="2400 300"/></Object>
              <Use template="PrevArrow" name="Prev" at="left"/>
              <Use template="NextArrow" name="Next" at="right"/>
              <Use template="PageDots" name="Dots" at="bottom"><Use template="PageDot" name="Dot"/></Use>
            </Template>)",
                                            attributes);
        root = Build(xml);
        strip = root->Get<PagedStrip>();
        strip->SetPages(3);
        strip->Turned.Connect(&owner, [this](int page) { heard += std::to_string(page); });
        root->Find<Button>("Card")->Clicked.Connect(Note("card"));
        Step();
    }

    Handle<Node> root;
    Handle<PagedStrip> strip;
};

TEST_F(PagedStrips, AFlickAcrossAButtonSlidesOnePage) {
    Make(R"(content="Cards" pageWidth="900")");
    EXPECT_FALSE(Shows(*root, "Prev"));

    Drag({100, 0}, {-100, 0});
    EXPECT_TRUE(strip->IsSliding());
    Tap(*root->Find("Next")); // Too early.
    Step(10);
    EXPECT_EQ(heard, "1");
    // The cards start at 10 and one page is 900 wide: 10 - 900 = -890.
    EXPECT_EQ(root->Find("Cards")->Position().x, -890);
    EXPECT_TRUE(Shows(*root, "Dots/1/On") && Shows(*root, "Dots/0/Off"));

    Tap(*root->Find("Next"));
    Step(10);
    Drag({100, 0}, {-100, 0});
    EXPECT_EQ(strip->CurrentPage(), 2);
    EXPECT_FALSE(Shows(*root, "Next"));
}

TEST_F(PagedStrips, ASlowDragAHoldAndTheLockTurnNothing) {
    Make(R"(wraps="true")");
    Drag({100, 0}, {-100, 0}, 30);
    Press(Vec2{100, 0}); // The half second counts from here.
    StepSeconds(0.6);
    MoveTo({-100, 0});
    Release();
    strip->SetHeld(true);
    Drag({100, 0}, {-100, 0});
    EXPECT_FALSE(Shows(*root, "Next"));
    strip->SetHeld(false);
    InputLock::Lock();
    Drag({100, 0}, {-100, 0});
    EXPECT_EQ(heard, "");

    InputLock::UnLock();
    // From page 0 a drag to the right wraps to page 2, and Next wraps back to 0.
    Drag({-100, 0}, {100, 0});
    Tap(*root->Find("Next"));
    EXPECT_EQ(heard, "20");
}

} // namespace
} // namespace orvane::test
