/*
 * Keeps a table of named archives and builds a stage map out of them, handing the ground, the
 * stages and the roads to three child controllers. Every asset is looked up by catalog name
 * through GetAsset, so catalogs have to be added and loaded before anything is built from them.
 * Stages come before roads and figures, because routes name their ends by stage id and KnownRoutes
 * leaves out a route with an unknown end. The road methods then weigh that list against the state
 * of the stages to hide a road, show it at once or reveal it chip by chip.
 */
#include "game/map/CommonMapController.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/map/CommonMapBgController.h"
#include "game/map/CommonMapRouteController.h"
#include "game/map/CommonMapStageController.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr std::string_view figureModel = "SkeletonModel";
constexpr int mostTiles = 16; // Each way. No ground is that large, and a record that says more must not stall the game.

const auto commonMapElement = ElementType::Behaviour<CommonMapController>("CommonMapController");

// Holds archives across a change of scene.
class CarriedAssets : public Owner {
public:
    // The routine's own copy of `assets` is what keeps them loaded. It goes when the wait ends, so
    // the parameter is needed although nothing reads it.
    Routine HoldWhileCovered([[maybe_unused]] LoadedAssets assets) {
        co_await Until([] { return !LayerController::IsCovered(); });
    }
};

} // namespace

// The methods that build or query the map use these handles without a test, so this has to run
// first.
void CommonMapController::Read(const Attributes& attributes) {
    bgController = attributes.Part<CommonMapBgController>("bg");
    routeController = attributes.Part<CommonMapRouteController>("routes");
    stageController = attributes.Part<CommonMapStageController>("stages");
}

// Archives

void CommonMapController::AddCatalog(const std::string& name, std::string path) {
    // An empty name adds no entry. For a known name, try_emplace also leaves assets that are
    // already loaded in place.
    if (!name.empty()) catalogs.try_emplace(name, std::move(path));
}

void CommonMapController::AddCatalogs(const api::Town& town, std::span<const api::MapVignette> vignettes) {
    AddCatalog(town.town_ab_key, Archives::Named(town.town_ab_key));
    // A vignette without a master record gets no catalog here, and GetAsset then finds no sprite
    // for it in CreateStage.
    for (const api::MapVignette& vignette : vignettes)
        if (const auto master = MasterContainer::GetMapVignetteMaster(vignette.file_name))
            AddCatalog(vignette.file_name, Archives::Named(master->asset_path));
}

Task<> CommonMapController::LoadCatalogs() {
    // Works on a copy, because RemoveCatalog or Dispose may change `catalogs` during the waits.
    const std::map<std::string, Catalog> wanted = catalogs;
    std::vector<std::string> paths;
    for (const auto& [name, catalog] : wanted) paths.push_back(catalog.path);
    // Side by side; then each catalog takes its own hold, which needs no more waiting.
    const LoadedAssets all = co_await AppAssetManager::Load(std::move(paths));
    for (const auto& [name, catalog] : wanted) {
        if (!all.Archive(catalog.path)) continue;
        // With a hold of its own, each entry can be removed later without unloading the others.
        // The joint hold in `all` ends with this routine.
        LoadedAssets own = co_await AppAssetManager::Load(catalog.path);
        // The name may have been removed during the wait. Without the test, the index operator
        // would bring it back as an entry with no path.
        if (catalogs.contains(name)) catalogs[name].assets = std::move(own);
    }
}

void CommonMapController::Dispose(std::span<const std::string> keep) {
    LoadedAssets kept;
    // The exchange empties the table before the loop starts. The old entries live until the loop
    // ends, and with them go the holds that were not added to `kept`.
    for (const auto& [name, catalog] : std::exchange(catalogs, {}))
        if (std::ranges::find(keep, name) != keep.end()) kept.Add(catalog.assets);
    if (kept.IsEmpty()) return;
    auto& carrier = Service<CarriedAssets>();
    // Started on the service and not on this component, so that the hold can outlast the map.
    carrier.Start(carrier.HoldWhileCovered(std::move(kept)));
}

// The ground

void CommonMapController::CreateBg(const api::Town& town, const std::string& catalog) {
    // A size of 40 is cut to 16, and a size of zero or less gives no tiles.
    for (int row = 0; row < std::min(town.size_h, mostTiles); ++row)
        for (int column = 0; column < std::min(town.size_w, mostTiles); ++column)
            bgController->Create(column, row, TileSprite(town, catalog, column, row));
    bgController->SetCollider(town.size_w, town.size_h);
}

// Walks the same cells as CreateBg, so with the same town each tile replaced is one that was
// created. The two loops must keep the same bounds.
void CommonMapController::ReplaceBg(const api::Town& town, const std::string& catalog) {
    for (int row = 0; row < std::min(town.size_h, mostTiles); ++row)
        for (int column = 0; column < std::min(town.size_w, mostTiles); ++column)
            bgController->Replace(column, row, TileSprite(town, catalog, column, row));
}

// A town is a window on a larger set of tiles.
SpritePtr CommonMapController::TileSprite(const api::Town& town, const std::string& catalog, int column,
                                          int row) const {
    // The row comes first in the name: a town at x 11, y 3 takes "map_05_11" for column 0, row 2.
    // The sums are made in 64 bits, so an extreme position cannot overflow an int.
    const std::string name =
        fmt::format("map_{:02}_{:02}", std::int64_t{town.position_y} + row, std::int64_t{town.position_x} + column);
    SpritePtr sprite = GetAsset<Sprite>(catalog, name);
    if (!sprite) Log::Error("The ground {} has no tile {}", catalog, name);
    return sprite;
}

Node& CommonMapController::Bg() const {
    return bgController->GetNode();
}

// The stages

void CommonMapController::CreateStage(const std::string& catalog, std::string_view templateName,
                                      std::span<const api::MapVignette> vignettes,
                                      std::span<const Shared<api::Stage>> stages, Routes routes) {
    const auto stageTemplate = GetAsset<Template>(catalog, templateName);
    if (!stageTemplate) return Log::Error("{} has no template {}", catalog, templateName);
    stageController->Initialize(stageTemplate);
    for (const api::MapVignette& vignette : vignettes)
        stageController->AddVignette(vignette.vignette_id, GetAsset<Sprite>(vignette.file_name, vignette.file_name));
    for (const Shared<api::Stage>& stage : stages) stageController->Create(stage);
    // Links come last, since a route may join any two of the stages created above.
    stageController->SetRouteLink(routes);
}

void CommonMapController::SetStageVignette(CommonMapStage& stage) const {
    stageController->SetStageVignette(stage);
}

// Relies on the neighbour links made by CreateStage. In a chain 1-2-3 where only the start, 1, is
// moveable, 2 keeps its colour as a neighbour and 3 turns grey. A stage on several routes is
// merely coloured again.
void CommonMapController::SetDisableStage(Routes routes) {
    for (const RouteEnds& ends : KnownRoutes(routes))
        for (CommonMapStage* stage : {&ends.start, &ends.end})
            if (!stage->IsBattleStartOrMoveStage()) stage->SetDisableColor();
}

const CommonMapStage::Stages& CommonMapController::Stages() const {
    return stageController->Stages();
}

Handle<CommonMapStage> CommonMapController::GetStage(int stageId) const {
    return stageController->GetStage(stageId);
}

Handle<CommonMapStage> CommonMapController::GetStageStart() const {
    return stageController->GetStageStart();
}

Handle<CommonMapStage> CommonMapController::GetStageBoss() const {
    return stageController->GetStageBoss();
}

// The roads

// The others were logged when the stages were linked.
std::vector<CommonMapController::RouteEnds> CommonMapController::KnownRoutes(Routes routes) const {
    // The entries refer to the stages and into `routes` without copying, so the list must be used
    // up while both still exist.
    std::vector<RouteEnds> known;
    for (const api::StageRoute& route : routes) {
        const Handle<CommonMapStage> start = GetStage(route.start_map_stage_id);
        const Handle<CommonMapStage> end = GetStage(route.end_map_stage_id);
        if (start && end) known.push_back({*start, route, *end});
    }
    return known;
}

void CommonMapController::CreateRoute(Routes routes, std::shared_ptr<const Template> chip) {
    for (const auto& [start, route, end] : KnownRoutes(routes)) routeController->Create(start, route, end, chip);
}

void CommonMapController::ShowAllRoad() {
    routeController->ShowAllRoad();
}

void CommonMapController::SetDisableRoute(Routes routes, int targetStageId) {
    const Handle<CommonMapStage> target = GetStage(targetStageId);
    const bool isPartyOnTarget = target && target->GetPlayer();
    for (const auto& [start, route, end] : KnownRoutes(routes)) {
        // Each bool counts as 0 or 1. None hides the road and two show it; exactly one shows it
        // only when no party stands on the target, and otherwise leaves the road as it is.
        const int moveableEnds = start.IsMoveableStage() + end.IsMoveableStage();
        if (moveableEnds == 0)
            routeController->HideRoad(start, end);
        else if (moveableEnds == 2 || !isPartyOnTarget)
            routeController->ShowRoadNoAnim(start, end);
    }
}

Routine CommonMapController::ShowNextRoadAnim(std::vector<api::StageRoute> routes, int targetStageId) {
    const auto roads = RevealRoadsFrom(routes, targetStageId);
    // Over an empty list the condition below could never come true, and the routine would wait for
    // ever.
    if (roads.empty()) co_return;
    // An empty handle, from a road that was never created or has gone since, counts as finished so
    // that it cannot block the wait.
    co_await Until([&roads] {
        return std::ranges::any_of(roads, [](const auto& road) { return !road || road->IsFinishAnim(); });
    });
    co_await NextFrame();
}

// Gives those that take their time.
std::vector<Handle<CommonMapRoadChipController>> CommonMapController::RevealRoadsFrom(Routes routes,
                                                                                      int targetStageId) {
    const Handle<CommonMapStage> target = GetStage(targetStageId);
    if (!target || !target->GetPlayer()) return {};

    std::vector<Handle<CommonMapRoadChipController>> roads;
    for (const auto& [start, route, end] : KnownRoutes(routes)) {
        // Equal ends mean that both are moveable or neither is; SetDisableRoute has settled those
        // roads already.
        if (start.IsMoveableStage() == end.IsMoveableStage()) continue;
        // The chips run away from the party: forward when it stands at the road's start, backward
        // when it stands at the end. Roads that do not touch the target appear at once and are not
        // waited for.
        if (target == start || target == end)
            roads.push_back(routeController->ShowRoadAnim(start, end, target == start));
        else
            routeController->ShowRoadNoAnim(start, end);
    }
    return roads;
}

void CommonMapController::PlaceBoard(float scale, Vec2 offset) {
    // Both layers take the same values, because roads are laid out from stage positions and would
    // part from their stages otherwise.
    for (Node* layer : {&routeController->GetNode(), &stageController->GetNode()}) {
        layer->SetScale(scale);
        layer->SetLocalPosition(offset);
    }
}

// Figures and marks

Handle<CommonMapUnit> CommonMapController::MakeUnit(const std::string& catalog, CommonMapUnit::UnitType type) {
    const auto model = GetAsset<Template>(catalog, figureModel);
    if (!model) return nullptr;

    using enum CommonMapUnit::DirectionType;
    const Handle<CommonMapStage> start = GetStageStart();
    const Handle<CommonMapStage> boss = GetStageBoss();
    // With the start at x 100, a boss at 400 gives Right and one at 40 gives Left, as does one at
    // 100. If either stage is missing, it is Right.
    const bool isBossToTheRight = !start || !boss || boss->Position().x > start->Position().x;
    // The index operator adds nothing here, as the model was found through the same entry.
    return CommonMapUnit::Create(GetNode(), *model, catalogs[catalog].path, type, isBossToTheRight ? Right : Left);
}

void CommonMapController::ShowSelectMark(Handle<CommonMapUnit> unit) {
    // Takes the pointer off all stages first, so an empty `unit` leaves none on a stage.
    ShowMoveTargetMark(nullptr);
    if (unit) unit->ShowSelectMark();
}

void CommonMapController::ShowMoveTargetMark(Handle<CommonMapStage> stage) {
    // Setting every stage, not just the chosen one, clears the earlier mark without having to
    // remember where it was.
    for (const Handle<CommonMapStage>& each : Stages()) each->SetUnitSelect(each == stage);
}

void CommonMapController::ShowStageSelectMark(Handle<CommonMapStage> stage) {
    for (const Handle<CommonMapStage>& each : Stages()) each->ShowStageSelectMark(each == stage);
}

} // namespace orvane
