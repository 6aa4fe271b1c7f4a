#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Part.h"

namespace orvane {

// Answers the first finger: a burst where it lands, and sparks that follow it while it stays down.
class LayerTouch : public Component {
public:
    struct Parts {
        Part<Node> effectParent{"TouchEffectParent"};
        Part<Node> tapEffect{"TouchEffectParent/Cmmon_TapEffect"};
        Part<ParticleSystem> continueEffect{"TouchEffectParent/Cmmon_TapEffectContinue"};
    };

    void OnCreate() override;
    void OnUpdate() override;

private:
    enum class Proc { None, Press, Continue };

    Routine ShowTapEffect(Vec2 place);

    Parts parts;
    Proc state = Proc::None;
    double pressTime = 0; // Real time.
};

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
