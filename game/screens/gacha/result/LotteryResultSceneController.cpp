/*
 * Loads what the result page needs and then builds it, in one routine that SceneStart begins. The
 * order matters: the offers come first because the panel's Initialize asks OneMore about them, and
 * the archives come before the templates made from them.
 */
#include "game/screens/gacha/result/LotteryResultSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/detail/CharacterDetail.h"
#include "game/screens/gacha/draw/GachaCalls.h"
#include "game/screens/gacha/result/LotteryResultMainController.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

static const auto lotteryResultSceneElement =
    ElementType::Behaviour<LotteryResultSceneController>("LotteryResultSceneController");

Routine LotteryResultSceneController::StartUp() {
    co_await FetchGachas();
    // Kept in a member, so the assets are held beyond the end of this routine. The detail page's
    // resources join them, as a click on an icon may need them later.
    assets = co_await AppAssetManager::Load({Archives::lotteryDialogs, Archives::lotteryResult});
    assets.Add(co_await CharacterDetail::LoadResources());

    LayerController::SceneFadeIn(/*finished=*/true);
    co_await Until(LayerController::IsSceneFadeInFinish);
    const Part<Node> canvas(GetNode(), "MainCanvas");
    Instantiate("LotteryResultBg", *Part<Node>(GetNode(), "BGCanvas"));
    Instantiate("LotteryResultMainPanel", *canvas).Add<LotteryResultMainController>().Initialize(*this, *canvas);
}

} // namespace orvane
