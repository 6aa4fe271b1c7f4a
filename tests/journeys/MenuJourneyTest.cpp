/*
 * Works the menu of the home page. The first test opens five entries and closes their dialogs,
 * each with a double tap, then returns to the title and comes home again. The second reads the
 * news and checks that the badge stays away, both at once and after a visit to another page.
 */
#include "game/ui/layers/LayerController.h"
#include "tests/support/Lists.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

void DoubleTap(const Node& node) {
    // Taken once, so both taps hit the same place even if the first one moves or removes the
    // button.
    const Vec2 point = MiddleOf(node);
    Tap(point);
    Tap(point);
}

// Looks only among the buttons on offer and returns the first that matches, or null if there is
// none.
Handle<Node> Offered(const std::function<bool(const Node&)>& matches) {
    for (const Handle<Node>& button : OfferedButtons())
        if (matches(*button)) return button;
    return nullptr;
}

TEST(MenuJourney, EachDialogOpensOnceForADoubleTapAndLeavesTheMenuUsable) {
    Journey journey;
    journey.WarmDevice();
    WalkHome();
    Tap("MenuButton");
    StepSeconds(1);
    Picture("home_menu");

    for (const std::string_view entry :
         {"AddButton", "NoticeButton", "OptionSettingButton", "TermsOfServiceButton", "InquiryButton"}) {
        SCOPED_TRACE(entry);
        DoubleTap(*Offered([entry](const Node& button) { return button.Name() == entry; }));
        StepSeconds(1);
        // A second dialog here would mean that the second tap had opened the entry again.
        EXPECT_EQ(LayerController::DialogCount(), 1);

        // The dialogs close either by a `CloseButton` or by an "OK". The second tap falls on
        // whatever the dialog uncovers and must set nothing off there.
        DoubleTap(
            *Offered([](const Node& button) { return button.Name() == "CloseButton" || LabelOf(button) == "OK"; }));
        RunUntil({"the menu is usable", [] { return PlayerMayAct() && LayerController::DialogCount() == 0; }}, 1);
    }

    Tap("ReturnTitleButton");
    WalkHome();
    // `FriendButton` belongs to the menu, so its absence shows that the menu is closed after the
    // return.
    EXPECT_TRUE(Shown("QuestButton") && Gone("FriendButton"));
}

TEST(MenuJourney, TheNewsLoseTheirBadgeForGoodOnceTheyAreRead) {
    Journey journey(Start{.scene = "MyPageScene"});
    EXPECT_EQ(TextOf("NoticeButton/Badge/Text"), "4");
    Tap("NoticeButton");
    RunUntil(Shown("CommonDialogWebView"));
    StepSeconds(1);
    Picture("news_with_stories");
    Tap("CommonDialogWebView/CloseButton");
    RunUntil(Gone("CommonDialogWebView"));
    EXPECT_FALSE(Shown("NoticeButton/Badge/Bg"));

    // Leaving and returning builds the home page anew, so the badge would come back if only the
    // old page had hidden it.
    Tap("PartyButton");
    RunUntil(Scene("PartyScene"));
    Tap("HomeButton");
    RunUntil(Scene("MyPageScene"));
    EXPECT_FALSE(Shown("NoticeButton/Badge/Bg"));
}

} // namespace

} // namespace orvane::test
