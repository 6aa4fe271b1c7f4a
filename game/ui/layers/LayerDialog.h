#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// A stack of dialogs, on the canvas of a layer. The mask lies directly below the newest one, and the layer is active
// exactly while it holds any, however they come and go.
class LayerDialog : public Component {
public:
    struct Parts {
        Part<Node> mask{"Mask"};
    };

    void Show(Node& dialog);
    void Hide(Node& dialog);
    void HideFront();
    void HideAll();
    int Count() const { return GetNode().ChildCount() - 1; }

    void OnCreate() override;
    void OnShapeChanged() override;

private:
    Parts parts;
    bool arranging = false;
};

} // namespace orvane
