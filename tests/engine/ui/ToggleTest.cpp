/*
 * Checks that toggles of a group hand the one lit place to each other, in a fixed order of
 * reports, and that a toggle without a group simply turns over.
 */
#include "engine/ui/Toggle.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

TEST(Toggle, InAGroupTheOneThatGoesOffReportsFirstAndOneStaysOn) {
    Node& root = Build(R"(<Template name="T">
        <Toggle name="A" size="80 80" group="Tabs" on="true"><Object name="On"/><Object name="Off"/></Toggle>
        <Toggle name="B" size="80 80" at="100 0" group="Tabs"/>
        <Object name="Tabs"><ToggleGroup/></Object></Template>)");
    std::vector<std::string> heard;
    for (const Handle<Toggle>& toggle : root.GetAllBelow<Toggle>())
        toggle->Changed.Connect(&root,
                                [&, toggle](bool on) { heard.push_back(toggle->GetNode().Name() + (on ? "+" : "-")); });

    // The first tap turns A off and then B on. The second finds B on already, and since one of the
    // group must stay on, it changes and reports nothing.
    Tap(*root.Find("B"));
    Tap(*root.Find("B"));
    EXPECT_THAT(heard, ElementsAre("A-", "B+"));
    EXPECT_FALSE(root.Find("A/On")->IsActive());
    EXPECT_TRUE(root.Find("A/Off")->IsActive());

    // Silence covers the whole group: B goes off as well, and the count of reports stays at 2.
    root.Find<Toggle>("A")->SetOnSilently(true);
    EXPECT_FALSE(root.Find<Toggle>("B")->IsOn());
    EXPECT_EQ(heard.size(), 2u);
}

TEST(Toggle, AloneItTurnsOverAtEachTapWhileInteractable) {
    Toggle& toggle = *Build(R"(<Template name="T"><Toggle size="80 80"/></Template>)").GetBelow<Toggle>();
    Tap(Vec2{});
    EXPECT_TRUE(toggle.IsOn());
    Tap(Vec2{});
    EXPECT_FALSE(toggle.IsOn());
    // Starts from off, so a tap that still got through would show as on.
    toggle.SetInteractable(false);
    Tap(Vec2{});
    EXPECT_FALSE(toggle.IsOn());
}

} // namespace
} // namespace orvane::test
