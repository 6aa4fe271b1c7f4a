#pragma once

// Every test runs in a world of its own, with seeded random numbers. These functions drive it.

#include "engine/scene/World.h"

#include <filesystem>
#include <functional>

namespace orvane::test {

// Steps without drawing. Each step first waits for the network and the files under way.
void Step(int frames = 1);
void StepSeconds(double seconds);
// False when the condition still does not hold after that much real time on the stepped clock.
[[nodiscard]] bool StepUntil(const std::function<bool()>& condition, double seconds = 20);

// While one lives it is called before each step, once the network has settled, with the seconds that the step takes.
class StepHook {
public:
    explicit StepHook(std::function<void(double seconds)> call);
    ~StepHook();
    StepHook(const StepHook&) = delete;
    StepHook& operator=(const StepHook&) = delete;

    const std::function<void(double)> call;
};

// Makes the world of that name the current one, and begins it if there is none. The first has no name. While the
// current one is stepped, the others keep pace with it.
void UseWorld(const std::string& name);

// Ends the current world and begins a new one, as a restart of the program does. The test's folder stays.
void RestartWorld();
// Ends all worlds and begins the first anew.
void RestartAllWorlds();
// Ends all worlds and removes the test's folder.
void EndWorld();

// Instantiates a template written in the test, in the scene.
Node& Build(std::string_view xml);

// An empty folder that is removed when the test ends.
const std::filesystem::path& TestFolder();

} // namespace orvane::test
