#pragma once

#include "engine/ui/Text.h"
#include "game/ui/Button.h"
#include "game/ui/list/SortedList.h"

#include <unordered_set>

namespace orvane {

class WeaponData;

// All the player's weapons. A tap opens the detail; in sell mode it picks the weapon, and a long press opens the
// detail. Only a weapon that is shown, unlocked and in nobody's hand can be among the picks.
class WeaponList : public SortedList<WeaponData> {
public:
    static constexpr int mostPicks = 10;

    WeaponList();

    // For each opening: it starts outside sell mode, and the weapons that are new now keep their mark until the next.
    void Initialize();
    // Clears the new flags, here and on the server.
    static void RemoveNewFlags();

    void OnCreate() override;

    struct Parts {
        Part<Text> owned{"PossessionNumber"};
        Part<Text> limit{"UpperLimit"};
        Part<Button> sellMode{"SellButton"};
        Part<Text> sellModeLabel{"SellText"};
        Part<Node> scrollView{"WeaponScrollView"};
        Part<Node> sellPanel{"SellPanel"};
        Part<Text> pickCount{"SelectSumText"};
        Part<Text> price{"TotalPriceText"};
        Part<Button> cancel{"CancelButton"};
        Part<Button> ok{"OkButton"};
    };

private:
    Records Owned() const override;
    std::unique_ptr<FilterOf<WeaponData>> SavedFilter() const override;
    std::optional<Rank> RankOf(const WeaponData& weapon) const override;
    void OnArranged() override;
    void Fill(Node& cell, int place) override;
    void OnTap(int place) override;
    void OnHold(int place) override;

    void OpenDetail(int place);
    void SetSellMode(bool on);
    int PickNumberOf(const WeaponData& weapon) const;
    void ShowSellPanel();
    Routine Sell();

    Parts parts;
    std::unordered_set<std::int64_t> newIds;
    bool sellMode = false;
    Records picks; // In the order in which they were picked.
};

} // namespace orvane
