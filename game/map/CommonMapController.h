#pragma once

#include "game/map/CommonMapStage.h"
#include "game/map/CommonMapUnit.h"
#include "game/media/assets/LoadedAssets.h"

#include <map>
#include <span>

namespace orvane {

class CommonMapBgController;
class CommonMapRoadChipController;
class CommonMapRouteController;
class CommonMapStageController;

// A stage map, as the screens that show one build and ask it: the ground, the stages, the roads between them, and the
// figures. It knows nothing of what the map is for. The template "StageMap" carries it, with its camera.
//
//     map.AddCatalogs(town, vignettes); // and those of figures and templates
//     co_await map.LoadCatalogs();
//     map.CreateBg(town);
//     map.CreateStage(archive, "QuestMapStage", vignettes, stages, routes);
//     map.CreateRoute(routes, chip);
//
// Records count y downwards, so what they put at (x, y) lies at (x, -y). Faulty content is logged and left out.
class CommonMapController : public Component {
public:
    using Routes = std::span<const api::StageRoute>;

    // Its archives, by names of the screen's choice. It holds them until it goes. A name that is known keeps its path.
    void AddCatalog(const std::string& name, std::string path);
    void AddCatalog(const std::string& path) { AddCatalog(path, path); }
    void AddCatalogs(const api::Town& town, std::span<const api::MapVignette> vignettes);
    Task<> LoadCatalogs();
    void RemoveCatalog(const std::string& name) { catalogs.erase(name); }
    // Lets go of all now. Those to keep stay loaded until the next screen has opened, which spares it the loading.
    void Dispose(std::span<const std::string> keep = {});
    // Null when the catalog is not loaded or has none.
    template <class T> std::shared_ptr<const T> GetAsset(const std::string& catalog, std::string_view name) const {
        const auto found = catalogs.find(catalog);
        return found == catalogs.end() ? nullptr : found->second.assets.Get<T>(name);
    }

    // The ground: from the town's own catalog, or from another one.
    void CreateBg(const api::Town& town) { CreateBg(town, town.town_ab_key); }
    void CreateBg(const api::Town& town, const std::string& catalog);
    void ReplaceBg(const api::Town& town, const std::string& catalog);
    Node& Bg() const;

    // The stages. A vignette's catalog and its sprite are both named by its `file_name`.
    void CreateStage(const std::string& catalog, std::string_view templateName,
                     std::span<const api::MapVignette> vignettes, std::span<const Shared<api::Stage>> stages,
                     Routes routes);
    // Greys those on a route that no party may enter.
    void SetDisableStage(Routes routes);
    const CommonMapStage::Stages& Stages() const;
    Handle<CommonMapStage> GetStage(int stageId) const;
    Handle<CommonMapStage> GetStageStart() const;
    Handle<CommonMapStage> GetStageBoss() const;

    // The roads, which are hidden at first.
    void CreateRoute(Routes routes, std::shared_ptr<const Template> chip);
    void ShowAllRoad();

    // Scales and moves the stages and the roads over the ground, which stays.
    void PlaceBoard(float scale, Vec2 offset);

    // After the stages: the player's figures look towards the boss, the enemies the other way. Empty when the catalog
    // is not loaded.
    Handle<CommonMapUnit> MakeUnit(const std::string& catalog, CommonMapUnit::UnitType type);

    // There is one pointer, over a party or over its goal, and one ring, round a stage. An empty handle hides the mark.
    void ShowSelectMark(Handle<CommonMapUnit> unit);
    void ShowMoveTargetMark(Handle<CommonMapStage> stage);
    void ShowStageSelectMark(Handle<CommonMapStage> stage);

    // No caller yet.
    void SetStageVignette(CommonMapStage& stage) const;
    // Shows those with a moveable end and hides the others. While a party stands on the target, those that lead on
    // into the unknown are left for `ShowNextRoadAnim`.
    void SetDisableRoute(Routes routes, int targetStageId);
    // Reveals the roads that lead on from the party on the target, and ends when the first of them is whole.
    Routine ShowNextRoadAnim(std::vector<api::StageRoute> routes, int targetStageId);

    void Read(const Attributes& attributes) override;

private:
    struct Catalog {
        std::string path;
        LoadedAssets assets;
    };
    struct RouteEnds {
        CommonMapStage& start;
        const api::StageRoute& route;
        CommonMapStage& end;
    };

    SpritePtr TileSprite(const api::Town& town, const std::string& catalog, int column, int row) const;
    std::vector<RouteEnds> KnownRoutes(Routes routes) const;
    std::vector<Handle<CommonMapRoadChipController>> RevealRoadsFrom(Routes routes, int targetStageId);

    std::map<std::string, Catalog> catalogs;
    Handle<CommonMapBgController> bgController;
    Handle<CommonMapRouteController> routeController;
    Handle<CommonMapStageController> stageController;
};

} // namespace orvane
