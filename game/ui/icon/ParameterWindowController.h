#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

// The base figures of a newly obtained character, from its master record.
class ParameterWindowController : public Component {
public:
    // Fills it and gives the character's name.
    std::string Initialize(int characterId);
    // The slide-in.
    void StartAnimation();

    void SetRarity(int rarity);
    void SetAttributeIconImage(int attribute);
    void SetWeaponPictoIcon(int weaponCategory);
    void SetHPValue(int value) { parts.hp->SetText(std::to_string(value)); }
    void SetATKValue(int value) { parts.attack->SetText(std::to_string(value)); }
    void SetSPDValue(int value) { parts.speed->SetText(std::to_string(value)); }

    // No caller yet. For a template without titles of its own.
    void SetElementTitle() { parts.elementTitle->SetText("属性・使用武器"); }
    void SetHPTitle() { parts.hpTitle->SetText("初期ＨＰ"); }
    void SetATKTitle() { parts.attackTitle->SetText("初期ＡＴＫ"); }
    void SetSPDTitle() { parts.speedTitle->SetText("初期ＳＰＤ"); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> rarityTitle{"RarityTitle"};
        Part<Text> elementTitle{"ElementTitle"};
        Part<Image> attribute{"AttributeWeaponIcon"};
        Part<Image> weaponCategory{"WeaponPictoIcon"};
        Part<Text> hpTitle{"HPTitle"};
        Part<Text> hp{"HPValue"};
        Part<Text> attackTitle{"ATKTitle"};
        Part<Text> attack{"ATKValue"};
        Part<Text> speedTitle{"SPDTitle"};
        Part<Text> speed{"SPDValue"};
    };

private:
    Parts parts;
};

// The attribute and the highest level of a newly obtained guardian, from its master record.
class GuardianParamWindowController : public Component {
public:
    // Fills it and gives the guardian's name.
    std::string Initialize(int guardianId);
    // The slide-in.
    void StartAnimation();

    void SetAttributeIconImage(int attribute);
    void SetLVValue(int value) { parts.level->SetText(std::to_string(value)); }

    // No caller yet. For a template without titles of its own.
    void SetElementTitle() { parts.elementTitle->SetText("属性"); }
    void SetLVTitle() { parts.levelTitle->SetText("最大ＬＶ"); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> elementTitle{"ElementTitle"};
        Part<Image> attribute{"AttributeIcon"};
        Part<Image> pictogram{"AttributePictoIcon"};
        Part<Text> levelTitle{"LvTitle"};
        Part<Text> level{"Value"};
    };

private:
    Parts parts;
};

} // namespace orvane
