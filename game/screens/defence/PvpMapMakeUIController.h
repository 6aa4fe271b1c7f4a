#pragma once

#include "engine/base/Markup.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Part.h"
#include "game/server/records/MapRecords.h"

namespace orvane {

class CommonMapStage;
class PvpMapMakeDataController;
class PvpMapMakeUIAnnounceController;
class PvpMapMakeUIDescController;
class PvpMapMakeUIStageController;
class PvpMapMakeUITopController;
class PvpMapMakeUIVisualController;

// The modes of the defence map editor. It shows the panels of each, zooms on a stage and back, and writes the player's
// choices into the model. The panels report and never call back.
//
//     Top ─┬─ VisualEditVignette ── VisualEditBg
//          └─ StageEditTop ── StageEditMenu ─┬─ StageEditItem
//                                            └─ StageEditVignette
//
// On a zoomed stage a choice counts at once, so that the limits include it; going back without deciding undoes it.
class PvpMapMakeUIController : public Component {
public:
    enum class UI {
        Top,
        VisualEditVignette,
        VisualEditBg,
        StageEditTop,
        StageEditMenu,
        StageEditItem,
        StageEditVignette
    };

    PvpMapMakeUIController(Handle<PvpMapMakeDataController> data, Markup title) : data(data), title(std::move(title)) {}

    UI Mode() const { return mode; }
    bool IsOnStage() const { return mode >= UI::StageEditMenu; }
    PvpMapMakeUITopController& TopPanel() const { return *top; }

    void ShowTop() { Enter(UI::Top); }
    void OnClickStage(CommonMapStage& stage);

    void OnCreate() override;

    struct Parts {
        Part<Node> top{"TopPanel"};
        Part<Node> desc{"MapEditDescPanel"};
        Part<Node> announce{"MapAnnouncePanel"};
        Part<Node> visual{"VisualEditPanel"};
        Part<Node> stage{"StageEditPanel"};
        Part<Node> stageCenter{"StageCenter"};
    };

private:
    // The stage as it was at the last decision.
    struct Backup {
        api::Stage record;
        SpritePtr vignette;
    };

    void ConnectMapPanels();
    void ConnectStagePanel();

    void Enter(UI next);
    Routine LoadAndEnter(UI next);
    void HideAll();
    void OnClickDescBack();
    void ReturnToTop();

    Routine ChangeBg(api::MapBg bg);
    void FillAutomatically();

    Routine ZoomIn(Handle<CommonMapStage> stage);
    Routine ZoomOut();
    Routine ChooseParty();
    bool HasUndecidedChoice() const;
    void Decide();
    void DropUndecided();
    void UpdateStageItemInfo();

    Handle<PvpMapMakeDataController> data;
    Markup title;
    Parts parts;
    Handle<PvpMapMakeUITopController> top;
    Handle<PvpMapMakeUIDescController> desc;
    Handle<PvpMapMakeUIAnnounceController> announce;
    Handle<PvpMapMakeUIVisualController> visual;
    Handle<PvpMapMakeUIStageController> stagePanel;

    UI mode = UI::Top;
    Handle<CommonMapStage> selectStage; // While one is zoomed on.
    Backup backup;
    Vec2 zoomOffset;
};

} // namespace orvane
