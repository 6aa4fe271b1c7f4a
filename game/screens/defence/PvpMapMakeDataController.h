#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace orvane {

namespace api {
struct MapBg;
struct MapVignette;
} // namespace api

class CommonMapController;
class CommonMapStage;
class Gesture;

// Puts the edited map on the board, and keeps what is seen there in step with the model.
class PvpMapMakeDataController : public Component {
public:
    explicit PvpMapMakeDataController(Handle<CommonMapController> map) : map(map) {}
    CommonMapController& MapController() const { return *map; }

    // All that the map and the editor need from the start.
    Task<> LoadResources();
    void MakeMap(Gesture& gesture, Callback<CommonMapStage&> onClickStage);

    // The pictures to choose from. They are loaded when their list first opens, and stay.
    Task<> LoadVignettes();
    Task<> LoadThumbnails();
    SpritePtr PictureOf(const api::MapVignette& vignette) const;
    SpritePtr PictureOf(const api::MapBg& bg) const;

    // Both change the model and the board.
    Task<> ChangeBg(api::MapBg bg);
    void ChangeVignette(CommonMapStage& stage, const api::MapVignette& vignette);

    // Each redraws from the stage's record.
    void SetStageUnit(CommonMapStage& stage);
    static void SetStageAttr(CommonMapStage& stage);
    static void SetStageBuffs(CommonMapStage& stage);
    void RefreshAllStages();

    void ToggleAllStageBuff(bool isShown);

private:
    void AddCatalog(const api::MapVignette& vignette);
    void AddFigureCatalogs();

    Handle<CommonMapController> map;
};

} // namespace orvane
