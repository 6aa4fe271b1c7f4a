/*
 * Picks the loading cover's picture from the scene's row and puts it there. `LoadIllust` clears
 * the old one, lets `Choose` decide and awaits the matching helper. Missing data or a banner that
 * fails to load leaves the cover plainer but does not stop the scene from starting.
 */
#include "game/shell/flow/SceneIllustLoader.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/net/HttpClient.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/ConnectConfig.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/shell/flow/SceneFlow.h"

namespace orvane {

namespace {

using IllustType = LayerController::IllustType;

constexpr double bannerTimeout = 5; // Seconds. The scene waits for it.

void ShowTips() {
    if (const auto tip = MasterContainer::GetTipsMasterRandom())
        LayerController::SetLoadingIllustTips(Markup(tip->text));
}

// Without a synopsis for the map that is loading, a tip takes its place.
Task<> ShowSummary() {
    const auto synopsis = MasterContainer::GetSynopsisMaster(MapShareData::GetNowLoading());
    if (!synopsis) co_return ShowTips();

    const LoadedAssets assets = co_await AppAssetManager::Load(synopsis->resource_path);
    LayerController::SetLoadingIllustSummary(assets.Get<Sprite>(synopsis->resource_key), Markup(synopsis->text));
}

// No information or an empty image address leaves the cover without a picture. A failed download
// and an unreadable PNG end in the same warning, because the download's error is passed on as the
// banner's.
Task<> ShowAds() {
    const auto information = MasterContainer::GetLoadingInfo();
    if (!information || information->image_url.empty()) co_return;

    const std::string address = ConnectConfig::AssetAddress(information->image_url);
    auto bytes = co_await HttpClient::Get(address, bannerTimeout);
    const auto banner = bytes ? Sprite::FromPng(std::move(*bytes), address) : std::unexpected(bytes.error());
    if (banner)
        LayerController::SetLoadingIllustAds(*banner);
    else
        Log::Warn("The banner {} is left out: {}", address, banner.error());
}

} // namespace

// QuestMapScene has Summary: coming from RentalUnitSelectScene it keeps it, coming from
// QuestBattleScene it gets None.
IllustType SceneIllustLoader::Choose(std::string_view scene, std::string_view sceneLeftLast) {
    const IllustType picture = SceneFlow::Find(scene).picture;
    // A quest's story is told as it begins, not after each of its battles.
    if (picture == IllustType::Summary && sceneLeftLast != SceneFlow::Scene::RentalUnitSelectScene)
        return IllustType::None;
    return picture;
}

Task<> SceneIllustLoader::LoadIllust(std::string scene, std::string sceneLeftLast) {
    // Cleared before anything is awaited, so the last scene's picture does not stay up during a
    // download.
    LayerController::SetLoadingIllustNone();
    switch (Choose(scene, sceneLeftLast)) {
    case IllustType::None: break;
    case IllustType::Summary: co_await ShowSummary(); break;
    case IllustType::Tips: ShowTips(); break;
    case IllustType::Ads: co_await ShowAds(); break;
    }
}

} // namespace orvane
