/*
 * Gives the client one static door to its login state, which is split between the `ApiSession` and
 * a `Memory` that adds the login flags. The first access builds `Memory`, whose constructor fills
 * the session with starting values. `Reset` clears the login and maintenance state, tells
 * listeners through `Logout` and puts the tutorial in place.
 */
#include "game/data/app/GlobalMemoryData.h"

#include "engine/scene/World.h"
#include "game/data/app/AppInfo.h"
#include "game/data/app/HandOver.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/ApiSession.h"
#include "game/server/CommonConstant.h"

namespace orvane {

namespace {

// What requests and their answers keep up to date lies in the API session; the rest lies here.
struct Memory {
    Memory() {
        session.clientVersion = AppInfo::ClientVersion();
        session.language = AppInfo::Language;
        session.accessToken = CommonConstant::SECURE_LOGIN_ACCESS_TOKEN;
        // Starting from the client's own version keeps `AppInfo::CheckForUpdates` from seeing a
        // newer one before any has been announced.
        session.latestVersionApp = AppInfo::ClientVersion();
        session.latestVersionRes = AppInfo::ResourceVersion;
        // Before the login nobody knows whose account the ids would be booked to.
        session.tutorialIds = [this] {
            // Looked up at each call, since the tutorial may be created after this function is
            // stored.
            const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
            return isLogin && tutorial ? tutorial->TutorialIds() : std::vector<int>();
        };
    }

    ApiSession& session = Service<ApiSession>();
    bool isLogin = false;
    bool isTitleScenePassed = false;
};

ApiSession& Session() {
    // Reaching the session through `Memory` makes sure that its constructor has filled in the
    // token and the versions first.
    return Service<Memory>().session;
}

} // namespace

const std::string& GlobalMemoryData::AccessToken() {
    return Session().accessToken;
}

void GlobalMemoryData::SetAccessToken(std::string token) {
    Session().accessToken = std::move(token);
}

void GlobalMemoryData::ResetAccessToken() {
    Session().accessToken = CommonConstant::SECURE_LOGIN_ACCESS_TOKEN;
}

int GlobalMemoryData::RequestId() {
    return Session().nextRequestId++;
}

const std::string& GlobalMemoryData::LatestVersionApp() {
    return Session().latestVersionApp;
}

void GlobalMemoryData::SetLatestVersionApp(std::string version) {
    Session().latestVersionApp = std::move(version);
}

int GlobalMemoryData::LatestVersionRes() {
    return Session().latestVersionRes;
}

bool GlobalMemoryData::IsMaintenance() {
    return Session().isMaintenance;
}

Shared<api::Maintenance> GlobalMemoryData::MaintenanceData() {
    return Session().maintenanceData;
}

bool GlobalMemoryData::IsLogin() {
    return Service<Memory>().isLogin;
}

void GlobalMemoryData::SetLogin(bool value) {
    Service<Memory>().isLogin = value;
}

bool GlobalMemoryData::IsTitleScenePassed() {
    return Service<Memory>().isTitleScenePassed;
}

void GlobalMemoryData::SetTitleScenePassed(bool value) {
    Service<Memory>().isTitleScenePassed = value;
}

PlayerInfo& GlobalMemoryData::Player() {
    return Service<PlayerInfo>();
}

Handle<Tutorial> GlobalMemoryData::TutorialManager() {
    return Service<Handle<Tutorial>>();
}

void GlobalMemoryData::Reset() {
    Memory& memory = Service<Memory>();
    memory.isLogin = false;
    memory.isTitleScenePassed = false;
    memory.session.isMaintenance = false;
    memory.session.maintenanceData = nullptr;
    // Fired after the flags are cleared, so a listener that asks `IsLogin` gets false. The values
    // kept by `HandOver` start anew here.
    Service<Logout>().Happened.Fire();
    auto& tutorial = Service<Handle<Tutorial>>();
    // The reference writes the new handle back into the service. While that handle is set, a
    // further reset keeps the same tutorial.
    if (!tutorial) tutorial = World::Current().Overlays().AddChild("Tutorial").Add<Tutorial>();
}

} // namespace orvane
