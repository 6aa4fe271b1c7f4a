/*
 * Keeps a list of pending notices and hands them to Platform::Notify once they are due. SetPush
 * and CancelPush edit the list by request code, and OnUpdate takes entries off it.
 */
#include "game/shell/push/LocalPushManager.h"

#include "engine/base/Clock.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"

namespace orvane {

namespace {

struct TheManager {
    Handle<LocalPushManager> instance =
        World::Current().Overlays().AddChild("NotificationManager").Add<LocalPushManager>();
};

} // namespace

LocalPushManager& LocalPushManager::Instance() {
    return *Service<TheManager>().instance;
}

void LocalPushManager::SetPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode) {
    CancelPush(requestCode);
    // At time 1000 a delay of 60 gives 1060. With a delay of zero or less the notice is due at the
    // next update.
    pending.push_back({requestCode, Clock::UnixTime() + delaySeconds, std::string(title), std::string(message)});
}

void LocalPushManager::CancelPush(int requestCode) {
    std::erase_if(pending, [&](const Push& push) { return push.requestCode == requestCode; });
}

void LocalPushManager::OnUpdate() {
    // Sends at most one notice per update, the first due one in list order; another due one waits
    // for the next update.
    const auto due = std::ranges::find_if(pending, [](const Push& push) { return push.due <= Clock::UnixTime(); });
    if (due == pending.end()) return;
    Platform::Notify(due->title, due->message);
    pending.erase(due);
}

} // namespace orvane
