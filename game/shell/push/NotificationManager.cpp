/*
 * Passes local notices on to LocalPushManager and reads the push token from the operator's
 * settings.
 */
#include "game/shell/push/NotificationManager.h"

#include "engine/base/Log.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/shell/push/LocalPushManager.h"

namespace orvane {

std::string NotificationManager::GetDeviceToken() {
    return OperatorSettings::Get().pushToken;
}

void NotificationManager::SetLocalPush(std::string_view message, std::string_view title, int delaySeconds,
                                       int requestCode) {
    // The stamina switch is tested for every request code, and only at this moment; turning it off
    // later does not remove a pending notice.
    if (OptionSetting::GetPush().Stamina == SETTING_DISABLE) return Log::Debug("local push setting disable...");
    LocalPushManager::Instance().SetPush(message, title, delaySeconds, requestCode);
}

void NotificationManager::CancelLocalPush(int requestCode) {
    LocalPushManager::Instance().CancelPush(requestCode);
}

} // namespace orvane
