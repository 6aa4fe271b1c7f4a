#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

namespace api {
struct CacheMasterWeapon;
struct UserWeapon;
} // namespace api

class WeaponData;

// The square icon of a weapon. It loads nothing and takes no taps; lists may fill it again.
class CommonIconFrameWeapon : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static CommonIconFrameWeapon& Create(Node& parent);

    void SetDefault(const api::CacheMasterWeapon& master, SpritePtr icon);
    // No caller yet.
    void SetEmpty();

    void SetBackground(int rarity);
    void SetFrame(int rarity);
    void SetWeaponIcon(SpritePtr icon);
    void SetWeaponCategory(int weaponCategory);
    void SetRarity(int rarity);
    void ShowNew(bool shown) { parts.newMark.SetActive(shown); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Node> filled{"MainIconPanel"};
        Part<Node> empty{"EmptyIconPanel"};
        Part<Image> background{"IconBackground"};
        Part<Image> icon{"WeaponIcon"};
        Part<Image> frame{"IconFrame"};
        Part<Image> weaponCategory{"WeaponCategoryIcon"};
        Part<Node> newMark{"NewIcon"};
    };

private:
    Parts parts;
};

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
