#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

class WeaponData;
class WeaponIconFrame;

// One cell of a weapon list: the icon, the attack, the types of the skills and the lock. It only shows; its list knows
// what a tap means. `Show` gives the plain look, and the marks are put on afterwards.
class WeaponSimple : public Component {
public:
    void Show(const WeaponData& weapon);
    // The cell that stands for no weapon.
    void ShowRemoveEntry();

    void MarkNew(bool isNew);
    // With the price. `pickNumber` counts from 1, and is 0 for a weapon that is not picked.
    void MarkForSale(const WeaponData& weapon, int pickNumber, bool hasRoom);
    // Tells a weapon that this character holds from one that another does.
    void MarkHolder(const WeaponData& weapon, std::int64_t userCharacterId);
    void MarkSelected(bool selected) { parts.selectFrame.SetActive(selected); }
    // For a dialog that only lists it.
    void MarkReadOnly();

    void OnCreate() override;

    struct Parts {
        Part<Node> background{"Background"};
        Part<Node> removeBackground{"SelectWeaponBackground"};
        Part<Node> iconHolder{"WeaponIconPanel"};
        Part<Text> name{"WeaponName"};
        Part<Text> attack{"AtkNum"};
        std::array<Part<Image>, 3> skills{Part<Image>("SkillFrame1"), Part<Image>("SkillFrame2"),
                                          Part<Image>("SkillFrame3")};
        Part<Image> key{"KeyIcon"};
        Part<Node> priceFrame{"SellFrame"};
        Part<Text> price{"SellPrice"};
        Part<Node> selectFrame{"WeaponSelect"};
        Part<Image> cover{"WeaponEquippedMain"};
        Part<Node> heldByOther{"EquippedImage"};
        Part<Node> heldByThis{"EquippedImageNow"};
        Part<Image> pickMark{"WeaponSellSelect"};
        Part<Text> pickNumber{"SelectNumberText"};
        // On the frames, which would cut the icon's own.
        std::array<Part<Node>, 2> newMarks{Part<Node>("WeaponSelect/NewAbove"),
                                           Part<Node>("WeaponSellSelect/NewAbove")};
    };

private:
    void ClearMarks();

    Parts parts;
    Handle<Button> button;
    Handle<WeaponIconFrame> icon;
};

} // namespace orvane
