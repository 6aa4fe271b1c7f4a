#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

namespace api {
struct CacheMasterWeapon;
} // namespace api

// The square icon of a weapon. It loads nothing and takes no taps; lists may fill it again.
class CommonIconFrameWeapon : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static CommonIconFrameWeapon& Create(Node& parent);

    void SetDefault(const api::CacheMasterWeapon& master, SpritePtr icon);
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

} // namespace orvane
