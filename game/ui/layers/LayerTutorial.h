#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// Holds what the tutorial shows over a screen. Unlike a dialog layer it is always active, and shows its mask only when
// told to.
class LayerTutorial : public Component {
public:
    struct Parts {
        Part<Node> canvas{"Canvas"};
        Part<Node> mask{"Canvas/Mask"};
    };

    void Show(Node& object);
    void Hide(Node& object);
    void HideFront();
    void HideAll();
    void SetVisibleMask(bool visible) { parts.mask.SetActive(visible); }
    Node& Canvas() const { return *parts.canvas; }

    void OnCreate() override;

private:
    Node* Front() const;

    Parts parts;
};

} // namespace orvane
