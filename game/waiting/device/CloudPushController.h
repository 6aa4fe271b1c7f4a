#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace orvane {

// Registers the device's token directly with the operator's push service. The game does not need it: the token reaches
// the game server with the login.
class CloudPushController : public Component {
public:
    // It lives across scenes.
    static CloudPushController& Create();

    // `done` learns whether the service took the token. Without a service or a token it did not.
    void SettingToken(Callback<bool> done);

private:
    Routine SendTokenToCloud(std::string token, Callback<bool> done);
};

} // namespace orvane
