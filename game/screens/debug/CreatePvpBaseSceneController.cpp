/*
 * Lays out a defence map's board and fits it to the screen. `Create` finds the controller in the
 * open scene and has it clear the old board, create the stages, join them with roads and scale the
 * whole. The test component in the same scene feeds it the player's own map: it fetches the map,
 * loads the stage pictures, and passes both on as a `Board`.
 */
#include "game/screens/debug/CreatePvpBaseSceneController.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/map/CommonMapRouteController.h"
#include "game/map/CommonMapStageController.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/PvpRequests.h"

#include <ranges>

namespace orvane {
namespace {

const auto createPvpBaseSceneElement =
    ElementType::Behaviour<CreatePvpBaseSceneController>("CreatePvpBaseSceneController");

constexpr float pictureScale = 0.5f;
constexpr Vec2 room{1100, 540}; // For the stages' middles.

struct BoardParts {
    Part<CommonMapStageController> stages{"Stages"};
    Part<CommonMapRouteController> roads{"Roads"};
};

// Empty when the current scene has no such controller; both static calls rely on this.
Handle<CreatePvpBaseSceneController> Instance() {
    return World::Current().Scene().GetBelow<CreatePvpBaseSceneController>();
}

// Lays out the player's own defence map, so that the board is not empty when its scene is opened.
class PvpBaseTest : public Component {
    void OnStart() override { Start(LayOwnMap()); }

    Routine LayOwnMap() {
        const auto answer = co_await Send(api::PvpLoadMapRequest{});
        if (!answer) co_return;
        const api::PvpMap& map = answer->pvp_map;
        std::vector<api::MapVignette> used = map.vignette_list;
        // Drops the vignettes that no stage of the map refers to, so that their archives are not
        // loaded for nothing.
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
        // Keyed by id, because stages refer to their picture by `vignette_id` and not by its file
        // name.
        for (const api::MapVignette& vignette : used)
            board.vignettes[vignette.vignette_id] = pictures.Get<Sprite>(vignette.file_name);
        CreatePvpBaseSceneController::Create(board);
    }
};

const auto pvpBaseTestElement = ElementType::Behaviour<PvpBaseTest>("PvpBaseTest");

} // namespace

void CreatePvpBaseSceneController::Create(const Board& board) {
    if (const auto instance = Instance()) instance->Lay(board);
}

void CreatePvpBaseSceneController::OnFinish() {
    if (const auto instance = Instance()) instance->Clear();
}

// The order matters: the template and pictures are handed over before the stages are created, and
// the stages must exist before the roads look up their ends.
void CreatePvpBaseSceneController::Lay(const Board& board) {
    Clear();
    const auto [stages, roads] = BindParts<BoardParts>(GetNode());
    stages->Initialize(board.stage);
    for (const auto& [id, picture] : board.vignettes) stages->AddVignette(id, picture);
    for (const api::Stage& record : board.map.stage_list) stages->Create(MakeShared<api::Stage>(record));
    stages->SetRouteLink(board.map.stage_route_list);
    // Shrinks each stage about its own place. The roads are given the same factor below, to match.
    for (const Handle<CommonMapStage>& stage : stages->Stages()) stage->GetNode().SetScale(pictureScale);

    for (const api::StageRoute& route : board.map.stage_route_list) {
        const auto start = stages->GetStage(route.start_map_stage_id);
        const auto end = stages->GetStage(route.end_map_stage_id);
        // A route with an end that is not on the board is left out.
        if (start && end) roads->Create(*start, route, *end, board.roadChip);
    }
    roads->PvpBaseScale(pictureScale);
    roads->ShowAllRoad();
    FitToScreen();
}

void CreatePvpBaseSceneController::Clear() {
    const auto [stages, roads] = BindParts<BoardParts>(GetNode());
    roads->ClearRouteAll();
    stages->ClearStageAll();
    stages.GetNode().DestroyChildren();
}

// Shrinks the board until its stages' middles fit into `room`, and centres it on them.
void CreatePvpBaseSceneController::FitToScreen() {
    const CommonMapStage::Stages& stages = BindParts<BoardParts>(GetNode()).stages->Stages();
    // The least and greatest of an empty range do not exist, so a board without stages keeps its
    // place and scale.
    if (stages.empty()) return;
    // Gives the least and greatest position of the stages on one axis.
    const auto along = [&](float Vec2::* axis) {
        return std::ranges::minmax(stages |
                                   std::views::transform([=](const auto& stage) { return stage->Position().*axis; }));
    };
    const auto [left, right] = along(&Vec2::x);
    const auto [bottom, top] = along(&Vec2::y);
    // The tighter axis decides, and the 1 in the list keeps a small board from being enlarged.
    // Stages from x = -200 to 2000 span 2200, twice the room, so the scale is 0.5 if the height
    // needs no more.
    const float scale = 1 / std::max({1.f, (right - left) / room.x, (top - bottom) / room.y});
    GetNode().SetScale(scale);
    // Moves the scaled middle to the origin. In that example the middle is 900, at 450 after
    // scaling, and the shift is 1800 * -0.25 = -450.
    GetNode().SetLocalPosition(Vec2{left + right, bottom + top} * (-scale / 2));
}

} // namespace orvane
