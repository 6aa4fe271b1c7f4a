#pragma once

#include "game/ui/list/SortedList.h"

namespace orvane {

class CharacterData;

// The player's characters. On the strengthening screen a tap opens the detail. As a slot's picker a tap reports the
// character, a long press opens the detail, and the slot's own member is the first cell, which takes it out.
// Both uses share the saved sort key and order.
class CharacterList : public SortedList<CharacterData> {
public:
    enum class SortType { Rarity, Attribute, Kind, Lv, Atk, Speed, Hp };

    CharacterList();

    // The detail opens below `canvas`.
    void Initialize(Node& canvas);
    // The party counts from 0; `userCharacterId` is 0 for an empty slot.
    void InitializeParty(Node& canvas, int partyIndex, std::int64_t userCharacterId, Callback<std::int64_t> picked);

    SortType GetCharacterSortType() const { return static_cast<SortType>(KeyIndex()); }

private:
    Records Owned() const override;
    std::unique_ptr<FilterOf<CharacterData>> SavedFilter() const override;
    std::optional<Rank> RankOf(const CharacterData& character) const override;
    void Fill(Node& cell, int place) override;
    void OnTap(int place) override;
    void OnHold(int place) override;

    Routine Inspect(int place);
    void OpenDetail(Records characters);

    ListUse use = ListUse::Strengthen;
    Handle<Node> canvas;
    int partyIndex = 0;
    std::int64_t slotMemberId = 0;
    Callback<std::int64_t> picked;
};

} // namespace orvane
