#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

class WeaponData;

// The square icon of a weapon that fetches its own picture. It lies on an instance of "CommonIconFrameWeapon". The
// first picture fades in; later ones replace it at once.
class WeaponIconFrame : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static WeaponIconFrame& Create(Node& parent);

    // With the new mark, if the player has not looked at the weapon yet.
    void InitializeList(const WeaponData& weapon);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void ShowFade();

    Part<Image> picture;
    float fade = 0; // From 0, unseen, to 1.
};

} // namespace orvane
