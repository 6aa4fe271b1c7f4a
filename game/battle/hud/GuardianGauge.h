#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"

namespace orvane {

class Button;
class Image;

// The guardian's mark and the ring of its points, on the template "Guardian". A full one lights up and, in a battle,
// may be tapped for the Clock Break. The quest map only shows it.
class GuardianGauge : public Component {
public:
    struct Parts {
        Part<Button> button{"GuardianIcon"};
        Part<Image> icon{"GuardianIcon/Mark"};
        Part<Image> gauge{"GuardianGauge"};
        Part<Node> call{"Ready"};
    };

    Signal<> Tapped;

    // A party without a guardian has only the ring, and nothing to tap.
    void ShowGuardian(bool isThere);
    // Without a maximum it is empty. Becoming full makes a sound.
    void SetGuardianExp(int points, int max);
    // Once more as the fight begins: a gauge that was full before has sounded behind the cover.
    void SoundIfFull();
    // Whether a tap would start the Clock Break; off at first. The button's own `interactable` is left to the HUD,
    // so that a gauge that fills does not undo a tutorial's lock.
    void SetButtonEnable(bool isEnabled);

    void OnCreate() override;

private:
    Parts parts;
    float share = 0;
    bool mayBeTapped = false;
};

} // namespace orvane
