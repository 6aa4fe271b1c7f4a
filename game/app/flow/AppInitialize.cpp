/*
 * Brings the app's services up in a fixed order, on the first call alone. At the end it connects
 * the session's server time to the app's clock, so that reported times reach AppTime by themselves
 * from then on.
 */
#include "game/app/flow/AppInitialize.h"

#include "engine/base/Services.h"
#include "game/app/AppTime.h"
#include "game/app/flow/GlobalMemoryData.h"
#include "game/app/flow/HttpErrorManager.h"
#include "game/app/flow/SceneFlow.h"
#include "game/app/layers/LayerController.h"
#include "game/app/settings/ConnectConfig.h"
#include "game/app/settings/DeviceIdentifier.h"
#include "game/app/settings/OperatorSettings.h"
#include "game/app/settings/OptionSetting.h"
#include "game/drivers/sound/AppSound.h"
#include "game/server/ApiSession.h"
#include "game/server/records/Envelope.h"
#include "game/text/Localization.h"

namespace orvane {

namespace {

// A service, so that the flag outlasts the call; as an Owner it also stands as the receiver of the
// connection below.
struct StartUp : Owner {
    bool begun = false;
};

} // namespace

void AppInitialize::Initialize() {
    StartUp& startUp = Service<StartUp>();
    // The flag is set before the steps run, so a call made from within one of them returns at once
    // too.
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
    Service<ApiSession>().UpdateServerTimeCallback.Connect(
        &startUp, [](const api::CommonResponse& header) { AppTime::SetServerTime(header.server_time); });
}

} // namespace orvane
