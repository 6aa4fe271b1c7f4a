#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct CacheMasterWeaponSkill;
struct UserCharacter;
struct UserSkill;
struct UserSpecialAttack;
} // namespace api

class CharacterData;
class CharacterSkillData;
class GearAbilityData;
class GuardianData;
class SpecialAttackData;
class WeaponSkillData;

// The square icon of anything like a skill. One of the `Initialize` functions fills it, and may be followed by another
// when a list uses the frame again. `on` lights its highlight, `levelUp` plays the flash, "Other" takes the records of
// another player, and a pointer may be null. A mode is a `CommonConstant::BATTLE_MODE`.
class SkillIconFrame : public Component {
public:
    // From the icon frames' archive, which must be loaded.
    static SkillIconFrame& Create(Node& parent);
    // The one below `holder`, which is made at the first call.
    static SkillIconFrame& In(Node& holder);

    // A character's leader skill and its support action.
    void Initialize(const CharacterData& character, bool on);
    void InitializeSupportAction(const CharacterData& character, bool on);

    // Skills, with their level.
    void InitializeSkill(const CharacterSkillData* skill, bool on, bool levelUp = false);
    void InitializeNonSkill(bool plusMark);

    // Special attacks, with their level and the frame of their mode.
    void InitializeSpecialAttack(const SpecialAttackData* attack, bool on, bool levelUp = false);
    void InitializeBulletTime(const SpecialAttackData* attack, bool on, bool levelUp = false);
    void InitializeNonSpecialAttack(int mode);

    // A bare picture.
    void InitializeSkillIcon(std::string_view spriteName);
    void InitializeWeaponSkill(const WeaponSkillData& skill);

    // Gear abilities. The first takes its picture from the guardian's archive, which must be loaded. The second adds
    // the mode's mark, and keeps the picture it has when the name is empty or "？".
    void InitializeGearAbilityIcon(const GuardianData& guardian, const GearAbilityData& ability);
    void InitializeGearAbility(int mode, std::string_view spriteName);

    void SelectChangeFrame() { parts.highlight.SetActive(true); }

    // No caller yet.
    void InitializeOther(const api::UserCharacter& character, bool on);
    void InitializeOtherSupportAction(const CharacterData& character, bool on) {
        InitializeSupportAction(character, on);
    }
    void InitializeOtherSkill(const api::UserSkill* skill, bool on);
    void InitializeOtherSpecialAttack(const api::UserSpecialAttack* attack, bool on);
    void InitializeOtherBulletTime(const api::UserSpecialAttack* attack, bool on);
    void InitializeOtherWeaponSkill(const api::CacheMasterWeaponSkill& master);
    // The highlights: that of special attacks is the "gear" one.
    void ReleaseFrame() { parts.highlight.SetActive(false); }
    void SelectChangeGearFrame() { parts.gearHighlight.SetActive(true); }
    void ReleaseGearFrame() { parts.gearHighlight.SetActive(false); }
    // Moves the flash under `root`, at the same place on screen, so that it is drawn over the icon's neighbours.
    void SetDrawOrder(Node& root) { parts.flash->SetParent(root, Keep::WorldPlace); }

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Node> emptySlot{"SkillIconBase"};
        Part<Image> icon{"SkillIcon"};
        Part<Image> bulletIcon{"SkillIconBullet"};
        Part<Image> frame{"SkillIconFrame"};
        Part<Node> highlight{"SkillIconOn"};
        Part<Node> gearHighlight{"SkillIconOnGear"};
        Part<Image> gearMark{"GearIcon"};
        Part<Node> bulletMark{"BulletIcon"};
        Part<Text> level{"Lv"};
        Part<Node> flash{"SkillLevelUp"};
        Part<Node> white{"white"};
        Part<Node> bulletWhite{"WhiteBullet"};
        Part<Node> flashLabel{"SkillLvUp"};
    };

private:
    void Clear();
    void ShowIcon(SpritePtr sprite, bool on = false);
    void ShowLevel(int level);
    void ShowFrame(int mode);
    void ShowSpecialAttack(std::string_view spriteName, int mode, int level, bool on);
    void ShowBulletTime(std::string_view spriteName, int level, bool on);
    void Flash(const Part<Node>& white);

    Parts parts;
};

} // namespace orvane
