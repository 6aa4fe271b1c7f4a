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
using Scene = SceneFlow::Scene;

constexpr double bannerTimeout = 5; // Seconds. The scene waits for it.

void ShowTips() {
    if (const auto tip = MasterContainer::GetTipsMasterRandom())
        LayerController::SetLoadingIllustTips(Markup(tip->text));
}

Task<> ShowSummary() {
    const auto synopsis = MasterContainer::GetSynopsisMaster(MapShareData::GetNowLoading());
    if (!synopsis) co_return ShowTips();

    const LoadedAssets assets = co_await AppAssetManager::Load(synopsis->resource_path);
    LayerController::SetLoadingIllustSummary(assets.Get<Sprite>(synopsis->resource_key), Markup(synopsis->text));
}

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

IllustType SceneIllustLoader::Choose(std::string_view scene, std::string_view sceneLeftLast) {
    const auto isOneOf = [scene](std::initializer_list<std::string_view> scenes) {
        return std::ranges::find(scenes, scene) != scenes.end();
    };
    if (scene == Scene::QuestMapScene && sceneLeftLast == Scene::RentalUnitSelectScene) return IllustType::Summary;
    if (isOneOf({Scene::FriendScene, Scene::MultiTopScene, Scene::PlayerInfoScene, Scene::PvpScene, Scene::QuestScene,
                 Scene::ShopScene}))
        return IllustType::Tips;
    if (isOneOf({Scene::LotteryScene, Scene::PartyScene, Scene::StrengthScene})) return IllustType::Ads;
    return IllustType::None;
}

Task<> SceneIllustLoader::LoadIllust(std::string scene, std::string sceneLeftLast) {
    LayerController::SetLoadingIllustNone();
    switch (Choose(scene, sceneLeftLast)) {
    case IllustType::None: break;
    case IllustType::Summary: co_await ShowSummary(); break;
    case IllustType::Tips: ShowTips(); break;
    case IllustType::Ads: co_await ShowAds(); break;
    }
}

} // namespace orvane
