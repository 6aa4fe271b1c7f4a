#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

// The editor's header in every mode but the first: the way back, and a line that says what to do.
class PvpMapMakeUIDescController : public Component {
public:
    Signal<> BackClicked;

    void Show(const Markup& tip);
    // As it was last shown.
    void Show() { parts.header.SetActive(true); }
    void ShowOnlyBack();
    void Hide() { parts.header.SetActive(false); }

    void OnCreate() override;

    struct Parts {
        Part<Node> header{"Header"};
        Part<Node> tips{"Header/Tips"};
        Part<Button> back{"Header/BackButton"};
        Part<Text> text{"Header/ScrollText"};
    };

private:
    Parts parts;
};

} // namespace orvane
