/*
 * Steps time under a badge that is given two parties and reads the name of the sprite it shows,
 * then checks what is left when one or both drop out.
 */
#include "game/ui/icon/PartyBadge.h"

#include "engine/ui/Image.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {

namespace {

using PartyBadges = UiTest;

TEST_F(PartyBadges, TwoPartiesTakeTurnsUntilOnlyOneIsLeft) {
    Node& node = Build(R"(<Template name="Badge" as="Sprite"/>)");
    auto& badge = node.Add<PartyBadge>();
    // The seconds add up over the calls: the first three look at 3.8, 4.8 and 6.8 seconds after
    // `Show`.
    const auto shownAfter = [&](double seconds) {
        StepSeconds(seconds);
        return node.Get<Image>()->GetSprite()->Name();
    };

    badge.Show(2, 1, 2);
    EXPECT_EQ(shownAfter(3.8), "cmnicn_PT2_sel");
    EXPECT_EQ(shownAfter(1), "cmnicn_PvP1_nml");
    EXPECT_EQ(shownAfter(2), "cmnicn_PT2_sel");
    badge.Show(0, 3);
    EXPECT_EQ(shownAfter(2), "cmnicn_PvP3_nml");
    badge.Show(6, 0);
    EXPECT_FALSE(node.IsActive());
}

} // namespace

} // namespace orvane::test
