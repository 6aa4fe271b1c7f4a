#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class PvpMapMakeDataController;
class PvpMapMakePictureList;

// The tray from which the player picks the map's ground, or a vignette to paint on its stages. It can step aside to
// show the whole map.
class PvpMapMakeUIVisualController : public Component {
public:
    Signal<> BgEditClicked;
    Signal<> VignetteEditClicked;
    Signal<const api::MapBg&> BgChosen;
    Signal<bool> OnlyMapToggled;

    explicit PvpMapMakeUIVisualController(Handle<PvpMapMakeDataController> data) : data(data) {}

    void ShowVignette();
    void ShowBg();
    void Hide() { GetNode().SetActive(false); }
    const std::optional<api::MapVignette>& GetSelectVignette() const { return currentVignette; }

    void OnCreate() override;

    struct Parts {
        Part<Node> tray{"VisualEdit"};
        Part<Button> viewMap{"ViewButton/ViewMapButton"};
        Part<Button> viewAll{"ViewButton/ViewAllButton"};
        Part<Button> bgEdit{"VisualEdit/BgEditButton"};
        Part<Button> vignetteEdit{"VisualEdit/VignetteEditButton"};
        Part<Node> content{"VisualEdit/Content"};
        Part<Text> owned{"VisualEdit/OwnText"};
        Part<Text> total{"VisualEdit/TotalText"};
    };

private:
    void ShowTray(bool isBg, std::size_t owned, std::size_t total);
    void ShowOnlyMap(bool onlyMap);

    Handle<PvpMapMakeDataController> data;
    Parts parts;
    Handle<PvpMapMakePictureList> list;
    std::optional<api::MapVignette> currentVignette;
};

} // namespace orvane
