/*
 * Sends touches to widgets built from short templates and compares the exact order of presses,
 * releases and clicks that come back. Show builds the template and connects to its tap areas,
 * whose reports gather in heard until Heard takes them out. The tests settle which widget gets a
 * touch, when a press becomes a click, and when a quick second tap is passed over because its
 * target came up after the first.
 */
#include "engine/base/Clock.h"
#include "engine/ui/TapArea.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Taps : public testing::Test {
protected:
    // Writes down what every tap area of the template reports.
    void Show(std::string_view parts) {
        root = Build("<Template name='T'>" + std::string(parts) + "</Template>");
        // Hidden areas are connected as well: several tests begin with an inactive one and expect
        // its reports once it is shown.
        for (const Handle<TapArea>& area : root->GetAllBelow<TapArea>()) {
            const std::string name = area->GetNode().Name();
            area->Pressed.Connect(root.Get(), [this, name] { heard.push_back(name + " down"); });
            area->Released.Connect(root.Get(), [this, name] { heard.push_back(name + " up"); });
            area->Clicked.Connect(root.Get(), [this, name] { heard.push_back(name + " click"); });
        }
    }
    // Leaves the list empty, so a check sees just what came since the one before.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    Handle<Node> root;
    std::vector<std::string> heard;
};

TEST_F(Taps, TheTopMostHitTakesTheTouchAndPassesItToTheWidgetAboveIt) {
    // The picture in Front spans x 80 to 120, outside the 100 by 100 of Front itself, and still
    // brings it the touch. The other picture is fully transparent and has no tap area above it,
    // yet it keeps the touch from Back.
    Show(R"(<TapArea name="Back" size="600 600"/>
            <TapArea name="Front" size="100 100"><Image size="40 40" at="100 0"/></TapArea>
            <Image size="40 40" at="-100 0" color="#00000000"/>)");
    Tap(Vec2{100, 0});
    EXPECT_THAT(Heard(), ElementsAre("Front down", "Front up", "Front click"));
    Tap(Vec2{-100, 0});
    EXPECT_THAT(Heard(), IsEmpty());

    // An area that is not interactable still takes the touch and swallows it. Disabled, it lets
    // the touch through to Back.
    root->Find<TapArea>("Front")->SetInteractable(false);
    Tap(Vec2{});
    EXPECT_THAT(Heard(), IsEmpty());
    root->Find<TapArea>("Front")->SetEnabled(false);
    Tap(Vec2{});
    EXPECT_THAT(Heard(), ElementsAre("Back down", "Back up", "Back click"));
}

TEST_F(Taps, APressThatEndsElsewhereOrIsCancelledIsNoClick) {
    Show(R"(<TapArea name="A" size="100 100"/><TapArea name="B" size="100 100" at="200 0"/>)");
    // The release falls on B, which hears nothing, as a touch stays with the area where it began.
    Drag(Vec2{}, {200, 0});
    EXPECT_THAT(Heard(), ElementsAre("A down", "A up"));
    Press(Vec2{});
    InputFeed::CancelAll();
    Step();
    EXPECT_THAT(Heard(), ElementsAre("A down", "A up"));
    // Moving 80 does not spoil a click as long as both ends lie on A, which reaches from -50 to
    // 50.
    Drag(Vec2{-40, 0}, {40, 0});
    EXPECT_THAT(Heard(), ElementsAre("A down", "A up", "A click"));
}

TEST_F(Taps, ADragInAScrollAreaCancelsTheClickButATrembleDoesNot) {
    Show(R"(<ScrollArea size="200 200">
              <Object name="Content" size="200 900"><TapArea name="Row" size="200 100"/></Object>
            </ScrollArea>)");
    // A way of 9 is still a tap and 11 is a drag, so the limit lies between them.
    Drag(Vec2{}, {0, 9});
    EXPECT_THAT(Heard(), ElementsAre("Row down", "Row up", "Row click"));
    Drag(Vec2{}, {0, 11});
    EXPECT_THAT(Heard(), ElementsAre("Row down", "Row up"));
}

TEST_F(Taps, AWidgetMayGoOrHideDuringAPress) {
    Show(R"(<TapArea name="Under" size="100 100"/><TapArea name="A" size="100 100"/>)");
    Press(Vec2{});
    // A hidden widget still gets its release, but no click, and the touch does not pass to Under.
    root->Find("A")->SetActive(false);
    Release();
    EXPECT_THAT(Heard(), ElementsAre("A down", "A up"));

    // The listener destroys the very area that is reporting. Its press was written down first,
    // since Show connected earlier; release and click must then stay away.
    root->Find<TapArea>("Under")->Pressed.Connect(root.Get(), [this] { root->DestroyChildren(); });
    Tap(*root->Find("Under"));
    EXPECT_THAT(Heard(), ElementsAre("Under down"));
}

// Two taps as a thumb makes them: a tenth of a second apart, and not quite at the same place.
void DoubleTap(Vec2 point) {
    Tap(point);
    StepSeconds(0.1);
    Tap(point + Vec2{8, -5});
}

TEST_F(Taps, AQuickSecondTapPassesOverWhatCameUpAfterTheFirst) {
    const struct {
        const char* what;
        const char* parts;
        std::function<void(Node&)> answer; // To the first tap.
    } cases[] = {
        {"a page goes, and shows what lay beneath it",
         R"(<TapArea name="New" size="100 100"/><TapArea name="First" size="100 100"/>)",
         [](Node& root) { root.Find("First")->Destroy(); }},
        {"a dialog opens",
         R"(<TapArea name="First" size="100 100"/><TapArea name="New" size="400 400" active="false"/>)",
         [](Node& root) { root.Find("New")->SetActive(true); }},
        {"a panel slides in",
         R"(<TapArea name="First" size="100 100"/><TapArea name="New" size="400 400" at="900 0"/>)",
         [](Node& root) { root.Find("New")->SetPosition({}); }},
        {"a screen opens that takes a second to make, while the second tap waits",
         R"(<TapArea name="First" size="100 100"/><TapArea name="New" size="400 400" active="false"/>)",
         [](Node& root) {
             root.Find("New")->SetActive(true);
             // The clock runs on by a second inside the answer, so 1.1 seconds lie between the
             // taps, more than the 0.4 that is enough below. Elapsed time alone therefore cannot
             // decide whether the player had seen the new screen.
             Clock::Skip(1);
         }},
    };
    for (const auto& [what, parts, answer] : cases) {
        SCOPED_TRACE(what);
        Show(parts);
        root->Find<TapArea>("First")->Clicked.Connect(root.Get(), [&] { answer(*root); });
        DoubleTap({});
        EXPECT_THAT(Heard(), ElementsAre("First down", "First up", "First click"));
        Tap(Vec2{}); // The third of a burst is no wiser than the second.
        EXPECT_THAT(Heard(), IsEmpty());
        // A pause of 0.4 seconds ends the burst, and the same point now reaches New. The pause
        // after Destroy keeps this tap from counting against the next case.
        StepSeconds(0.4);
        Tap(Vec2{});
        EXPECT_THAT(Heard(), ElementsAre("New down", "New up", "New click"));
        root->Destroy();
        StepSeconds(0.4);
    }
}

TEST_F(Taps, QuickTapsOnWhatWasThereAllAlongCountEach) {
    Show(R"(<TapArea name="A" size="40 40"/><TapArea name="B" size="40 40" at="42 0"/>
            <TapArea name="Far" size="40 40" at="200 0" active="false"/>)");
    // Far appears through the click on B and is tapped at once, yet it counts: it lies 158 away
    // from that tap. A and B, 42 apart, were there from the start.
    root->Find<TapArea>("B")->Clicked.Connect(root.Get(), [this] { root->Find("Far")->SetActive(true); });
    for (const float x : {0.f, 0.f, 42.f, 200.f}) Tap(Vec2{x, 0});
    EXPECT_THAT(Heard(), ElementsAre("A down", "A up", "A click", "A down", "A up", "A click", "B down", "B up",
                                     "B click", "Far down", "Far up", "Far click"));
}

TEST_F(Taps, OnlyATapIsRemembered) {
    Show(R"(<ScrollArea size="200 200">
              <Object name="Content" size="200 900"><TapArea name="Row" size="200 900"/></Object>
            </ScrollArea>
            <TapArea name="New" size="100 100" active="false"/>)");
    const std::function<void()> touches[] = {[] { Drag(Vec2{}, {90, 0}); },
                                             [] { Drag(Vec2{}, {0, 40}); }, // The list runs on.
                                             [] {
                                                 Press(Vec2{});
                                                 InputFeed::CancelAll();
                                                 Step();
                                             }};
    for (const auto& touch : touches) {
        root->Find("New")->SetActive(false);
        touch();
        // Drops whatever the touch itself set off, since the check below is about New alone.
        Heard();
        root->Find("New")->SetActive(true);
        Tap(Vec2{});
        EXPECT_THAT(Heard(), ElementsAre("New down", "New up", "New click"));
        StepSeconds(0.5);
    }
}

} // namespace
} // namespace orvane::test
