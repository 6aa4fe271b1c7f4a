#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

class NovelViewerController;

// The reader's menu: the way back, the title and the font size above, the page slider below. While it is open it covers
// the page, and a tap there closes it. It receives drags so that a flick is no tap.
class NovelMenuController : public Component, public DragReceiver {
public:
    Signal<> BackPressed;

    NovelMenuController(Handle<NovelViewerController> viewer, std::string title)
        : viewer(std::move(viewer)), title(std::move(title)) {}

    void OnCreate() override;

    struct Parts {
        Part<Text> title{"TitleText"};
        Part<Button> back{"BackButton"};
        Part<Button> fontUp{"FontUpButton"};
        Part<Button> fontDown{"FontDownButton"};
        Part<Text> fontSize{"FontSizeText"};
        Part<Button> textArea{"TextAria"};
        Part<Slider> slider{"LowerMenu/Slider"};
        Part<Text> page{"LowerMenu/PageText"};
    };

private:
    void BindFontButton(Button& button, int step);
    void ShowPlace();

    Handle<NovelViewerController> viewer;
    std::string title;
    Parts parts;
    bool isFollowing = false; // The slider is being set to the page, not the page to the slider.
};

} // namespace orvane
