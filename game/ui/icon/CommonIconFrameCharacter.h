#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct CacheMasterCharacter;
struct CacheMasterGuardian;
} // namespace api

// The square icon of a character, a guardian or an enemy. It loads nothing and takes no taps; lists may fill it again.
//
//     CommonIconFrameCharacter::Create(slot).SetDefault(*master, icons.Get<Sprite>(SpriteConstant::CharIcon::Square));
class CommonIconFrameCharacter : public Component {
public:
    enum class Role { None, Main, Support, Guardian };

    // From the icon frames' archive, which must be loaded.
    static CommonIconFrameCharacter& Create(Node& parent);

    // A guardian has no stars, and its attribute chooses the frame and stands where the weapon would.
    void SetDefault(const api::CacheMasterCharacter& master, SpritePtr icon, Role role = Role::None);
    void SetDefault(const api::CacheMasterGuardian& master, SpritePtr icon, Role role = Role::None);
    // The one picture of all monsters.
    void SetEnemy();
    void SetEmpty();

    // The pieces. The first three hide their mark for a code below 1.
    void SetAttribute(int attribute);
    void SetAttributePict(int attribute);
    void SetWeaponCategory(int weaponCategory);
    void SetRarity(int rarity);
    void SetBackground(int attribute);
    void SetCharacterIcon(SpritePtr icon);
    void SetCharacterFrame(int rarity);
    void SetGuardianFrame(int attribute);
    void SetEnemyFrame();

    // The marks on it.
    void SetPartyRole(Role role);
    void ShowNew(bool shown = true) { parts.newMark.SetActive(shown); }
    void ShowLevelUp(bool shown = true) { parts.levelUp.SetActive(shown); }
    void SetBadge(int count);

    // No caller yet.
    void SetLevel(int level);
    // Each hides its part, and gives it the sprite if there is one.
    void SetRareEffect(SpritePtr sprite);
    void SetPartyNumber(SpritePtr sprite);
    void SetItemIcon(SpritePtr sprite);

    void OnCreate() override;

    struct Parts {
        Part<Node> filled{"MainIconPanel"};
        Part<Node> empty{"EmptyIconPanel"};
        Part<Image> background{"IconBackground"};
        Part<Image> icon{"CharacterIcon"};
        Part<Image> frame{"IconFrame"};
        Part<Image> attribute{"AttributeIcon"};
        Part<Image> weaponCategory{"WeaponCategoryIcon"};
        Part<Node> level{"LvPanel"};
        Part<Text> levelLabel{"LvText"};
        Part<Text> levelNumber{"LvNum"};
        Part<Node> levelUp{"LevelUpPanel"};
        Part<Node> newMark{"NewIcon"};
        Part<Node> roleMain{"PartyRoleMain"};
        Part<Node> roleSupport{"PartyRoleSupport"};
        Part<Node> roleGuardian{"PartyRoleGuardian"};
        Part<Image> rareEffect{"RareEffect"};
        Part<Image> partyNumber{"PartyNumber"};
        Part<Image> item{"ItemIcon"};
        Part<Node> badge{"Badge", Presence::Optional};
    };

private:
    void Fill(int attribute, SpritePtr icon, Role role);

    Parts parts;
};

} // namespace orvane
