#pragma once

#include "engine/scene/World.h"

#include <functional>

namespace orvane::test {

// While it lives, it takes the current world's steps in place of `World::Step`, such as to draw and time them.
class StepTaker {
public:
    explicit StepTaker(std::function<void(World&)> take);
    ~StepTaker();
    StepTaker(const StepTaker&) = delete;
    StepTaker& operator=(const StepTaker&) = delete;
};

} // namespace orvane::test
