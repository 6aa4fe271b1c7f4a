#pragma once

// Two cells that show a member and a weapon without the shared icon frames. The player detail does not use them. Each
// is bound to an instance of the template of its name and filled once; the pictures come by themselves.

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct PlayerPartyCharacter;
}

struct PlayerDetailViewPartyMemberContent {
    // `member` may be null.
    void ShowMember(bool isMain, bool isSupport, const api::PlayerPartyCharacter* member) const;
    void ShowGuardian(int guardianId) const;

    Part<Image> frame{"CharacterIconFrame"};
    Part<Image> icon{"CharacterIcon"};
    Part<Image> attribute{"Attr"};
    Part<Image> weapon{"Weapon"};
    Part<Node> empty{"Empty"};
    Part<Node> star{"RarityIcon"};
    Part<Node> mainMark{"Main"};
    Part<Node> supportMark{"Support"};
    Part<Node> guardianMark{"Guardian"};
    Part<Text> levelLabel{"LevelLabel"};
    Part<Text> level{"LevelText"};
    Part<Text> attack{"AttackText"};
};

struct PlayerDetailViewPartyWeaponContent {
    // `member` may be null.
    void Show(const api::PlayerPartyCharacter* member) const;

    Part<Node> empty{"EmptyIconPanel"};
    Part<Node> weaponType{"WeaponType"};
    Part<Node> star{"RarityIcon"};
    Part<Node> skill{"SkillIcon"};
    Part<Image> icon{"WeaponIcon"};
    Part<Image> frame{"IconFlame"};
    Part<Image> category{"WeaponCategoryIcon"};
    Part<Text> attack{"AttackText"};
};

} // namespace orvane
