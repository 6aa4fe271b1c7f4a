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
#include "game/framework/ui/Movie.h"
#include "game/framework/ui/ResourceHandles.h"
#include "game/framework/ui/UI.h"

namespace orvane {
namespace {

constexpr int stepsPerSecond = 30;

void RegisterDrivers() {
    kernel::Sprite::RegisterDriver(std::make_unique<SpriteEngineDriver>());
    CueSoundDriver::Get(); // It registers itself.
    kernel::Model::RegisterDriver(std::make_unique<ModelEngineDriver>());
    kernel::UI::RegisterDriver(std::make_unique<UIEngine::Driver>());
    kernel::TextString::RegisterDriver(std::make_unique<TextPlaneDriver>());
    kernel::Movie::RegisterDriver(std::make_unique<MovieClipDriver>());
}

} // namespace

void Boot::KickStart() {
    Node& system = Node::Create("ZinderTollSystem");
    system.KeepAcrossScenes();
    Log::Info("Booting up The Zinder Toll System.....");

    RegisterDrivers();
    HttpDaemon::Initialize(system);
    ResourceLoader::Initialize(system);
    SceneSwitcher::Initialize(system);
    kernel::InAppPurchase::Create();

    Clock::SetStepsPerSecond(stepsPerSecond);
    Input::SetMultiTouchEnabled(false);
    Log::Info("The Zinder Toll System is ready to use.");
}

} // namespace orvane
