#pragma once

#include "engine/base/Shared.h"
#include "engine/ui/Image.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class WeaponData;

// The dialog that shows one weapon, or pages through a list's. Its key turns only on the screen: the server hears of
// it once, when the player leaves that weapon with the key turned, because its call flips the lock instead of setting
// it. The opener has loaded its archive and the icon frames.
class WeaponDetail : public CommonDialogBase {
public:
    // Gets the weapon as it is stored now, after the server has changed its lock.
    using LockChanged = Callback<Shared<WeaponData>>;

    static WeaponDetail& Open(Shared<WeaponData> weapon, LockChanged lockChanged);
    static WeaponDetail& Open(std::vector<Shared<WeaponData>> weapons, int first, LockChanged lockChanged);

    WeaponDetail(std::vector<Shared<WeaponData>> weapons, int first, LockChanged lockChanged)
        : weapons(std::move(weapons)), shown(first), lockChanged(std::move(lockChanged)) {}

    struct Parts {
        Part<Text> name{"WeaponName"};
        Part<Image> picture{"WeaponIllust"};
        Part<Image> rarityGround{"RarityGround"};
        Part<Button> key{"LockKey"};
        Part<Image> category{"WeaponKindIcon"};
        Part<Node> stars{"Stars"};
        Part<Node> exclusiveMark{"ExclusiveWeapon"};
        Part<Text> attack{"AtkNum"};
        Part<CommonTabGroupController> tabs{"Tabs"};
        Part<Button> basicInfoTab{"BasicInfoTab"};
        Part<Node> skillPanel{"SkillPanel"};
        Part<Node> noSkills{"WeaponSkillEmptyPanel"};
        Part<Node> basicInfoPanel{"BasicInfoPanel"};
        Part<Text> flavor{"BasicInfoPanel/SkillExplanation"};
        Part<Text> restriction{"TextRestriction"};
    };

private:
    void Initialize() override;
    void OnChangePage(int page, int direction) override;
    void OnFadeOutFinish() override;

    bool IsKeyTurned() const;
    Task<> SaveLock();
    Routine SaveLockAndShow(int page);
    Routine SaveLockAndGo();

    void ShowPage(int page);
    void ShowKey(bool locked);
    void ShowSkills(const WeaponData& weapon);
    void ShowBasicInfo(const WeaponData& weapon);

    std::vector<Shared<WeaponData>> weapons;
    int shown;
    LockChanged lockChanged;
    Parts parts;
    bool keyLocked = false;
};

} // namespace orvane
