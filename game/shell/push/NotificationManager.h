#pragma once

#include <string>
#include <string_view>

namespace orvane {

// The game's only door to the device's notifications. A failure of the device is logged and otherwise ignored.
class NotificationManager {
public:
    static constexpr int SETTING_ENABLE = 1;
    static constexpr int SETTING_DISABLE = 0;
    // The request code and the text of the notice that the stamina is full again.
    static constexpr int RECOVER_PLAYERS_STAMINA = 200;
    static constexpr std::string_view KEY_PUSHNOTIFICATION_001 = "スタミナが全回復しました";

    // Under which the server can reach this device; empty when it has none.
    static std::string GetDeviceToken();

    // Does nothing while the player has switched the stamina notice off.
    static void SetLocalPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode);
    static void CancelLocalPush(int requestCode);
};

} // namespace orvane
