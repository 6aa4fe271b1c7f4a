#include "game/shell/push/LocalPushManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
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
    pending = FromJson<std::vector<Push>>(Files::Read(ScheduleFile()).value_or("")).value_or(std::vector<Push>());
}

void LocalPushManager::SetPush(std::string_view message, std::string_view title, int delaySeconds, int requestCode) {
    std::erase_if(pending, [&](const Push& push) { return push.requestCode == requestCode; });
    pending.push_back({requestCode, Clock::UnixTime() + delaySeconds, std::string(title), std::string(message)});
    Save();
}

void LocalPushManager::CancelPush(int requestCode) {
    if (std::erase_if(pending, [&](const Push& push) { return push.requestCode == requestCode; })) Save();
}

void LocalPushManager::OnUpdate() {
    const auto due = std::ranges::find_if(pending, [](const Push& push) { return push.due <= Clock::UnixTime(); });
    if (due == pending.end()) return;
    Platform::Notify(due->title, due->message);
    CancelPush(due->requestCode);
}

void LocalPushManager::Save() const {
    if (const auto written = Files::Write(ScheduleFile(), ToJson(pending)); !written) Log::Debug("{}", written.error());
}

} // namespace orvane
