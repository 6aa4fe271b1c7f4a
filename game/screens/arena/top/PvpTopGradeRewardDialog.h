#pragma once

#include "engine/scene/Component.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/dialog/CommonDialogBase.h"

#include <array>

namespace orvane {

struct ArenaStanding;

// A row of the arena's rewards: for a grade or for a zone of the ranking. A tap on a reward opens its details.
class PvpRewardElement : public Component {
public:
    // Up to which percent of the ranking each zone reaches.
    static constexpr std::array<float, 8> zoneEnds{1, 10, 20, 30, 40, 50, 75, 100};

    static PvpRewardElement& Create(Node& list, const std::vector<api::RewardArray>& rewards);

    // One of these gives it its heading.
    void ShowGrade(int grade, bool isOwn);
    void ShowZone(std::size_t zone);

private:
    void AddCell(Node& cell, const api::RewardArray& reward);
};

// What the arena gives. For the grades it is one list, the highest first. For the ranking it has two pages: where the
// player stands, and the rewards of the ranking's zones.
class PvpTopGradeRewardDialog : public CommonDialogBase {
public:
    static PvpTopGradeRewardDialog& OpenForGrades(const ArenaStanding& standing);
    // `listedRows` is the length of the ranking that the player is looking at.
    static PvpTopGradeRewardDialog& OpenForRanking(const ArenaStanding& standing, int listedRows);

    struct Parts {
        Part<Node> list{"Contents"};
        Part<Node> rows{"Contents/Content"};
        Part<Node> position{"Category"};
        Part<Node> tabs{"Tabs"};
        Part<Button> listTab{"ContentsTab"};
        Part<Button> positionTab{"CategoryTab"};
        Part<Node> gauge{"Gauge"};
        Part<Node> balloon{"Balloon"};
        Part<Node> pointer{"Pointer"};
        Part<Text> share{"Balloon/RateNamText"};
        Part<Text> scoreLabel{"NowText"};
        Part<Text> score{"NowPoint"};
        Part<Text> missingLabel{"NextText"};
        Part<Text> missing{"NextPoint"};
    };

private:
    void Initialize() override;
    void ShowPosition(const ArenaStanding& standing, int listedRows);
    void ShowPage(const Part<Node>& page);

    Parts parts;
};

} // namespace orvane
