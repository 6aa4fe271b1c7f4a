#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/ScrollArea.h"
#include "engine/ui/Text.h"
#include "game/screens/arena/top/ArenaStanding.h"
#include "game/ui/button/CommonTabGroupController.h"
#include "game/ui/list/CellGrid.h"

namespace orvane {

// The legends' ranking, of this period or the last, from the top or around the player. It lies on an instance of
// "Ranking". Only the rows in view exist, and each asks for its own face.
class PvpRankingList : public Component {
public:
    explicit PvpRankingList(Shared<ArenaStanding> standing) : standing(std::move(standing)) {}

    // Turns to the player's part of the running period, also while the list is hidden. False after a refusal.
    Task<bool> FetchFirst();
    // An empty list shows a notice. In the player's part, their own row comes to the middle.
    void SetRankingList(std::vector<api::UserRanking> list);

    void OnCreate() override;

    struct Parts {
        Part<CommonTabGroupController> periodTabs{"PeriodTabs"};
        Part<CommonTabGroupController> kindTabs{"KindTabs"};
        Part<Button> rewards{"RewardsButton"};
        Part<ScrollArea> area{"ScrollArea"};
        Part<CellGrid> grid{"Content"};
        Part<Text> alert{"Alert"};
    };

private:
    // By the order of the tabs.
    enum class Period { Now, Prev };
    enum class Kind { Own, Top };

    Routine Reload();
    Task<bool> Fetch();
    template <class Request> Task<bool> Ask();
    void FillRow(int index, Node& node) const;
    void SetCenterItem(std::ptrdiff_t index);

    Shared<ArenaStanding> standing;
    Parts parts;
    std::vector<api::UserRanking> rows;
    Period period = Period::Now; // Of those rows.
    Kind kind = Kind::Own;
};

} // namespace orvane
