/*
 * Brings up the gacha top in a fixed order: fetch the offers, load the archives, build the screen,
 * start the music, uncover. The archive list is read from the offer store, so the fetch has to be
 * finished first. The panel is instantiated and initialized only after loading, and while the
 * screen is still covered.
 */
#include "game/screens/gacha/top/LotterySceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/top/LotteryBaseController.h"

namespace orvane {

static const auto lotterySceneElement = ElementType::Behaviour<LotterySceneController>("LotterySceneController");

Routine LotterySceneController::StartUp() {
    co_await FetchGachas();
    co_await LoadArchives();

    const Part<Node> canvas(GetNode(), "Canvas");
    // Moved behind its siblings on the canvas, so that it cannot cover them.
    Instantiate("UI_BG", *canvas).MoveToBack();
    Instantiate("LotteryBasePanel", *canvas).Add<LotteryBaseController>().Initialize(*this, *canvas);
    Log::Debug("リソースを全て読み終わりました");
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "Lottery");
    co_await UncoverScreen();
}

Task<> LotterySceneController::LoadArchives() {
    std::vector<std::string> paths = MasterGachaContainer::ResourcePathList();
    paths.insert(paths.begin(), {Archives::lotteryDialogs, Archives::lottery});
    // Which figures stand on the banners, only the banners' templates know.
    for (const auto& character : MasterContainer::GetCharacterMaster()) paths.push_back(character->resource_path);
    // The assignment replaces whatever `assets` held, so it must come before Add; the other way
    // round the archives added here would be dropped.
    assets = co_await CharacterDetail::LoadResources();
    assets.Add(co_await AppAssetManager::Load(std::move(paths)));
}

} // namespace orvane
