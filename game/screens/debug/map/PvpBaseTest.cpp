/*
 * Fetches the player's map from the server, loads the pictures it needs and hands both over as a
 * `Board`. The steps run in one routine, since the pictures to load are known only from the
 * answer. If the request fails, no board is created.
 */
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/debug/map/CreatePvpBaseSceneController.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"

namespace orvane {

namespace {

// Lays out the player's own defence map, so that the board is not empty when its scene is opened.
class PvpBaseTest : public Component {
    void OnStart() override { Start(LayOwnMap()); }

    Routine LayOwnMap() {
        const auto answer = co_await Send(api::PvpLoadMapRequest{});
        if (!answer) co_return;
        // Refers into `answer`, which the routine keeps until its end, so it stays valid across
        // the load below.
        const api::PvpMap& map = answer->pvp_map;
        std::vector<api::MapVignette> used = map.vignette_list;
        // Keeps only the vignettes that a stage shows, so no others are loaded: of 1, 2 and 3,
        // with stages using 1, 1 and 3, vignettes 1 and 3 remain.
        std::erase_if(used, [&map](const api::MapVignette& vignette) {
            return std::ranges::count(map.stage_list, vignette.vignette_id, &api::Stage::vignette_id) == 0;
        });
        std::vector<std::string> paths;
        for (const api::MapVignette& vignette : used) paths.push_back(Archives::Named(vignette.asset_path));
        const LoadedAssets pictures = co_await AppAssetManager::Load(paths);

        CreatePvpBaseSceneController::Board board{
            .map = {.stage_list = map.stage_list, .stage_route_list = map.stage_route_list},
            .stage = AppAssetManager::GetAsset<Template>("QuestMapStage"),
            .roadChip = AppAssetManager::GetAsset<Template>("RoadChip")};
        for (const api::MapVignette& vignette : used)
            board.vignettes[vignette.vignette_id] = pictures.Get<Sprite>(vignette.file_name);
        CreatePvpBaseSceneController::Create(board);
    }
};

const auto pvpBaseTestElement = ElementType::Behaviour<PvpBaseTest>("PvpBaseTest");

} // namespace

} // namespace orvane
