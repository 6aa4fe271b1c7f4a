/*
 * Ties the reader's menu to the viewer it was given. The buttons and the slider ask the viewer for
 * another page or font size, and its PageChanged comes back to refresh the numbers and the slider.
 * MenuWanted opens the menu, and a tap on the text area closes it.
 */
#include "game/screens/story/reader/NovelMenuController.h"

#include "game/media/assets/Archives.h"
#include "game/screens/story/reader/NovelSceneController.h"
#include "game/screens/story/reader/NovelViewerController.h"

namespace orvane {

namespace {
const auto novelMenuCheck = PartsCheck::Of<NovelMenuController::Parts>(Archives::novel, "OptionMenu");
} // namespace

void NovelMenuController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.title->SetText(title);
    parts.back->Clicked.Connect(this, [this] { BackPressed.Fire(); });
    parts.textArea->Clicked.Connect(this, [this] { GetNode().SetActive(false); });
    BindFontButton(*parts.fontUp, +1);
    BindFontButton(*parts.fontDown, -1);
    parts.slider->Changed.Connect(this, [this](float page) {
        if (!isFollowing) viewer->MovePage(static_cast<int>(page));
    });

    viewer->MenuWanted.Connect(this, [this] { GetNode().SetActive(true); });
    viewer->PageChanged.Connect(this, [this] { ShowPlace(); });
    // The viewer may have set its page before the menu was listening, so the first state is
    // fetched here.
    ShowPlace();
    GetNode().SetActive(false);
}

// There are 130 steps, so a button that is held goes on stepping.
void NovelMenuController::BindFontButton(Button& button, int step) {
    const Button::ClickCallBack change{this, [this, step](Button&) { viewer->ChangeFont(viewer->FontSize() + step); }};
    button.SetOnClickEvent(change);
    button.SetOnLongClickLoopEvent(change);
}

void NovelMenuController::ShowPlace() {
    parts.fontSize->SetText(std::to_string(viewer->FontSize()));
    parts.page->SetText(fmt::format("{}/{}", viewer->PageNow() + 1, viewer->PageMax()));
    isFollowing = true;
    // Pages count from 0: with 12 of them the slider runs from 0 to 11, while the text reads 1/12
    // to 12/12.
    parts.slider->SetRange(0, viewer->PageMax() - 1);
    parts.slider->SetValue(viewer->PageNow());
    isFollowing = false;
}

} // namespace orvane
