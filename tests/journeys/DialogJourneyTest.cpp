/*
 * Sets an impatient player on the dialogs, who taps openers twice and then presses buttons at
 * random until no dialog is left. The first test opens each entry of `kinds` through a button of
 * its own and compares the number of openings with the number of answers. The second does the same
 * to two dialogs of the title screen and then starts the game from there. The random choices run
 * on from round to round within a test, so the rounds differ from each other.
 */
#include "game/data/app/AppInfo.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {
namespace {

// A tap takes two frames: fifteen a second, twice what a finger manages.
class HastyPlayer {
public:
    // The second tap goes to a place and not to the button, so it meets whatever lies there by
    // then. That place is read after the first tap, so the button must still exist at that moment.
    void TapTwice(const Node& button) {
        Tap(button);
        Tap(MiddleOf(button));
    }

    // Any button of any dialog: covered, dimmed, still appearing or already leaving.
    void PressEverythingUntilNoDialogIsLeft() {
        // Error dialogs are counted apart from the others, so both counts must reach zero. At
        // fifteen taps a second, the limit of 1000 taps is about 67 seconds of play.
        for (int taps = 0; LayerController::DialogCount() + LayerController::ErrorDialogCount() > 0; ++taps) {
            if (taps == 1000) throw std::runtime_error("A dialog does not go.\n" + DescribeScreen());
            std::vector<Handle<Button>> buttons;
            // Gathered anew for each tap, because the last one may have opened a dialog or taken
            // one away.
            for (const auto& dialog : World::Current().Overlays().GetAllBelow<CommonDialogBase>(Search::ActiveOnly))
                std::ranges::copy(dialog->GetNode().GetAllBelow<Button>(Search::ActiveOnly), back_inserter(buttons));
            Tap(MiddleOf(buttons.at(whim() % buttons.size())->GetNode()));
        }
    }

private:
    // Seeded by default, so its numbers are the same in every run and a failure can be played
    // again.
    std::mt19937 whim;
};

// Keeps the loaded assets for as long as it lives, and also owns the handlers that the first test
// sets. `assets` is empty until the load is through. `Load` takes its path by value, so the
// routine has its own copy while it waits.
struct Loader : Owner {
    Routine Load(std::string path) { assets = co_await AppAssetManager::Load(path); }

    std::optional<LoadedAssets> assets;
};

// `create` is a plain function pointer, so the entries of the table must be lambdas that capture
// nothing. Only an entry that belongs on another layer has to name one.
struct Kind {
    const char* name;
    CommonDialogBase& (*create)();
    DialogLayer layer = DialogLayer::Ordinary;
};

using Dialog = CommonDialogBase;
const Kind kinds[] = {
    {"message", []() -> Dialog& { return CommonDialogOk::Create(); }},
    {"question", []() -> Dialog& { return CommonDialogYesNo::Create(DialogSizeType::MEDIUM); }},
    {"error", []() -> Dialog& { return CommonDialogError::Create(); }, DialogLayer::Error},
    {"news", []() -> Dialog& { return CommonDialogWebView::Create(AppInfo::InformationUrl(), "お知らせ"); }},
    {"terms", []() -> Dialog& { return CommonDialogWebView::Create(AppInfo::TermsUrl(), "利用規約", true); }},
    {"item", []() -> Dialog& { return CommonUseItemConfirmDialog::Create(); }},
    {"standard", []() -> Dialog& { return CreateDialog<StandardDialogBase>("CommonDialogOk"); }},
    {"pages",
     []() -> Dialog& {
         auto& dialog = CommonDialogMultiDisp::Create();
         dialog.SetText("ヘルプ", {"一", "二", "三"});
         return dialog;
     }},
};

// No screen offers all kinds, so a button of the journey's own opens them, in the way that screens do.
TEST(DialogJourney, EveryKindTakesOneAnswerFromAHastyPlayer) {
    Journey journey;
    journey.WarmDevice();
    PlayThroughFirstLoad();
    JumpTo("NoticeScene");
    Loader screen;
    screen.Start(screen.Load(PathConstant::Common::Dialog::Confirm::Path));
    // `Start` only sets the load going, so the test must wait here before it can show the item
    // dialog.
    RunUntil({"the item dialog is loaded", [&] { return screen.assets.has_value(); }});
    Button& opener = *Build(R"(<Template name="T"><Button name="Open" size="80 80"/></Template>)").Find<Button>("Open");
    RunUntil({"the cover has gone", [&] { return IsWithinReach(opener.GetNode()); }});

    HastyPlayer player;
    for (const Kind& kind : kinds) {
        SCOPED_TRACE(kind.name);
        int opened = 0;
        int answered = 0;
        // The handler refers to the counters of this turn of the loop, so each kind sets its own
        // before the opener is tapped again.
        opener.SetOnClickEvent(&screen, [&] {
            ++opened;
            Dialog& dialog = kind.create();
            using enum DialogAnswer;
            // Every answer adds to the same counter, so it does not matter which button the player
            // hits, only that a dialog answers once.
            for (const auto answer : {Closed, Ok, Yes, No, Other})
                dialog.SetOnAnswer(answer, {&screen, [&] { ++answered; }});
            dialog.Show(kind.layer);
        });

        constexpr int rounds = 6;
        for (int round = 0; round < rounds; ++round) {
            player.TapTwice(opener.GetNode());
            player.PressEverythingUntilNoDialogIsLeft();
        }
        // Six rounds tap the opener twelve times, yet six dialogs may open. A second answer from
        // any of them would bring `answered` above six.
        EXPECT_EQ(opened, rounds);
        EXPECT_EQ(answered, rounds);
        EXPECT_TRUE(PlayerMayAct()) << DescribeScreen();
    }
}

// These open further dialogs over themselves.
TEST(DialogJourney, TheTitlesDialogsSurviveAHastyPlayer) {
    Journey journey;
    PlayToTitle();
    const Handle<Button> start = World::Current().FindActive("Start/Group")->Get<Button>();
    start->SetInteractable(false); // It fills the screen, and would take the tap that comes just after a dialog.

    HastyPlayer player;
    for (int round = 0; round < 6; ++round) {
        for (const char* opener : {"btn_Sup", "btn_Cache"}) {
            player.TapTwice(*World::Current().FindActive(opener));
            // Checked before anything is pressed: the second tap must not have opened another
            // dialog over the first.
            ASSERT_EQ(LayerController::DialogCount(), 1) << opener;
            player.PressEverythingUntilNoDialogIsLeft();
            EXPECT_TRUE(PlayerMayAct()) << DescribeScreen();
        }
    }
    start->SetInteractable(true);
    StartFromTitle();
}

} // namespace
} // namespace orvane::test
