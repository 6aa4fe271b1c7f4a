/*
 * Plays the common dialogs as a user would, with taps and passing time, and checks which callbacks
 * run, when a dialog goes and when input is locked. Most cases open a dialog, let its fade finish
 * with Settle, tap a part and settle again, because an answer counts only once the dialog has
 * faded out. Callbacks made by Note leave their word in the fixture's heard text, whose order
 * shows which answer won. Handles turn false when their dialog is destroyed.
 */
#include "engine/data/TextAsset.h"
#include "engine/ui/PageView.h"
#include "engine/ui/ScrollArea.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogWebView.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/LayerController.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/ExpectedError.h"

namespace orvane::test {
namespace {

// The optional tells "not answered yet" from "answered no", which a plain bool could not.
struct Asker : Owner {
    Routine Run() { answer = co_await Ask({.title = "確認", .text = "出発しますか？"}); }

    std::optional<bool> answer;
};

class Dialogs : public UiTest {
protected:
    // Has to last longer than a dialog's fade in or fade out, since the cases take the fade as
    // finished afterwards.
    static void Settle() { StepSeconds(0.4); }
    static void TapPart(const Component& dialog, std::string_view path) { Tap(*dialog.GetNode().Find(path)); }

    // Returns a dialog that is still appearing; its buttons do nothing until the caller has
    // settled.
    CommonDialogYesNo& OpenQuestion() {
        CommonDialogYesNo& dialog = ShowQuestion({});
        dialog.SetOnButtonClickCallBack(Note("close"), Note("yes"), Note("no"));
        return dialog;
    }
};

TEST_F(Dialogs, AskEndsWithTheAnswerOnceTheDialogIsGone) {
    // Closing counts as a refusal: CloseButton gives false just as NoButton does.
    for (const auto& [button, yes] : {std::pair{"YesButton", true}, {"NoButton", false}, {"CloseButton", false}}) {
        Asker asker;
        asker.Start(asker.Run());
        Step();
        EXPECT_TRUE(InputLock::IsLock());
        Settle();
        Tap(*World::Current().FindActive(button));
        // The tap alone resumes nothing. The routine gets its answer after the fade out, when the
        // dialog has left the layer.
        EXPECT_EQ(asker.answer, std::nullopt);
        Settle();
        EXPECT_EQ(asker.answer, yes) << button;
        EXPECT_EQ(LayerController::DialogCount(), 0);
    }
}

TEST_F(Dialogs, ClearingTheLayerEndsTheAskingRoutineAndTheHoldOfAnAppearingDialog) {
    Asker asker;
    const RunningRoutine routine = asker.Start(asker.Run());
    // No time has passed since the routine started, so the dialog is removed while it still holds
    // the input lock. The waiting routine must end without an answer rather than wait for a tap
    // that can't come.
    LayerController::HideAllDialog();
    Step(2);
    EXPECT_FALSE(InputLock::IsLock());
    EXPECT_FALSE(routine.IsRunning());
    EXPECT_EQ(asker.answer, std::nullopt);
}

TEST_F(Dialogs, ButtonsActOnlyWhileItRunsAndTheFirstAnswerStands) {
    CommonDialogYesNo& dialog = OpenQuestion();
    // Comes during the fade in and is ignored, so the dialog is still running after the settle.
    TapPart(dialog, "YesButton");
    Settle();
    ASSERT_TRUE(dialog.IsRun());
    TapPart(dialog, "NoButton");
    // Comes during the fade out that "no" began, so it must add nothing to heard.
    TapPart(dialog, "YesButton");
    Settle();
    EXPECT_EQ(heard, "no");
}

TEST_F(Dialogs, ItRemovesItselfAndNotOneThatOpenedMeanwhile) {
    const Handle<CommonDialogYesNo> first = OpenQuestion();
    Settle();
    TapPart(*first, "YesButton");
    // Opens while the first dialog is fading out and so lies in front of it. If the first removed
    // whatever is frontmost instead of itself, the second would vanish here.
    const Handle<CommonDialogOk> second = ShowNotice({});
    Settle();
    EXPECT_FALSE(first);
    ASSERT_TRUE(second);
    TapPart(*second, "OkButton");
    Settle();
    EXPECT_EQ(LayerController::DialogCount(), 0);
}

TEST_F(Dialogs, OneThatStaysComesBackForAnotherAnswer) {
    const Handle<CommonDialogYesNo> dialog = OpenQuestion();
    Settle();
    // Keeps the dialog alive through the fade out that follows, so that StartFadeIn can bring the
    // same object back. After the second answer it goes as usual.
    dialog->StayAfterFadeOut();
    TapPart(*dialog, "NoButton");
    Settle();
    dialog->StartFadeIn();
    Settle();
    // The fade out changes scale and opacity; both must be back at full for the reopened dialog.
    EXPECT_EQ(dialog->GetNode().Scale().x, 1);
    EXPECT_EQ(dialog->GetNode().Opacity(), 1);
    TapPart(*dialog, "YesButton");
    Settle();
    EXPECT_EQ(heard, "no yes");
    EXPECT_FALSE(dialog);
}

TEST_F(Dialogs, OneThatFailsToFillItselfOrToActOnItsAnswerStillGoes) {
    // Throws once while it is filled and once when its fade out ends, which makes the two errors
    // counted below. Neither may leave the dialog stuck on its layer.
    struct Broken : CommonDialogBase {
        void Initialize() override { throw std::runtime_error("broken"); }
        void OnFadeOutFinish() override { throw std::runtime_error("broken"); }
    };
    const ExpectedError error("broken");
    const Handle<Broken> dialog = OpenDialog<Broken>({});
    Settle();
    TapPart(*dialog, "CloseButton");
    Settle();
    EXPECT_FALSE(dialog);
    EXPECT_EQ(error.Count(), 2);
}

TEST_F(Dialogs, UpToFivePagesHaveDotsAndMoreACounter) {
    CommonDialogBase& dialog = OpenDialog({});
    const Node& frame = dialog.GetNode();
    for (const auto& [pages, dots, counter] : {std::tuple{5, true, false}, {6, false, true}, {1, false, false}}) {
        // Page 99 lies past the end and is taken as the last page: with 5 pages the counter reads
        // "Page 5/5" and the next arrow is off.
        dialog.SetPage(pages, 99);
        EXPECT_EQ(Shows(frame, "PeriodPager"), dots);
        EXPECT_EQ(Shows(frame, "TextPager"), counter);
        // The dots follow the page count even while hidden, and shrink again from 6 to 1 on the
        // last pass.
        EXPECT_EQ(frame.Find("PeriodPager")->ChildCount(), pages);
        EXPECT_EQ(TextOf(frame, "TextPager/Text"), fmt::format("Page {0}/{0}", pages));
        EXPECT_EQ(frame.Find<Button>("PrevArrow")->IsEnabled(), pages > 1);
        EXPECT_FALSE(frame.Find<Button>("NextArrow")->IsEnabled());
    }
}

TEST_F(Dialogs, ArrowsAndDotsTurnToTheTopOfAPage) {
    // Thirty line breaks make this page taller than its view, so the scroll position means
    // something.
    const std::string longText = std::string(30, '\n') + "end";
    CommonDialogMultiDisp& dialog = CommonDialogMultiDisp::Create();
    dialog.SetText("ヘルプ", {"one", longText, "three"});
    dialog.Show();
    Settle();
    const Node& front = dialog.Front();

    Tap(*front.Find("NextArrow"));
    EXPECT_EQ(TextOf(front, "MainText/Text"), longText);
    // A normalized position of 1 is the top of the text.
    EXPECT_NEAR(front.Find<ScrollArea>("MainText")->NormalizedPosition().y, 1, 0.001);
    // Dots are named from zero, so "2" is the third page.
    Tap(*front.Find("PeriodPager/2"));
    EXPECT_EQ(TextOf(front, "MainText/Text"), "three");
    EXPECT_TRUE(Shows(front, "PeriodPager/2/current") && Shows(front, "PeriodPager/1/other"));
    Tap(*front.Find("PrevArrow"));
    EXPECT_EQ(dialog.CurrentPage(), 1);
}

TEST_F(Dialogs, APageMayCloseItsDialogWhileThatStillAppears) {
    const Handle<CommonDialogWebView> dialog = CommonDialogWebView::Create("", "お知らせ");
    dialog->SetOnCloseCallback(Note("close"));
    dialog->Show();
    // A single step leaves the dialog in the middle of its fade in.
    Step();
    const Handle<PageView> page = dialog->Front().Find<PageView>("MainText");
    // Messages other than "close" leave the dialog alone.
    page->Message.Fire("hello");
    ASSERT_TRUE(dialog);
    page->Message.Fire("close");
    // There is no settle before this check: the page's message removes the dialog at once, and the
    // lock held for its appearance must go with it.
    EXPECT_FALSE(dialog);
    EXPECT_FALSE(InputLock::IsLock());
    EXPECT_EQ(heard, "close");
}

TEST_F(Dialogs, APageForInformationTakesTheRoomOfTheButtons) {
    const auto pageOf = [](bool yesNo) {
        return CommonDialogWebView::Create("", "", yesNo).Front().Find("Sheet")->LocalTransform().origin.y;
    };
    // With the yes and no buttons the page sits 50 units higher, leaving them room below.
    EXPECT_EQ(pageOf(true) - pageOf(false), 50);
}

TEST_F(Dialogs, TheTermsKeepTheirFirstAnswerAgainstASecondPressAndAgainstThePage) {
    // The third argument asks for yes and no buttons, which take the place of the close button.
    const Handle<CommonDialogWebView> terms = CommonDialogWebView::Create("", "利用規約", true);
    terms->SetOnYesNoButtonClickCallBack(Note("yes"), Note("no"));
    terms->SetOnCloseCallback(Note("close"));
    terms->Show();
    Settle();
    EXPECT_FALSE(Shows(terms->GetNode(), "CloseButton"));
    const Handle<PageView> page = terms->Front().Find<PageView>("MainText");
    // A dialog that wants a yes or no can't be dismissed by its page.
    page->Message.Fire("close");
    Settle();
    ASSERT_TRUE(terms);
    TapPart(*terms, "NoButton");
    TapPart(*terms, "YesButton");
    page->Message.Fire("close");
    Settle();
    EXPECT_EQ(heard, "no");
}

TEST_F(Dialogs, APageClosedByCodeRunsTheOkCallbackAlone) {
    const Handle<CommonDialogWebView> news = CommonDialogWebView::Create("", "お知らせ");
    news->SetOnOkCallback(Note("ok"));
    news->SetOnCloseCallback(Note("close"));
    news->Show();
    Settle();
    // Closing through the method runs the OK callback and leaves out the close callback, unlike a
    // "close" message from the page.
    news->OnClickButtonClose();
    Settle();
    EXPECT_EQ(heard, "ok");
    EXPECT_FALSE(news);
}

TEST_F(Dialogs, TheWindowAndEveryClickThatSomebodyHearsSound) {
    SoundManager& sounds = CueSoundDriver::Get().Manager();
    // Loads the cue sheets found in the archive into the sound system, since without them no
    // phrase would play. Entries that aren't text are passed over.
    const auto archive = MountArchive(AppSound::CueSheetPathCommonSe);
    for (const std::string& name : archive->Names())
        if (const auto sheet = archive->Get<TextAsset>(name))
            AppSound::AddSound(AppSound::CueSheetNameCommonSe, sheet->text);
    CommonDialogYesNo& dialog = OpenQuestion();
    EXPECT_EQ(sounds.PhrasesOfGroup("Dialog").size(), 1);
    Settle();

    // Without a listener the button stays silent, and its tap doesn't close the dialog either, so
    // the later taps still find it running.
    dialog.GetButton(DialogAnswer::No).SetOnClickEvent(nullptr);
    TapPart(dialog, "NoButton");
    // A locked tap is not a click and makes no sound.
    InputLock::Lock();
    TapPart(dialog, "YesButton");
    EXPECT_EQ(sounds.PhrasesOfGroup("CommonButtonBase").size(), 0);
    InputLock::UnLock();
    TapPart(dialog, "YesButton");
    EXPECT_EQ(sounds.PhrasesOfGroup("CommonButtonBase").size(), 1);
}

} // namespace
} // namespace orvane::test
