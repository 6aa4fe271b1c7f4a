#pragma once

#include "engine/base/Handle.h"

#include <string>

namespace orvane {

namespace api {
struct Maintenance;
}
class PlayerInfo;
class Tutorial;

// The login state of the running client.
class GlobalMemoryData {
public:
    // Sent with every request. A fixed placeholder stands for "none yet".
    static const std::string& AccessToken();
    static void SetAccessToken(std::string token);
    static void ResetAccessToken();

    // What the last answer's header announced; at first the client's own versions.
    static const std::string& LatestVersionApp();
    static bool IsMaintenance();
    // The window of the last answer that announced one; absent before.
    static Shared<api::Maintenance> MaintenanceData();

    static bool IsLogin();
    static void SetLogin(bool value);
    // The title was left after a login, so the first load need not log in again.
    static bool IsTitleScenePassed();
    static void SetTitleScenePassed(bool value);

    static PlayerInfo& Player();
    // Empty before the first `Reset`.
    static Handle<Tutorial> TutorialManager();

    // Back to logged out. The token, the request counter, the versions and the player's record stay.
    static void Reset();

    // No caller yet.
    static void SetLatestVersionApp(std::string version);
    static int LatestVersionRes();
    // A new number at every call, from 0.
    static int RequestId();
};

} // namespace orvane
