/*
 * Starts the framework in a fixed order: sound driver, registered steps, services on one lasting
 * system node, then clock and input settings.
 */
#include "game/framework/Boot.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Node.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/purchase/InAppPurchase.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/sound/CueSoundDriver.h"

#include <vector>

namespace orvane {
namespace {

constexpr int stepsPerSecond = 30;

// A local static is built on first use, so a Step constructed during static initialisation in
// another source file finds the list ready.
std::vector<void (*)()>& Steps() {
    static std::vector<void (*)()> steps;
    return steps;
}

} // namespace

Boot::Step::Step(void (*run)()) {
    Steps().push_back(run);
}

void Boot::KickStart() {
    Node& system = Node::Create("ZinderTollSystem");
    system.KeepAcrossScenes();
    Log::Info("Booting up The Zinder Toll System.....");

    CueSoundDriver::Get(); // It registers itself.
    // Steps run before HttpDaemon::Initialize, so they cannot use its Instance yet.
    for (const auto run : Steps()) run();
    HttpDaemon::Initialize(system);
    ResourceLoader::Initialize(system);
    SceneSwitcher::Initialize(system);
    kernel::InAppPurchase::Create();

    Clock::SetStepsPerSecond(stepsPerSecond);
    Input::SetMultiTouchEnabled(false);
    Log::Info("The Zinder Toll System is ready to use.");
}

} // namespace orvane
