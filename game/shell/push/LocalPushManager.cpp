#include "game/shell/push/LocalPushManager.h"

#include "engine/base/Clock.h"
#include "engine/data/FileJob.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Record.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"

namespace orvane {

namespace {

struct TheManager {
    Handle<LocalPushManager> instance =
        World::Current().Overlays().AddChild("NotificationManager").Add<LocalPushManager>();
};

std::filesystem::path ScheduleFile() {
    return Service<Folders>().persistent / "notifications.json";
}

} // namespace

LocalPushManager& LocalPushManager::Instance() {
    return *Service<TheManager>().instance;
}

void LocalPushManager::OnCreate() {
    saved = Files::Read(ScheduleFile()).value_or(saved);
    pending = FromJson<std::vector<Push>>(saved).value_or(std::vector<Push>());
}

void LocalPushManager::SetPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode) {
    CancelPush(requestCode);
    pending.push_back({requestCode, Clock::UnixTime() + delaySeconds, std::string(title), std::string(message)});
}

void LocalPushManager::CancelPush(int requestCode) {
    std::erase_if(pending, [&](const Push& push) { return push.requestCode == requestCode; });
    isChanged = true;
}

void LocalPushManager::OnUpdate() {
    const auto due = std::ranges::find_if(pending, [](const Push& push) { return push.due <= Clock::UnixTime(); });
    if (due != pending.end()) {
        Platform::Notify(due->title, due->message);
        CancelPush(due->requestCode);
    }
    Save();
}

// Once a frame at most and off the main thread, because each refresh of the header sets its notification anew.
void LocalPushManager::Save() {
    if (!std::exchange(isChanged, false)) return;
    if (std::string text = ToJson(pending); text != saved) FileJob::Write(ScheduleFile(), saved = std::move(text));
}

} // namespace orvane
