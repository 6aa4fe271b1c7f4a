#pragma once

#include "game/framework/scenario/ScenarioCommand.h"

namespace orvane {

// A command that makes its script wait: it is executed once a frame until somebody calls `EndOfCommand`.
class ScenarioContinuousCommand : public ScenarioCommand {
public:
    bool IsFinished() const override { return isFinished; }

private:
    void MarkFinished() override { isFinished = true; }

    bool isFinished = false;
};

} // namespace orvane
