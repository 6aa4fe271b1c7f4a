#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/ui/Image.h"
#include "game/screens/character/detail/ValuePreview.h"
#include "game/ui/Button.h"

namespace orvane {

class CharacterWeaponList;
class WeaponData;
class WeaponIconFrame;

// The detail's weapon area. It shows what the character holds; its button opens the list of weapons, where a pick is
// shown in the area, with the values that it would bring, until the same button equips it.
class CharacterWeaponChange : public Component {
public:
    Signal<bool> ListToggled;
    // The held weapon or the pick; absent for none.
    Signal<Shared<WeaponData>> WeaponShown;
    // The store has the character with its new weapon.
    Signal<> Equipped;

    void Initialize(Shared<CharacterData> shown, bool mayChange);

    void OnCreate() override;

    struct Parts {
        Part<Button> area{"WeaponIconPanel"};
        Part<Node> iconHolder{"WeaponIconHolder"};
        Part<Image> category{"DefaultWeaponIcon"};
        Part<Text> name{"WeaponEquipmentPanel/WeaponName"};
        Part<Text> attack{"WeaponEquipmentPanel/Atk"};
        std::array<Part<Image>, 3> skills{Part<Image>("Skill1"), Part<Image>("Skill2"), Part<Image>("Skill3")};
        Part<Button> change{"EquipmentChangeButton"};
        Part<Node> listPanel{"CharacterWeaponListPanel"};
        Part<Node> preview{"WeaponEquipmentParamPanel"};
    };

private:
    void ShowWeapon(Shared<WeaponData> shown);
    void SetButton(std::string_view label, bool isInteractable);
    void OpenList();
    void CloseList();
    void Pick(Shared<WeaponData> picked);
    Routine Equip();
    void OpenWeaponDetail();
    void Refetch();

    Parts parts;
    ValuePreview preview;
    Handle<WeaponIconFrame> icon;
    Handle<CharacterWeaponList> list; // Made when first opened.
    Shared<CharacterData> character;
    Shared<WeaponData> weapon; // The one in the area.
    bool isMine = false;
};

} // namespace orvane
