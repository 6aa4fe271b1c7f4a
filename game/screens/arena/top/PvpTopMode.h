#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

struct ArenaStanding;

// The challenge points as a row of lamps: `<ChallengePointRow/>`, on a part with a layout. Its first child is one lamp,
// whose own child "On" is the lit face.
class ChallengePointRow : public Component {
public:
    static constexpr int mostLamps = 8; // More do not fit.

    void Show(int points, int maximum);
};

// The main panels of the arena's top: the card with the player's grade and challenge points, and the buttons of their
// mode. A legend has the ranking where everybody else has the grades' rewards.
class PvpTopMode : public Component {
public:
    enum class View { Main, Matching, Ranking };

    explicit PvpTopMode(Shared<ArenaStanding> standing) : standing(std::move(standing)) {}

    // What the player asks of the scene.
    Signal<View> ViewChosen;
    Signal<> DefenceMapChosen;
    Signal<> HistoryChosen;

    // The opponents' list takes the place of the two large buttons, the ranking that of everything.
    void SetVisible(View view);
    // They come back by and by, so before anybody hears that none is left, the server is asked again.
    Task<int> CountChallengePoints();

    void OnCreate() override;

    struct CommonParts {
        Part<Button> defenceMap{"GotoDefenseMap"};
        Part<Button> plus{"PlusButton"};
        Part<ChallengePointRow> challengePoints{"RestIcons"};
        Part<Text> challengeLabel{"RestChallengeNumText"};
        Part<Image> emblem{"RankIcon/IconImage"};
        Part<Image> plate{"RankIcon/RankName"};
        Part<Text> points{"RankPoint"};
        Part<Node> normalInfo{"NormalInfo"};
        Part<Text> pointsLeft{"PointLeft"};
        Part<Node> legendInfo{"LegendInfo"};
        Part<Text> legendRank{"LegendRank"};
    };

private:
    void ShowGrade();
    void ShowChallengePoints();
    void BindModeButtons();
    Routine RecoverChallengePoints();

    Shared<ArenaStanding> standing;
    CommonParts parts;
    Handle<Node> modePanel;
    Part<Button> attack;
};

} // namespace orvane
