#pragma once

#include "engine/base/Routine.h"

#include <string>

namespace orvane {

class SceneBaseController;
class SceneProcStateMachine;

// One step in the life of a screen. It ends by reporting an event; the machine then enters the state that follows.
// Leaving it ends its routines and connections, so a state that is entered again hears nothing twice.
class SceneProcState : public Owner {
public:
    // Each entry runs `Initialize`, then `OnStart`; then `OnUpdate` once a frame until it has reported.
    virtual void Initialize(SceneBaseController& controller);
    virtual void OnStart() {}
    virtual void OnUpdate() {}
    virtual void OnFinished() {}

    // The machine moves on at its next step; the last report before that counts.
    virtual void SetResult(std::string event);
    bool IsFinished() const { return finished; }
    const std::string& Result() const { return result; }

    // Its key in the machine's table: the plain name of its class.
    virtual std::string Name() const;
    std::string Describe() const override { return Name(); }

    // From the first entry on.
    template <class Controller = SceneBaseController> Controller& SceneController() const {
        return dynamic_cast<Controller&>(*controller);
    }

private:
    friend SceneProcStateMachine;

    SceneBaseController* controller = nullptr; // It owns the machine that owns this state.
    bool finished = false;
    std::string result = "Next";
};

} // namespace orvane
