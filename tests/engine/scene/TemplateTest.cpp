/*
 * Checks how template text becomes nodes: where parts are placed, how paths find them, what copies
 * and nested uses refer to, and what is reported when the text is wrong. Most tests build a small
 * template, then look parts up by name and compare what their Probe components have read. Probe
 * stands for a component with a number and a reference, which is enough to tell one part from
 * another and to see where a path has led. Bad input is expected to be logged through
 * ExpectedError while the rest is still built.
 */
#include "engine/scene/Template.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// A component that shows what it has read: count tells which element it came from, target where a
// path has led.
struct Probe : Component {
    void Read(const Attributes& attributes) override {
        // The present value is passed as the fallback, so a missing attribute leaves the default
        // of 1.
        count = attributes.Int("count", count);
        target = attributes.Part("target");
    }

    int count = 1;
    Handle<Node> target;
};

// Makes <Probe> known to templates while the program's statics are set up, before a test parses
// one.
const auto probeElement = ElementType::Part<Probe>("Probe");

TEST(Template, PlacesPartsInTheirParent) {
    // The parent covers x -200 to 200 and y -100 to 100, with y growing upward. For "top-left 10
    // -5" the pivot follows the anchor, so the upper left corner lands on (-190, 95) and the size
    // extends right and down. With a centred pivot, "bottom 0 30" puts the middle at y -70.
    // Margins run left, top, right, bottom, and with fit="width" they shorten the width alone.
    const std::pair<std::string, Rect> cases[] = {
        {"", {{-200, -100}, {200, 100}}},
        {R"(size="40 20")", {{-20, -10}, {20, 10}}},
        {R"(at="top-left 10 -5" size="40 20")", {{-190, 75}, {-150, 95}}},
        {R"(at="bottom 0 30" pivot="center" size="20")", {{-10, -80}, {10, -60}}},
        {R"(fit="parent" margin="1 2 3 4")", {{-199, -96}, {197, 98}}},
        {R"(at="top-right" fit="width" margin="10" size="0 50")", {{-190, 50}, {190, 100}}},
        {R"(anchors="0 0 0.5 1")", {{-200, -100}, {0, 100}}},
    };
    for (const auto& [attributes, expected] : cases) {
        const Node& root = Build(R"(<Template name="T" size="400 200"><Object )" + attributes + "/></Template>");
        EXPECT_EQ(root.ChildAt(0).WorldRect(), expected) << attributes;
    }
}

TEST(Template, TheShallowestPartWinsThenTheFirstAndAliasesReachOutside) {
    const Node& root = Build(R"(<Template name="T">
        <Object name="A"><Object name="Deep"><Probe name="Text" count="1"/></Object></Object>
        <Object name="B" active="false"><Probe name="Text" count="2"/><Alias name="Far" to="A/Deep/Text"/></Object>
        <Object name="C"><Probe name="Text" count="3"/></Object>
    </Template>)");
    // B and C hold a "Text" at the same depth, and B comes first. That B is inactive does not
    // matter to Find, but it does to FindActive below.
    EXPECT_EQ(root.Find<Probe>("Text")->count, 2);
    // The first name of a path may lie at any depth, here below A.
    EXPECT_EQ(root.Find<Probe>("Deep/Text")->count, 1);
    EXPECT_EQ(root.Find("B")->Find<Probe>("Far")->count, 1);
    // Child goes down from parent to child without searching, and A's direct child is Deep, not
    // Text.
    EXPECT_FALSE(root.Child("A/Text"));
    EXPECT_EQ(World::Current().FindActive("B/Text"), nullptr);
}

TEST(Template, ACopyIsPristineAndItsInnerReferencesPointIntoIt) {
    Node& root = Build(R"(<Template name="T">
        <Object name="Header"/>
        <Object name="Row">
            <Probe name="Inner" target="Label" count="5"/><Probe name="Outer" target="Header"/><Object name="Label"/>
        </Object>
    </Template>)");
    // Changes the live component, which the copy must not pick up: it gets the 5 from the
    // template.
    root.Find<Probe>("Inner")->count = 9;

    const Node& copy = root.Find("Row")->Copy(Node::Create("Elsewhere"));
    EXPECT_EQ(copy.Find<Probe>("Inner")->count, 5);
    // Label was copied along with Row, so the reference moves to the new one. Header lies outside
    // Row, so the copy shares the original's, though it stands under another parent.
    EXPECT_EQ(copy.Find<Probe>("Inner")->target, copy.Find("Label"));
    EXPECT_EQ(copy.Find<Probe>("Outer")->target, root.Find("Header"));
}

TEST(Template, APathThatBeginsOutsideACopyStillEndsInIt) {
    Node& root = Build(R"(<Template name="T"><Object name="List"><Object name="Row">
        <Object name="Label"/><Probe name="Near" target="Row/Label"/><Probe name="Far" target="List/Row/Label"/>
    </Object></Object></Template>)");

    // Both paths start at or above the copied node, yet must end at the copy's Label. Looked up
    // from the top of the old tree they would lead to the original's.
    const Node& copy = root.Find("Row")->Copy();
    EXPECT_EQ(copy.Find<Probe>("Near")->target, copy.Find("Label"));
    EXPECT_EQ(copy.Find<Probe>("Far")->target, copy.Find("Label"));
}

TEST(Template, AUseOverridesTheRootAddsChildrenAndKeepsItsReferencesToItself) {
    MountFiles({{"Cell.xml", R"(<Template name="Cell" as="Probe" count="2" fit="parent" target="Cell/Icon">
                                    <Object name="Icon"/></Template>)"}});
    const Node& root = Build(R"(<Template name="T">
        <Use template="Cell"/>
        <Use template="Cell"/>
        <Use template="Cell" name="Big" count="7" size="40 20" target="Extra"><Use template="Cell" name="Extra"
             target="."/></Use>
    </Template>)");

    // The two uses have the same name, so "Cell/Icon" has to be resolved from within each one, or
    // the second would point at the first one's Icon.
    for (const Node* cell : {&root.ChildAt(0), &root.ChildAt(1)}) {
        EXPECT_EQ(cell->Size(), canvasSize);
        EXPECT_EQ(cell->Get<Probe>()->count, 2);
        EXPECT_EQ(cell->Get<Probe>()->target, cell->Child("Icon"));
    }
    // Run on a copy as well, because the overrides and the added child belong to what is copied.
    for (const Node* big : {root.Find("Big").Get(), &root.Find("Big")->Copy()}) {
        // The size given at the use also puts aside the fit="parent" of Cell's root, which would
        // have stretched it over the canvas.
        EXPECT_EQ(big->Size(), (Vec2{40, 20}));
        EXPECT_EQ(big->Get<Probe>()->count, 7);
        EXPECT_TRUE(big->Child("Extra/Icon"));
        EXPECT_EQ(big->Get<Probe>()->target, big->Child("Extra"));
    }
}

TEST(Template, AUseThatLeadsBackToItselfIsLeftOut) {
    MountFiles({{"A.xml", R"(<Template name="A"><Use template="A"/><Use template="B"/><Use template="C"/></Template>)"},
                {"B.xml", R"(<Template name="B"><Object><Use template="A"/></Object></Template>)"},
                {"C.xml", R"(<Template name="C"/>)"}});
    const ExpectedError atOnce("test.ab/A.xml:1: <Use> leads back to itself");
    const ExpectedError throughAnother("test.ab/B.xml:1: <Use> leads back to itself");

    const Node& root = Instantiate("A", World::Current().Scene());
    // Just the <Use> that closes the ring is dropped. Of A's three, B and C remain, and the Object
    // inside B is built but stays empty.
    ASSERT_EQ(root.ChildCount(), 2);
    EXPECT_EQ(root.ChildAt(0).Child("Object")->ChildCount(), 0);
    EXPECT_EQ(root.ChildAt(1).Name(), "C");
}

TEST(Template, ATextOfManyLinesIsReadInATimeThatGrowsNoFasterThanItsLength) {
    std::string lines;
    // Adds a backslash and an n, 16 million characters in the end. No time is measured here: work
    // that grew with the square of the length would show as a test that does not finish.
    for (int count = 0; count < 8'000'000; ++count) lines += "\\n";
    EXPECT_TRUE(Template::Parse("<Template name='T'><Text text='" + lines + "'/></Template>", "a.xml"));
}

TEST(Template, ABadLineIsReportedWithItsPlaceAndTheRestIsBuilt) {
    const std::pair<std::string, std::string> cases[] = {
        {"<Gizmo/>", "test.xml:2: <Gizmo> is no known element"},
        {R"(<Probe count="many"/>)", R"(test.xml:2: count="many" must be a whole number)"},
        {R"(<Probe at="upstairs 1 2"/>)", R"(test.xml:2: at="upstairs 1 2" must be an anchor)"},
        {R"(<Probe target="Nobody"/>)", R"(test.xml:2: target="Nobody" names no part)"},
        {R"(<Use template="Nothing"/>)", "test.xml:2: <Use> finds no template Nothing"},
    };
    for (const auto& [line, message] : cases) {
        // Made anew for each case, so that Count tells of this line alone. The bad line is the
        // second of the text, hence the 2 in the messages.
        const ExpectedError error(message);
        EXPECT_TRUE(Build("<Template name=\"T\">\n" + line + "\n<Object name=\"After\"/></Template>").Find("After"));
        EXPECT_EQ(error.Count(), 1) << line;
    }
    // Text that is not well formed gives no template at all, but an error that begins with file
    // and line.
    EXPECT_TRUE(
        Template::Parse("<Template name=\"T\">\n\n<Object></Template>", "a.xml").error().starts_with("a.xml:3: "));
}

TEST(Template, TellsOfAttributesThatNobodyRead) {
    const auto parsed = Template::Parse(R"(<Template name="T" as="Probe" count="2" cuont="3"/>)", "a.xml").value();
    EXPECT_EQ(parsed->Instantiate().Get<Probe>()->count, 2);
    // Asked for after Instantiate, because it is Read that asks for attributes by name, and it
    // runs while the parts are made.
    EXPECT_EQ(parsed->UnreadAttributes(), std::vector<std::string>{"a.xml:1: <Probe> has no use for cuont"});
}

TEST(Template, AMissingPartIsLoggedOnceAndTakesWhatIsMeantForIt) {
    struct Parts {
        Part<Probe> present{"Present"};
        Part<Probe> missing{"Missing"};
        Part<Node> optional{"Optional", Presence::Optional};
    };
    const ExpectedError error("has no part \"Missing\"");
    const Parts parts = BindParts<Parts>(Build(R"(<Template name="T"><Probe name="Present" count="4"/></Template>)"));

    // Calling code need not check for a part: writing to an absent one must neither crash nor
    // reach another, so "Present" keeps its 4.
    parts.missing->count = 3;
    parts.missing.SetActive(true);
    parts.optional->SetPosition({1, 1});
    Step();
    EXPECT_EQ(parts.present->count, 4);
    EXPECT_FALSE(parts.missing);
    // The missing part is logged once however often it is used, and the optional one does not add
    // to the log.
    EXPECT_EQ(error.Count(), 1);
}

// Each of these would hang the frame, or take all memory, if its number were obeyed.
TEST(Template, NumbersOutOfAllMeasureDoNotStopTheGame) {
    MountBuiltinArchives();
    // 2147483647 is the largest 32-bit int, so it still reads as a whole number and it takes the
    // bound on limit to refuse it.
    const ExpectedError error("limit=\"2147483647\" must be at most");
    Build(R"(<Template name="T">
        <Text text="あ" fontSize="1e30" shrink="12" size="99" grow="height"/>
        <Object><Skeleton data="tika" animation="wait" speed="1e30"/></Object>
        <Object><State name="Spin" loop="true" time="1e-30"><Event name="Tick"/></State></Object>
        <Particles burst="2147483647" limit="2147483647"/>
        <Object size="1e30"><GridLayout/><Object/><Object/></Object>
        <Object><GridLayout columns="2147483647"/><Object/><Object/></Object>
    </Template>)");
    // Some of the work begins with the updates: a loop of 1e-30 s would go round some 3e28 times
    // in one step of 1/30 s, with an event each time.
    Step(3);
}

} // namespace
} // namespace orvane::test
