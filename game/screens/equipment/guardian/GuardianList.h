#pragma once

#include "game/ui/list/SortedList.h"

namespace orvane {

class GuardianData;

// The player's guardians. On the strengthening screen a tap opens the detail. As a party's picker a tap reports the
// guardian, a long press opens the detail, and the party's own guardian is the first card, which takes it out.
class GuardianList : public SortedList<GuardianData> {
public:
    GuardianList();

    // The detail opens below `canvas`.
    void Initialize(Node& canvas);
    // `userGuardianId` is 0 for a party without a guardian.
    void InitializeParty(Node& canvas, std::int64_t userGuardianId, Callback<std::int64_t> picked);

private:
    Records Owned() const override;
    std::unique_ptr<FilterOf<GuardianData>> SavedFilter() const override;
    std::optional<Rank> RankOf(const GuardianData& guardian) const override;
    void Fill(Node& cell, int place) override;
    void OnTap(int place) override;
    void OnHold(int place) override;

    Routine Inspect(int place);
    void OpenDetail(int place);

    ListUse use = ListUse::Strengthen;
    Handle<Node> canvas;
    std::int64_t partyGuardianId = 0;
    Callback<std::int64_t> picked;
};

} // namespace orvane
