/*
 * Puts the player's stamina switch between the game and the local notifications. A new notice is
 * dropped while the switch is off, but cancelling ignores the switch, so the option dialog can
 * clear a waiting notice right after turning it off.
 */
#include "game/app/push/NotificationManager.h"

#include "engine/base/Log.h"
#include "game/app/push/LocalPushManager.h"
#include "game/app/settings/OperatorSettings.h"
#include "game/app/settings/OptionSetting.h"

namespace orvane {

std::string NotificationManager::GetDeviceToken() {
    return OperatorSettings::Get().pushToken;
}

void NotificationManager::SetLocalPush(std::string_view message, std::string_view title, int delaySeconds,
                                       int requestCode) {
    if (OptionSetting::GetPush().Stamina == SETTING_DISABLE) return Log::Debug("local push setting disable...");
    LocalPushManager::Instance().SetPush(message, title, delaySeconds, requestCode);
}

void NotificationManager::CancelLocalPush(int requestCode) {
    LocalPushManager::Instance().CancelPush(requestCode);
}

} // namespace orvane
