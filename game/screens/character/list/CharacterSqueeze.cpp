/*
 * Ties each box of the three filter rows to a flag and judges a character by its rarity, attribute
 * and weapon category. The flags come from the local settings when the filter is built, and Save
 * writes them back there. The strengthening list and the other uses keep separate records, so a
 * change in one leaves the other alone.
 */
#include "game/screens/character/list/CharacterSqueeze.h"

#include "game/data/character/CharacterData.h"
#include "game/data/settings/AppLocalSettings.h"

namespace orvane {

namespace {

// These values index `rows`, so they must keep the order in which the constructor pushes the rows.
enum Row { RarityRow, AttributeRow, CategoryRow };

} // namespace

CharacterSqueeze::CharacterSqueeze(ListUse use) : FilterOf("CharacterSqueezePanel", EmptyRow::AdmitsAll), use(use) {
    using enum CommonConstant::ATTRIBUTE;
    auto& f = flags;
    // clang-format off
    rows.push_back({"Reality", 3, f.isRarityAll, {{3, f.isRarity3}, {4, f.isRarity4}, {5, f.isRarity5}}});
    rows.push_back({"Attribute", 1, f.isAttributeAll,
                    {{FIRE, f.isAttribute1}, {WATER, f.isAttribute2}, {WIND, f.isAttribute3}, {LIGHT, f.isAttribute4},
                     {DARK, f.isAttribute5}}});
    rows.push_back({"WeaponType", 1, f.isWeaponTypeAll,
                    {{1, f.isWeaponType1}, {2, f.isWeaponType2}, {3, f.isWeaponType3}, {4, f.isWeaponType4},
                     {5, f.isWeaponType5}, {6, f.isWeaponType6}, {7, f.isWeaponType7}}});
    // clang-format on
    Reset();
    // With no stored record, value_or keeps the flags as Reset left them, so Reset has to run
    // first.
    flags = (use == ListUse::Strengthen ? AppLocalSettings::GetCharacterSqueezeCondition()
                                        : AppLocalSettings::GetCharacterPartySqueezeCondition())
                .value_or(flags);
}

bool CharacterSqueeze::Admits(const CharacterData& character) const {
    return rows[RarityRow].Admits(character.Rarity()) && rows[AttributeRow].Admits(character.Attribute()) &&
           rows[CategoryRow].Admits(character.WeaponCategory());
}

void CharacterSqueeze::Save() const {
    if (use == ListUse::Strengthen)
        AppLocalSettings::SaveCharacterSqueezeCondition(flags);
    else
        AppLocalSettings::SaveCharacterPartySqueezeCondition(flags);
}

} // namespace orvane
