#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

struct ArenaStanding;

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
