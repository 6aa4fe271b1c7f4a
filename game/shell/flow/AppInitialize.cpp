/*
 * Starts the services of the app shell in a fixed order, once for each run, then connects two
 * signals: the end of a tutorial script to the tutorial layer, and the server's time to the app's
 * clock. Both the launch and the start of each scene controller call it, and whichever comes first
 * does the work.
 */
#include "game/shell/flow/AppInitialize.h"

#include "engine/base/Services.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/data/settings/DeviceIdentifier.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/text/Localization.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/media/sound/AppSound.h"
#include "game/server/ApiSession.h"
#include "game/server/AppTime.h"
#include "game/server/records/Envelope.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

// Beside the flag, the owner in whose name both connections below are made.
struct StartUp : Owner {
    bool begun = false;
};

} // namespace

void AppInitialize::Initialize() {
    StartUp& startUp = Service<StartUp>();
    // The flag is set before the work, so a call from within one of the steps returns as well.
    if (std::exchange(startUp.begun, true)) return;

    ConnectConfig::Initialize();
    DeviceIdentifier::GetDeviceId();
    Localization::Initialize();
    OperatorSettings::Get().ApplyLegalTexts();
    LayerController::Initialize();
    HttpErrorManager::Initialize();
    SceneFlow::Initialize();
    OptionSetting::Initialize();
    AppSound::Initialize();
    GlobalMemoryData::Reset();
    GlobalMemoryData::TutorialManager()->ScriptStopped.Connect(&startUp, LayerController::HideAllTutorial);
    Service<ApiSession>().UpdateServerTimeCallback.Connect(
        &startUp, [](const api::CommonResponse& header) { AppTime::SetServerTime(header.server_time); });
}

} // namespace orvane
