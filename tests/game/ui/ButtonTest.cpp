/*
 * Tests buttons and the controls built on them by feeding in touches and reading what their
 * callbacks noted. The string heard collects the notes in order, so one comparison shows which
 * callbacks ran, how often and in what sequence. The first group works on two buttons side by
 * side, the second builds tabs, two-state buttons, groups and picture buttons for itself.
 */
#include "game/ui/Button.h"

#include "engine/ui/Image.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/button/ChangeButtonGroup.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "tests/game/ui/UiTest.h"

namespace orvane::test {
namespace {

// The two buttons report in different ways, a through its Clicked signal and b through its click
// event, so both are covered by the same taps.
class Buttons : public UiTest {
protected:
    void SetUp() override {
        UiTest::SetUp();
        Node& root = Build(R"(<Template name="T">
            <Use template="PrimaryButton" name="A" at="-200 0" size="300 76" label="はい"/>
            <Button name="B" at="200 0" size="200 76" sprite="button_secondary" label="いいえ"/>
        </Template>)");
        a = root.Find<Button>("A");
        b = root.Find<Button>("B");
        a->Clicked.Connect(Note("a"));
        b->SetOnClickEvent(Note<Button&>("b"));
        Step();
    }

    Handle<Button> a;
    Handle<Button> b;
};

TEST_F(Buttons, TheInputLockBlocksPressAndClick) {
    InputLock::Lock();
    Press(a->GetNode());
    // The lock has to stop the press itself and not just the click, or the button would dip under
    // the finger.
    EXPECT_FALSE(a->IsPress());
    Release();
    EXPECT_EQ(heard, "");

    InputLock::UnLock();
    Tap(a->GetNode());
    Tap(b->GetNode());
    EXPECT_EQ(heard, "a b");
}

// Both fingers go down in one frame and up in another, so two clicks compete and just the one on a
// may count.
TEST_F(Buttons, OfTwoTappedInOneFrameOnlyOneActs) {
    InputFeed::FingerDown(1, {-200, 0});
    InputFeed::FingerDown(2, {200, 0});
    Step();
    InputFeed::FingerUp(1, {-200, 0});
    InputFeed::FingerUp(2, {200, 0});
    Step();
    EXPECT_EQ(heard, "a");
}

TEST_F(Buttons, OneThatDestroysItselfBlocksNoOther) {
    // The click destroys its own button while it is being handled. Whatever keeps a second button
    // from acting must end with it, or the tap on b would be lost.
    a->Clicked.Connect(&owner, [&] { a->GetNode().Destroy(); });
    Tap(a->GetNode());
    Tap(b->GetNode());
    EXPECT_EQ(heard, "a b");
}

TEST_F(Buttons, APressAtTheEdgeSurvivesTheDipAndLeavesNoTrace) {
    a->GetNode().SetScale(1.2f);
    // At scale 1.2 the button reaches 180 to each side, so the finger is 2 inside the edge. Below
    // 1.17 it reaches less than 175.5, and the finger is then outside the shrunken shape, yet the
    // click must still count.
    Press(Vec2{-200 - 178, 0});
    Step(4);
    EXPECT_LT(a->GetNode().Scale().x, 1.17f);
    Release();
    Step(4);
    EXPECT_EQ(heard, "a");
    EXPECT_EQ(a->GetNode().Scale().x, 1.2f);
    EXPECT_EQ(a->GetNode().Find<Image>("Bg")->GetColor(), Color());
}

TEST_F(Buttons, DimsWhileNotInteractableEvenWhenThatBeginsInAPress) {
    const Handle<Image> background = a->GetNode().Find<Image>("Bg");
    const Handle<Text> label = a->GetNode().Find<Text>("Text");
    label->SetColor({1, 0.5f, 0, 0.5f});
    Press(a->GetNode());
    a->SetInteractable(false);
    // The repeated call must not dim twice. Each colour is multiplied once by 0.46875, so 0.5
    // becomes 0.234375, and the alpha of 0.5 is kept.
    a->SetInteractable(false);
    Release();
    EXPECT_EQ(heard, "");
    EXPECT_EQ(background->GetColor(), (Color{0.46875f, 0.46875f, 0.46875f, 1}));
    EXPECT_EQ(label->GetColor(), (Color{0.46875f, 0.234375f, 0, 0.5f}));
    EXPECT_TRUE(Shows(a->GetNode(), "Disabled"));
    // The overlay that marks the disabled state is not dimmed along with the rest.
    EXPECT_EQ(a->GetNode().Find<Image>("Disabled")->GetColor(), Color());

    a->SetInteractable(true);
    EXPECT_FALSE(Shows(a->GetNode(), "Disabled"));
    EXPECT_EQ(background->GetColor(), Color());
    // The label returns to the colour that it was given, not to a default.
    EXPECT_EQ(label->GetColor(), (Color{1, 0.5f, 0, 0.5f}));
}

TEST_F(Buttons, ALongPressComesOnceAndDoesNotCancelTheClick) {
    a->SetOnLongClickEvent(Note<Button&>("long"));
    Press(a->GetNode());
    Step(12);
    EXPECT_EQ(heard, "");
    Step(60);
    Release();
    // One long event in spite of the further 60 steps, and then the ordinary click on release.
    EXPECT_EQ(heard, "long a");
}

TEST_F(Buttons, ARepeatGoesOnUntilTheRelease) {
    int repeats = 0;
    a->SetOnLongClickLoopEvent({&owner, [&](Button&) { ++repeats; }});
    Press(a->GetNode());
    StepSeconds(1.5);
    Release();
    // The tolerance of one allows for where the frames fall in the 1.5 seconds.
    EXPECT_NEAR(repeats, 16, 1);
    const int atRelease = repeats;
    Step(10);
    EXPECT_EQ(repeats, atRelease);
}

TEST_F(Buttons, AnInvisibleOneTakesNoTouch) {
    b->SetVisible(false);
    Tap(b->GetNode());
    EXPECT_FALSE(b->GetNode().Find<Text>("Text")->IsEnabled());
    b->SetVisible(true);
    Tap(b->GetNode());
    EXPECT_EQ(heard, "b");
}

TEST_F(Buttons, TheBadgeWidensForGoodAndHidesWhenEmpty) {
    const Node& badge = *a->GetNode().Child("Badge");
    // The order of the rows matters: the width only grows, so the single digit at the end keeps
    // the 72 of the four digits before it.
    for (const auto& [text, width] : {std::pair{"12", 40}, {"99+", 62}, {"1000", 72}, {"1", 72}}) {
        a->SetBadgeText(text);
        EXPECT_EQ(TextOf(badge, "Text"), text);
        EXPECT_EQ(badge.Size().x, width);
    }
    // Still just background and text: new texts reuse the nodes and add none.
    EXPECT_EQ(badge.ChildCount(), 2);
    a->SetBadgeText(CommonBadgeBase::CountText(0));
    EXPECT_FALSE(Shows(badge, "Bg") || Shows(badge, "Text"));
    // The badge has a node called Text as well. The label of the button must not be changed in its
    // place.
    EXPECT_EQ(TextOf(a->GetNode(), "Text"), "はい");
}

using SpecialButtons = UiTest;

// The label has to reach both texts of a tab. The first tab starts out selected, and a tap under
// the lock leaves it so.
TEST_F(SpecialButtons, ATabSwitchesOnlyAfterAnAcceptedClick) {
    Node& bar = Build(R"(<Template name="T" size="600 64"><TabGroup/><HorizontalLayout/>
        <Use template="TabButton" name="A"/><Use template="TabButton" name="B" label="ハード"/></Template>)");
    const auto& tabs = bar.Get<CommonTabGroupController>()->TabList();
    tabs[1]->Clicked.Connect(Note("b"));
    EXPECT_EQ(TextOf(bar, "B/Text"), "ハード");
    EXPECT_EQ(TextOf(bar, "B/FrontText"), "ハード");

    InputLock::Lock();
    Tap(*bar.Find("B"));
    EXPECT_TRUE(tabs[0]->IsSelected() && !tabs[1]->IsSelected());

    InputLock::UnLock();
    Tap(*bar.Find("B"));
    // The second tap hits the tab that is already selected and must not raise another click, so b
    // is heard once.
    Tap(*bar.Find("B"));
    EXPECT_TRUE(!tabs[0]->IsSelected() && tabs[1]->IsSelected());
    EXPECT_EQ(heard, "b");

    Tap(*bar.Find("A"));
    EXPECT_TRUE(tabs[0]->IsSelected() && !tabs[1]->IsSelected());
}

// The callback is picked by the look before the tap: OFF runs a and turns to ON, then ON runs b
// and turns back.
TEST_F(SpecialButtons, ATwoStateButtonRunsTheCallbackOfTheLookItHad) {
    Node& node =
        Build(R"(<Template name="T"><Use template="ChoiceButton" name="Auto" labelA="OFF" labelB="ON"/></Template>)");
    ChangeButton& button = *node.Find<ChangeButton>("Auto");
    button.SetOnClickEvent(Note<Button&>("a"), Note<Button&>("b"));
    Tap(node);
    EXPECT_EQ(TextOf(node, "Text"), "ON");
    Tap(node);
    EXPECT_EQ(TextOf(node, "Text"), "OFF");
    EXPECT_EQ(heard, "a b");
}

TEST_F(SpecialButtons, AGroupReportsThePlayersChoiceButNotOneByCode) {
    Node& row = Build(R"(<Template name="T" size="600 60"><ChangeButtonGroup/><HorizontalLayout/>
        <Use template="ChoiceButton"/><Use template="ChoiceButton"/><Use template="ChoiceButton"/></Template>)");
    ChangeButtonGroup& group = *row.Get<ChangeButtonGroup>();
    group.SetOnChangeCallBack(Note("changed"));
    // A choice made by code, which must not be reported.
    group.SetSelectButton(2);
    Tap(row.ChildAt(1));
    // The chosen button is no longer interactable, so this tap does nothing and the change is
    // heard once.
    Tap(row.ChildAt(1));

    EXPECT_EQ(heard, "changed");
    EXPECT_EQ(group.NowSelectButtonIdx(), 1);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(group.Group()[i]->NowChangeType() == ChangeButton::ChangeType::TypeB, i == 1);
        EXPECT_EQ(group.Group()[i]->IsInteractable(), i != 1);
    }
    EXPECT_EQ(row.ChildAt(2).Find<Text>("Text")->GetColor(), Color::FromHex(0x323C46));
}

TEST_F(SpecialButtons, AnImageButtonIsHitOnlyWhereItIsOpaque) {
    Node& root = Build(R"(<Template name="T"><ImageButton name="Dial" size="300 300" sprite="dial"/></Template>)");
    root.Find<Button>("Dial")->Clicked.Connect(Note("hit"));
    // The picture spans 150 to each side, so this point is inside its rectangle, but in a corner
    // where the dial is transparent.
    Tap(Vec2{145, 145});
    EXPECT_EQ(heard, "");
    Tap(Vec2{0, 0});
    EXPECT_EQ(heard, "hit");
}

} // namespace
} // namespace orvane::test
