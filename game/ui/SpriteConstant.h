#pragma once

#include <string>
#include <string_view>

// The names of the sprites that stand for the game's codes. No lookup fails: an unknown code gives the empty name,
// unless its function says otherwise.
namespace orvane::SpriteConstant {

inline constexpr std::string_view PvpGradeIconResourceName = "pvpmain_frm_rank";
inline constexpr std::string_view QuartzIconName = "common_etc_quartz";
inline constexpr std::string_view CoinIconName = "common_etc_coin";
inline constexpr std::string_view UnknownIconName = "common_etc_unknown";
inline constexpr std::string_view CommentIconName = "common_etc_comment";
inline constexpr std::string_view MapBgIconName = "common_etc_map_bg";
inline constexpr std::string_view MapVignetteIconName = "common_etc_map_vignette";
inline constexpr std::string_view PvpBuffBonusPower = "common_etc_bonuspower";
inline constexpr std::string_view FavoriteNowSelectFrame = "cmn_select_icn";
inline constexpr std::string_view FavoriteNowSelectIcon = "cmntxt_select";
inline constexpr std::string_view CharacterVoiceName = "common_etc_character_voice";

// The assets that every character's, guardian's and weapon's own archive holds.
namespace CharIcon {
inline constexpr std::string_view Square = "IconSquare128";
inline constexpr std::string_view Card = "IconCard"; // Where a list's template asks for it.
inline constexpr std::string_view Vertical = "IconRectVertical";
inline constexpr std::string_view Horizontal = "IconRectHorizontal";
} // namespace CharIcon

namespace CharImage {
inline constexpr std::string_view Quest = "ImageRectVerticalQuest";
inline constexpr std::string_view CutInSpecial = "ImageCutInSpecial";
inline constexpr std::string_view CutInCB = "ImageCutInCB";
inline constexpr std::string_view BodyHalf = "ImageBodyHalf";
inline constexpr std::string_view BodyHalfGlad = "ImageBodyHalf_joy"; // Not every character has it.
inline constexpr std::string_view PvpLogRank1 = "ImageRectHorisontalRank1";
inline constexpr std::string_view CutIn = "ImageCutIn";
} // namespace CharImage

namespace GuardianIcon {
inline constexpr std::string_view Square = "IconSquare128";
inline constexpr std::string_view Ring = "IconRing400";
inline constexpr std::string_view Horizontal = "IconRectHorizontal";
inline constexpr std::string_view BodyHalf = "ImageBodyHalf";
} // namespace GuardianIcon

namespace WeaponIcon {
inline constexpr std::string_view Small = "IconSquare128";
inline constexpr std::string_view Large = "IconSquare400";
} // namespace WeaponIcon

// By `CommonConstant::ATTRIBUTE`.
std::string_view GetAttrBaseSpriteName(int attribute);
std::string_view GetAttrPictSpriteName(int attribute);
std::string_view GetAttrIconFrameSpriteName(int attribute);
std::string_view GetCharacterIconBgSpriteName(int attribute);
std::string_view GetGuardianIconBgSpriteName(int attribute);

// By rarity, from 1 to 5.
std::string_view GetCharacterIconFrameSpriteName(int rarity);
std::string_view GetRarityIconBgSpriteName(int rarity);

constexpr std::string_view GetEnemyIconFrameSpriteName() {
    return "cmnicnfrm_empty";
}
constexpr std::string_view GetEnemyIconSpriteName() {
    return "cmnfrm_enemy";
}
constexpr std::string_view GetCharacterIconFrameThinBorder() {
    return "cmnfrm_border";
}

std::string_view GetWeaponSpriteName(int weaponCategory);
std::string_view GetSupportActionSpriteName(int supportActionType);
std::string_view GetBuffItemSpriteName(int buffItemType);
std::string_view GetBuffItemPvpEditSpriteName(int buffItemType); // Else "cmnfrm_skill_noicon".
std::string_view GetWeaponSkillTypeSpriteName(int skillType);    // Else "cmnicn_wep_none".

// These give `UnknownIconName` for an unknown code or id.
std::string_view GetLimitBreakItemIcon(int itemRarity);
std::string_view GetPvpGradeIconResourceName(int grade);
std::string_view GetPvpGradeNameResourceName(int grade);
std::string GetMedalResourcePath(int medalId);
// The icon of a reward or a price. That of a character, a guardian or a weapon lies in its own archive.
std::string GetResourceTypeIconName(int resourceType, int id);

} // namespace orvane::SpriteConstant
