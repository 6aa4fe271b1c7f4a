#pragma once

#include "engine/scene/Part.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class PvpMapMakeDataController;
class PvpMapMakePictureList;
class PvpMapMakeUIStageItemController;
class PvpMapMakeUIStageStatusController;

// The panels for editing stages: the button of the automatic fill, and for a zoomed stage its status beside one of
// three sheets: the menu, the buffs or the vignettes.
class PvpMapMakeUIStageController : public Component {
public:
    Signal<> EntrustClicked;
    Signal<> PartyClicked;
    Signal<> ItemClicked;
    Signal<> VignetteClicked;
    // They are in the stage's record already.
    Signal<> BuffsChanged;
    Signal<const api::MapVignette&> VignetteChosen;
    Signal<> DecisionClicked;

    explicit PvpMapMakeUIStageController(Handle<PvpMapMakeDataController> data) : data(data) {}

    void Hide();
    void ShowTop() { parts.entrust.SetActive(true); }
    void ShowMenu() { ShowSheet(*parts.menu); }
    void ShowItem() { ShowSheet(*parts.items); }
    void ShowVignette();

    void SetStageInfo(const Shared<api::Stage>& stage, bool hasUndecidedChoice);

    void OnCreate() override;

    struct Parts {
        Part<Button> entrust{"EntrustButton"};
        Part<Node> menu{"StageEditMenu"};
        Part<Button> party{"StageEditMenu/PartyButton"};
        Part<Text> partyText{"StageEditMenu/PartyButton/PartyDescText"};
        Part<Button> item{"StageEditMenu/ItemButton"};
        Part<Button> vignette{"StageEditMenu/VignetteButton"};
        Part<Node> items{"StageEditItem"};
        Part<Button> itemDecision{"StageEditItem/DecisionButton"};
        Part<Node> vignettes{"StageEditVignette"};
        Part<Node> vignetteList{"StageEditVignette/Content"};
        Part<Button> vignetteDecision{"StageEditVignette/DecisionButton"};
        Part<Node> status{"ItemStatusPanelDetail"};
    };

private:
    void ShowSheet(Node& sheet);

    Handle<PvpMapMakeDataController> data;
    Parts parts;
    Handle<PvpMapMakeUIStageItemController> items;
    Handle<PvpMapMakeUIStageStatusController> status;
    Handle<PvpMapMakePictureList> vignetteList;
};

} // namespace orvane
