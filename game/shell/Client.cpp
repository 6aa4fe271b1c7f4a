#include "game/shell/Client.h"

#include "engine/data/AssetLibrary.h"
#include "engine/scene/World.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/framework/Boot.h"
#include "game/framework/resource/Resource.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/shell/flow/AppInitialize.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

// The scenes, and what the loading cover and an error dialog need before any scene has loaded anything.
bool MountFirstArchives() {
    constexpr std::string_view archives[] = {
        Archives::scenes,
        Archives::figures,
        BuiltinAssets::archivePath,
        PathConstant::BuiltIn::Font::Path,
        PathConstant::BuiltIn::Atlas::Path,
        PathConstant::BuiltIn::Dialog::Path,
    };
    return std::ranges::all_of(archives, [](auto path) { return AssetLibrary::MountPackaged(path) != nullptr; });
}

void OverrideAddresses(const LaunchSettings& settings) {
    ConnectConfig::ServerInfo server = ConnectConfig::GetCurrentServerInfo();
    if (!settings.apiAddress.empty()) {
        server.api = settings.apiAddress;
        server.room = ""; // That of the other server.
    }
    if (!settings.assetAddress.empty()) server.cdn = settings.assetAddress;
    if (!settings.roomAddress.empty()) server.room = settings.roomAddress;
    ConnectConfig::SetCurrentServerInfo(std::move(server));
}

} // namespace

bool Client::Launch(const LaunchSettings& settings) {
    if (!MountFirstArchives()) return false;
    Boot::KickStart();
    if (!World::Current().LoadScene(settings.firstScene)) return false;

    AppInitialize::Initialize();
    CommonHeader::FollowScenes();
    OverrideAddresses(settings);
    LayerController::SceneFadeOut(true); // Every scene begins under the closed cover, the first one too.
    return true;
}

} // namespace orvane
