#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "game/screens/arena/result/GradeOutcome.h"
#include "game/screens/quest/result/ResultStage.h"
#include "game/ui/Button.h"

namespace orvane {

class GetValueWindowController;

// Plays an attack's result, step by step: a new character or guardian, a rare chest, the board with its count-ups, a
// new rank, a new grade, and after the OK button the yell. Until that button, a tap anywhere hurries or ends the step.
// The result is written into the player's data as soon as the panel is made.
class PvpResultMainController : public ResultStage {
public:
    static constexpr float gradeUpDownAnimationEndTime = 4; // Seconds.

    explicit PvpResultMainController(Shared<api::PvpResult> result);

    // Ends when the player has closed the result.
    Task<> Play();

    void OnCreate() override;

    struct BoardParts {
        Part<Node> treasures{"TreasureListBoxPosition"};
        Part<Node> values{"GetObjectPanel"};
        Part<Node> grade{"NowParamPanel"};
        Part<Node> points{"GetPointPanel"};
        Part<Button> ok{"OkButtonBase"};
    };

private:
    void FillBoard();
    Task<> CountUp();
    Task<> ShowNewGrade();

    Shared<api::PvpResult> result;
    GradeOutcome outcome;
    Handle<Node> board;
    BoardParts parts;
    Handle<GetValueWindowController> valueWindow;
};

} // namespace orvane
