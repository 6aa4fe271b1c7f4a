/*
 * Turns the numeric codes of attributes, rarities, grades, weapons, items and rewards into sprite
 * names. Codes with several sprites each sit in constant tables that `Look` searches; the others
 * are mostly handled by a switch. The names returned as views are literals, so they stay valid for
 * the whole run. Medals and some kinds of reward take their name from the master data instead,
 * through `IconOf`, and come back as strings of their own. Nothing here keeps state, so the calls
 * need no order.
 */
#include "game/ui/SpriteConstant.h"

#include "game/data/master/MasterContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SupportActionLook.h"

#include <algorithm>

namespace orvane::SpriteConstant {

namespace {

using namespace CommonConstant;

struct AttributeSprites {
    int code;
    std::string_view base, pict, frame, background;
};

// Rows are found by their code, not by their place, so their order is free. An attribute without a
// row gets the empty name from the lookups that use this table.
constexpr AttributeSprites attributes[] = {
    {ATTRIBUTE::FIRE, "cmnicn_atbfire_base", "cmnicn_atbfire_pict", "cmnicnfrm_atbfire", "cmnicnbg_atbfire"},
    {ATTRIBUTE::WATER, "cmnicn_atbwater_base", "cmnicn_atbwater_pict", "cmnicnfrm_atbwater", "cmnicnbg_atbwater"},
    {ATTRIBUTE::WIND, "cmnicn_atbwind_base", "cmnicn_atbwind_pict", "cmnicnfrm_atbwind", "cmnicnbg_atbwind"},
    {ATTRIBUTE::LIGHT, "cmnicn_atblight_base", "cmnicn_atblight_pict", "cmnicnfrm_atblight", "cmnicnbg_atblight"},
    {ATTRIBUTE::DARK, "cmnicn_atbdark_base", "cmnicn_atbdark_pict", "cmnicnfrm_atbdark", "cmnicnbg_atbdark"},
};

struct RaritySprites {
    int code;
    std::string_view frame, background;
};

// Rarity 4, for example, has the frame "cmnicnfrm_rareSR", while 0 and 6 have no row and give the
// empty name.
constexpr RaritySprites rarities[] = {
    {1, "cmnicnfrm_rareN", "cmnicnbg_rareN"},     {2, "cmnicnfrm_rareHN", "cmnicnbg_rareHN"},
    {3, "cmnicnfrm_rareR", "cmnicnbg_rareR"},     {4, "cmnicnfrm_rareSR", "cmnicnbg_rareSR"},
    {5, "cmnicnfrm_rareSSR", "cmnicnbg_rareSSR"},
};

struct GradeSprites {
    int code;
    std::string_view emblem, name;
};

// A grade needs both its emblem and its name here: `UnknownIconName` stands in only for a missing
// row, not for an empty field.
constexpr GradeSprites grades[] = {
    {GRADE_PVP::ROOKIE, "pvpmain_embicn_rookie", "pvpmain_txt_Rookie"},
    {GRADE_PVP::BRONZE_C, "pvpmain_embicn_bronzeC", "pvpmain_txt_BronzeC"},
    {GRADE_PVP::BRONZE_B, "pvpmain_embicn_bronzeB", "pvpmain_txt_BronzeB"},
    {GRADE_PVP::BRONZE_A, "pvpmain_embicn_bronzeA", "pvpmain_txt_BronzeA"},
    {GRADE_PVP::SILVER_C, "pvpmain_embicn_silverC", "pvpmain_txt_SilverC"},
    {GRADE_PVP::SILVER_B, "pvpmain_embicn_silverB", "pvpmain_txt_SilverB"},
    {GRADE_PVP::SILVER_A, "pvpmain_embicn_silverA", "pvpmain_txt_SilverA"},
    {GRADE_PVP::GOLD_C, "pvpmain_embicn_goldC", "pvpmain_txt_GoldC"},
    {GRADE_PVP::GOLD_B, "pvpmain_embicn_goldB", "pvpmain_txt_GoldB"},
    {GRADE_PVP::GOLD_A, "pvpmain_embicn_goldA", "pvpmain_txt_GoldA"},
    {GRADE_PVP::PLATINUM_C, "pvpmain_embicn_platinumC", "pvpmain_txt_PlatinumC"},
    {GRADE_PVP::PLATINUM_B, "pvpmain_embicn_platinumB", "pvpmain_txt_PlatinumB"},
    {GRADE_PVP::PLATINUM_A, "pvpmain_embicn_platinumZ", "pvpmain_txt_PlatinumZ"}, // The assets say "Z".
    {GRADE_PVP::LEGEND, "pvpmain_embicn_legend", "pvpmain_txt_Legend"},
};

// That column of the table's row for `code`.
template <class Row, std::size_t size>
std::string_view Look(const Row (&table)[size], int code, std::string_view Row::* column, std::string_view other = {}) {
    // Compares `code` with that field of each row in turn and stops at the first match, so a
    // second row with the same code would never be used. `Look(rarities, 3,
    // &RaritySprites::frame)` stops at the third row and gives "cmnicnfrm_rareR"; with 6 the
    // search reaches the end and gives `other`, which is empty unless the caller names one.
    const Row* row = std::ranges::find(table, code, &Row::code);
    return row == std::end(table) ? other : row->*column;
}

template <class Master> std::string IconOf(const Master& master) {
    // The name is copied into a string, so the result does not depend on how long the master's row
    // lives. A missing master gives the unknown icon, but a row with an empty path gives an empty
    // name.
    return std::string(master ? std::string_view(master->resource_path) : UnknownIconName);
}

} // namespace

std::string_view GetAttrBaseSpriteName(int attribute) {
    return Look(attributes, attribute, &AttributeSprites::base);
}

std::string_view GetAttrPictSpriteName(int attribute) {
    return Look(attributes, attribute, &AttributeSprites::pict);
}

std::string_view GetAttrIconFrameSpriteName(int attribute) {
    return Look(attributes, attribute, &AttributeSprites::frame);
}

std::string_view GetCharacterIconBgSpriteName(int attribute) {
    return Look(attributes, attribute, &AttributeSprites::background);
}

std::string_view GetGuardianIconBgSpriteName(int attribute) {
    return GetCharacterIconBgSpriteName(attribute);
}

std::string_view GetCharacterIconFrameSpriteName(int rarity) {
    return Look(rarities, rarity, &RaritySprites::frame);
}

std::string_view GetRarityIconBgSpriteName(int rarity) {
    return Look(rarities, rarity, &RaritySprites::background);
}

std::string_view GetWeaponSpriteName(int weaponCategory) {
    switch (weaponCategory) {
    case WEAPON_CATEGORY::SWORD: return "cmnicn_wep_sword";
    case WEAPON_CATEGORY::AX: return "cmnicn_wep_ax";
    case WEAPON_CATEGORY::SPEAR: return "cmnicn_wep_spear";
    // The sprite's word differs from the code's here and for the stick, so the names cannot be
    // built from those of the codes.
    case WEAPON_CATEGORY::MARTIAL_ARTS: return "cmnicn_wep_fist";
    case WEAPON_CATEGORY::STICK: return "cmnicn_wep_cane";
    case WEAPON_CATEGORY::BOW: return "cmnicn_wep_bow";
    case WEAPON_CATEGORY::GUN: return "cmnicn_wep_gun";
    default: return {};
    }
}

std::string_view GetSupportActionSpriteName(int supportActionType) {
    // An unknown kind still gets a look with an effect and colours, but its icon is empty, and so
    // is the result here.
    return SupportActionLook::Of(supportActionType).icon;
}

std::string_view GetBuffItemSpriteName(int buffItemType) {
    switch (buffItemType) {
    case BUFF_ITEM_TYPE::ATK_UP: return "cmnicn_atkL";
    case BUFF_ITEM_TYPE::SPD_UP: return "cmnicn_spdL";
    case BUFF_ITEM_TYPE::HP_UP: return "cmnicn_hpL";
    default: return {};
    }
}

std::string_view GetBuffItemPvpEditSpriteName(int buffItemType) {
    switch (buffItemType) {
    case BUFF_ITEM_TYPE::ATK_UP: return "cmnicn_atk";
    case BUFF_ITEM_TYPE::SPD_UP: return "cmnicn_spd";
    case BUFF_ITEM_TYPE::HP_UP: return "cmnicn_hp";
    // Unlike the lookup above, this one gives an unknown type a sprite of its own instead of the
    // empty name.
    default: return "cmnfrm_skill_noicon";
    }
}

std::string_view GetWeaponSkillTypeSpriteName(int skillType) {
    switch (skillType) {
    case SKILL_TYPE::BUFF: return "cmnicn_wep_bf";
    case SKILL_TYPE::DEBUFF: return "cmnicn_wep_dbf";
    case SKILL_TYPE::HEAL: return "cmnicn_wep_heal";
    case SKILL_TYPE::SPECIAL: return "cmnicn_wep_sp";
    case SKILL_TYPE::SELL: return "cmnicn_wep_sale";
    default: return "cmnicn_wep_none";
    }
}

std::string_view GetLimitBreakItemIcon(int itemRarity) {
    switch (itemRarity) {
    case 1: return "cmnicn_lbitem_s";
    case 2: return "cmnicn_lbitem_m";
    case 3: return "cmnicn_lbitem_l";
    default: return UnknownIconName;
    }
}

std::string_view GetPvpGradeIconResourceName(int grade) {
    return Look(grades, grade, &GradeSprites::emblem, UnknownIconName);
}

std::string_view GetPvpGradeNameResourceName(int grade) {
    return Look(grades, grade, &GradeSprites::name, UnknownIconName);
}

std::string GetMedalResourcePath(int medalId) {
    return IconOf(MasterContainer::GetMedalMaster(medalId));
}

std::string GetResourceTypeIconName(int resourceType, int id) {
    constexpr int bonusPower = 1;
    switch (resourceType) {
    case RESOURCE_TYPE::MONEY: return std::string(CoinIconName);
    case RESOURCE_TYPE::CURRENCY: return std::string(QuartzIconName);
    case RESOURCE_TYPE::ITEM: return IconOf(MasterContainer::GetItemMaster(id));
    case RESOURCE_TYPE::MATERIAL: return IconOf(MasterContainer::GetMaterialMaster(id));
    case RESOURCE_TYPE::GOODS: return IconOf(MasterContainer::GetGoodsMaster(id));
    case RESOURCE_TYPE::STAMP: return IconOf(MasterContainer::GetStampMaster(id));
    case RESOURCE_TYPE::MEDAL: return GetMedalResourcePath(id);
    // For a character, a guardian or a weapon the result is "IconSquare128" whatever the `id`. It
    // names an asset inside that one's own archive, so the caller must choose the archive by type
    // and id itself.
    case RESOURCE_TYPE::CHARACTER: return std::string(CharIcon::Square);
    case RESOURCE_TYPE::GUARDIAN: return std::string(GuardianIcon::Square);
    case RESOURCE_TYPE::WEAPON: return std::string(WeaponIcon::Small);
    case RESOURCE_TYPE::COMMENT: return std::string(CommentIconName);
    case RESOURCE_TYPE::MAP_BG: return std::string(MapBgIconName);
    case RESOURCE_TYPE::MAP_VIGNETTE: return std::string(MapVignetteIconName);
    // Only the id 1 has an icon of its own; 2, for example, gives the unknown icon.
    case RESOURCE_TYPE::PVP_BUFF_BONUS: return std::string(id == bonusPower ? PvpBuffBonusPower : UnknownIconName);
    case RESOURCE_TYPE::CHARACTER_VOICE: return std::string(CharacterVoiceName);
    default: return std::string(UnknownIconName);
    }
}

} // namespace orvane::SpriteConstant
