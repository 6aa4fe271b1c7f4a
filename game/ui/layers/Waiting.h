#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// The waiting indicator. It blocks touches from the moment it is asked for, but appears only when the wait grows long.
class Waiting : public Component {
public:
    struct Parts {
        Part<Node> shortWait{"ShortWait"};
    };

    // Asking again before it has appeared restarts the delay.
    void Show();
    void Hide();
    bool IsShown() const { return GetNode().IsActive(); }
    bool WasAskedForBy(const Life& owner) const { return asker.get() == &owner; }

    void OnCreate() override;
    void OnUpdate() override;

private:
    Parts parts;
    double askedAt = 0; // Real time.
    std::shared_ptr<const Life> asker;
};

} // namespace orvane
