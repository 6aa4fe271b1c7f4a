#pragma once

#include "engine/ui/Image.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

// Asks for a base map and gives its id: a page for each number of stages, a button for each board, and a preview.
class PvpMapMakeSelectMapDialog : public ChoiceDialog<int> {
public:
    static PvpMapMakeSelectMapDialog& Create(std::vector<api::PvpMapGroup> groups);

    explicit PvpMapMakeSelectMapDialog(std::vector<api::PvpMapGroup> groups) : groups(std::move(groups)) {}

    struct Parts {
        Part<Node> page{"MapAnimContents"};
        Part<Text> stageCount{"NumVignetteText"};
        Part<Image> preview{"MiniMapImage"};
        Part<Node> button{"ButtonContent"};
        Part<Button> decision{"YesButton"};
        Part<PagedStrip> pager{"FlickPanel"};
    };

private:
    struct MapButton {
        api::PvpMapEntry entry;
        Handle<Node> node;
    };

    void Initialize() override;
    Task<> MakeGroupPage(int page);
    Task<> Select(int mapId);
    Routine FadeThrough(Handle<Node> node, Task<> change);

    std::vector<api::PvpMapGroup> groups;
    Parts parts;
    std::vector<MapButton> buttons;
    int selectedMapId = 0;
    LoadedAssets previewArchive;
};

} // namespace orvane
