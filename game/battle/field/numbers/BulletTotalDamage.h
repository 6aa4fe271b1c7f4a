#pragma once

#include "engine/scene/Part.h"

namespace orvane {

// The running total of the damage that is dealt during Bullet Time.
class BulletTotalDamage : public Component {
public:
    struct Parts {
        Part<Node> main{"Main"};
        Part<Node> number{"Number"};
        Part<Node> firstDigit{"Num1"};
    };

    // Slides in, at 0.
    void StartNum();
    void AddNum(int value);
    // Flashes, stays for a second and leaves.
    void NumBreak();
    std::int64_t Total() const { return total; }

    void OnCreate() override;

private:
    void ResetNum();
    void UpdateNum();
    Routine Leave();

    Parts parts;
    std::vector<Handle<Node>> digits; // The ones first.
    Handle<Node> flash;
    RunningRoutine leaving;
    std::int64_t total = 0;
};

} // namespace orvane
