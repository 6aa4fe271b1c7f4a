/*
 * Checks a battle panel of support members by tapping its nodes and reading back what they show.
 * The fixture builds the panel from an archive, adds members 3 and 4 and collects the ids it emits
 * in `ordered`. The tests move members along with Standby, Invocation and EndSupportAction, and
 * let time pass after taps and fades before they look.
 */
#include "game/battle/hud/SupportInfo.h"

#include "engine/scene/Template.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

class SupportPanel : public testing::Test {
protected:
    SupportPanel() {
        MountBuiltinArchives();
        MountArchive("ab/ui/common/battleui.ab");
        root = Instantiate("SupportPanel", World::Current().Scene());
        panel = root->Get<SupportInfo>();
        panel->AddSupport({.actionType = 1}, 3);
        panel->AddSupport({.actionType = 2, .isHelper = true}, 4);
        panel->Ordered.Connect(root.Get(), [this](int memberId) { ordered.push_back(memberId); });
        Step();
    }

    void TapPart(std::string_view path) {
        Tap(*root->Find(path));
        StepSeconds(0.3);
    }

    Handle<Node> root;
    Handle<SupportInfo> panel;
    std::vector<int> ordered;
};

TEST_F(SupportPanel, OnlyAReadyMemberOfTheOpenPanelIsOrdered) {
    panel->Standby(4);
    TapPart("SupportOpen");
    EXPECT_EQ(root->Find("SupportIcon2")->Position().y, 296);

    // Member 3 has had no Standby, so this tap orders nothing. The next one meets the ready member
    // 4, but while `takesInput` answers false.
    TapPart("SupportIcon1");
    panel->takesInput = [] { return false; };
    TapPart("SupportIcon2");
    EXPECT_TRUE(ordered.empty());

    panel->takesInput = [] { return true; };
    TapPart("SupportIcon2");
    EXPECT_EQ(ordered, std::vector{4});

    TapPart("SupportOpen");
    EXPECT_FALSE(root->Find("SupportIcon2")->IsActive());
}

TEST_F(SupportPanel, TheBadgeCountsWhoIsReadyAndFlashesOnlyWhenThatGrows) {
    const auto badge = [&] { return root->Find<Image>("Num")->GetSprite()->Name(); };
    // Four calls count as 2: the second 4 is a repeat, and 9 was never added.
    for (const int memberId : {3, 4, 4, 9}) panel->Standby(memberId);
    EXPECT_EQ(badge(), "battle_sup_num2");

    panel->Invocation(3);
    EXPECT_EQ(badge(), "battle_sup_num1");
    // Falling from 2 to 1 must not flash; the rise back to 2 must.
    EXPECT_FALSE(root->Find("BadgeEff")->IsActive());
    panel->EndSupportAction(3);
    panel->Standby(3);
    EXPECT_TRUE(root->Find("BadgeEff")->IsActive());
}

TEST_F(SupportPanel, OnlyTheEndOfBulletTimeBringsItBack) {
    panel->Invocation(3);
    panel->FadeOut(true);
    panel->EndSupportAction(3);
    StepSeconds(0.3);
    EXPECT_EQ(root->Opacity(), 0);

    panel->FadeIn(true);
    StepSeconds(0.3);
    EXPECT_EQ(root->Opacity(), 1);
}

} // namespace
} // namespace orvane::test
