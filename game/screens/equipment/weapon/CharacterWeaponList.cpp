/*
 * Lists the weapons whose category matches one character's, behind a head cell that means no
 * weapon. Initialize stores the callback and clears the selection, then SetCharacter triggers the
 * rebuild that ranks and draws the cells. A tap records the choice by id, redraws and reports it.
 */
#include "game/screens/equipment/weapon/CharacterWeaponList.h"

#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/equipment/weapon/WeaponSimple.h"
#include "game/screens/equipment/weapon/WeaponSqueeze.h"

namespace orvane {

namespace {

// RankOf compares KeyIndex() with these values, so their order must match that of bearerKeys.
enum SortOfBearer { ByRarity, ByAttack, ByDay };
constexpr SortBar::Key bearerKeys[] = {
    {"Rarity", "並び替え/レアリティ"}, {"Atk", "並び替え/ATK"}, {"Getday", "並び替え/入手日"}};

} // namespace

CharacterWeaponList& CharacterWeaponList::Create(Node& parent) {
    return Instantiate("CharacterWeaponListPanel", parent).Add<CharacterWeaponList>();
}

CharacterWeaponList::CharacterWeaponList() : SortedList({.keys = bearerKeys}) {
    SetHasHead(true);
}

void CharacterWeaponList::Initialize(Shared<CharacterData> holder, Callback<Shared<WeaponData>> onPicked,
                                     Callback<> closed) {
    picked = std::move(onPicked);
    // The selection is cleared before SetCharacter rebuilds, because Fill reads it to mark the
    // cells.
    selectedId.reset();
    Part<Button>(GetNode(), "Close")->SetOnClickEvent(this, [closed = std::move(closed)] { closed(); });
    SetCharacter(std::move(holder));
}

void CharacterWeaponList::SetCharacter(Shared<CharacterData> refreshed) {
    // The character must be set before the rebuild, since RankOf and Fill dereference it.
    character = std::move(refreshed);
    Rebuild();
}

// The descending order is the ascending one read backwards, also among equals.
CharacterWeaponList::Records CharacterWeaponList::Owned() const {
    Records weapons = UserContainer::GetWeaponList();
    if (Direction() < 0) std::ranges::reverse(weapons);
    return weapons;
}

std::unique_ptr<FilterOf<WeaponData>> CharacterWeaponList::SavedFilter() const {
    return std::make_unique<WeaponSqueeze>(WeaponSqueeze::SkillRule::AnySkill);
}

// An absent rank keeps a weapon of another category out of the list. The direction turns the order
// by sign: at -1, rarity 5 becomes -5 and comes before rarity 3 at -3. Equal ranks have no
// tie-breaker here, which is why Owned reverses its list as well.
std::optional<CharacterWeaponList::Rank> CharacterWeaponList::RankOf(const WeaponData& weapon) const {
    if (weapon.WeaponCategory() != character->WeaponCategory()) return std::nullopt;
    switch (KeyIndex()) {
    case ByAttack: return Rank{Direction() * weapon.Attack()};
    case ByDay: return Rank{Direction() * weapon.GetTime()};
    default: return Rank{Direction() * weapon.Rarity()};
    }
}

void CharacterWeaponList::Fill(Node& node, int place) {
    auto& cell = node.GetOrAdd<WeaponSimple>();
    if (place == head) {
        cell.ShowRemoveEntry();
    } else {
        const WeaponData& weapon = *Shown()[place];
        cell.Show(weapon);
        cell.MarkNew(weapon.NewFlag() == 1);
        cell.MarkHolder(weapon, character->UserCharacterId());
    }
    // An empty selection equals no id, not even the head's 0, so nothing is marked until the first
    // tap.
    cell.MarkSelected(selectedId == IdAt(place));
}

void CharacterWeaponList::OnTap(int place) {
    // The selection is kept as an id instead of a place, so it stays with its weapon when the list
    // is sorted again.
    selectedId = IdAt(place);
    Redraw();
    picked(place == head ? nullptr : Shown()[place]);
}

// The head is not an index into Shown(), so it has to be tested before the lookup.
std::int64_t CharacterWeaponList::IdAt(int place) const {
    return place == head ? 0 : Shown()[place]->UserWeaponId();
}

} // namespace orvane
