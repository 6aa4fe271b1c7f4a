#pragma once

#include "game/ui/list/SortedList.h"

namespace orvane {

class CharacterData;
class WeaponData;

// The weapons that one character could hold, to choose from. The first cell stands for no weapon. It forgets its sort
// key and order with its life, and shares the saved filter with the list of all weapons.
class CharacterWeaponList : public SortedList<WeaponData> {
public:
    // It fills its parent. The archives of `WeaponDetail` must be loaded.
    static CharacterWeaponList& Create(Node& parent);

    CharacterWeaponList();

    // For each opening: nothing is selected. `picked` gets an absent weapon for the first cell.
    void Initialize(Shared<CharacterData> character, Callback<Shared<WeaponData>> picked, Callback<> closed);
    // Both show the weapons as they are stored now, and keep the selection.
    void SetCharacter(Shared<CharacterData> refreshed);
    void ResortWeapons() { Rebuild(); }

private:
    Records Owned() const override;
    std::unique_ptr<FilterOf<WeaponData>> SavedFilter() const override;
    std::optional<Rank> RankOf(const WeaponData& weapon) const override;
    void Fill(Node& cell, int place) override;
    void OnTap(int place) override;

    std::int64_t IdAt(int place) const;

    Shared<CharacterData> character;
    Callback<Shared<WeaponData>> picked;
    std::optional<std::int64_t> selectedId; // 0 for the first cell.
};

} // namespace orvane
