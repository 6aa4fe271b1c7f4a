#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

namespace api {
struct UserWeapon;
}

class CommonIconFrameWeapon;
class WeaponData;

// The square icon of a weapon that fetches its own picture. It lies on an instance of "CommonIconFrameWeapon". The
// first picture fades in; later ones replace it at once.
class WeaponIconFrame : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static WeaponIconFrame& Create(Node& parent);

    // The plain icon.
    void Initialize(const WeaponData& weapon);
    // The same for a bare record, such as another player's: only its master id counts.
    void InitializeOther(const api::UserWeapon& record);
    // With the new mark, if the player has not looked at the weapon yet.
    void InitializeList(const WeaponData& weapon);

    void ChangeNewIcon(bool shown);
    // Takes the picture away, so that the next one fades in.
    void ClearWeaponIcon();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Show(int weaponId);
    void ShowFade();

    Handle<CommonIconFrameWeapon> frame;
    Part<Image> picture;
    int shownWeaponId = 0;
    float fade = 0; // From 0, unseen, to 1.
};

} // namespace orvane
