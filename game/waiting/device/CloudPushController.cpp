/*
 * Sends the device's token to the push service named in the operator's settings, as a signed form.
 * `SettingToken` checks that there is something to send and somewhere to send it, then starts a
 * routine that waits for the reply and reports the result through the callback.
 */
#include "game/waiting/device/CloudPushController.h"

#include "engine/base/Log.h"
#include "engine/data/Digest.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/World.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/shell/push/NotificationManager.h"

namespace orvane {

namespace {

HttpCall Registration(const OperatorSettings::CloudPush& service, std::string_view token) {
    const std::string form = fmt::format("access_key={}&region={}&application={}&token={}",
                                         HttpClient::Escape(service.accessKey), HttpClient::Escape(service.region),
                                         HttpClient::Escape(service.applicationId), HttpClient::Escape(token));
    // The signature covers the form exactly as it is sent, so escaping and the order of fields
    // must be settled before signing. The secret key goes into the signature and not into the
    // form.
    return {.url = service.endpoint,
            .method = "POST",
            .body = form + "&signature=" + digest::Signature(service.secretKey, form),
            .contentType = "application/x-www-form-urlencoded",
            .timeout = 30};
}

} // namespace

CloudPushController& CloudPushController::Create() {
    // Each call adds another node with a controller of its own.
    return World::Current().Overlays().AddChild("CloudPushController").Add<CloudPushController>();
}

void CloudPushController::SettingToken(Callback<bool> done) {
    std::string token = NotificationManager::GetDeviceToken();
    // Here `done` runs before this method returns; otherwise it runs once the transfer is over.
    if (token.empty() || OperatorSettings::Get().cloudPush.endpoint.empty()) return done(false);
    Start(SendTokenToCloud(std::move(token), std::move(done)));
}

// Takes its arguments by value, because the routine outlives the call that started it.
Routine CloudPushController::SendTokenToCloud(std::string token, Callback<bool> done) {
    HttpTransfer transfer(Registration(OperatorSettings::Get().cloudPush, token));
    co_await Until([&transfer] { return transfer.IsDone(); });

    const HttpReply reply = transfer.TakeReply();
    // Any status from 200 to 299 counts: 204 / 100 is 2, while 404 / 100 is 4.
    const bool registered = reply.status / 100 == 2;
    Log::Debug("cloud push registration: status {} {}", reply.status, reply.error);
    done(registered);
}

} // namespace orvane
