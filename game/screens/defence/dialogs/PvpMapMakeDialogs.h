#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/PvpRecords.h"
#include "game/ui/dialog/ChoiceDialog.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/paging/PagedStrip.h"

namespace orvane {

// Explains one thing that can be put on a defence map.
class PvpMapMakeDetailDialog : public CommonDialogBase {
public:
    enum class DetailType { Bg, Vignette, Attr, Item, Bonus };

    struct Content {
        DetailType type = DetailType::Bg;
        Caption description;
        SpritePtr picture; // Of a ground or a vignette; the buffs have theirs in the template.
    };

    static PvpMapMakeDetailDialog& Create(const Content& content);

private:
    void SetContent(const Content& content);
};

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

// Asks which party is to hold a stage, with a page for each and the map's total power before and after. It gives the
// party's number, or `PvpMapMakeShareData::noParty` to take the stage's party off, and changes nothing itself.
class PvpMapMakeSortieDialog : public ChoiceDialog<int> {
public:
    // With the number of the party that is on the stage now; 0 for none.
    static PvpMapMakeSortieDialog& Create(int currentPartyNo);

    explicit PvpMapMakeSortieDialog(int currentPartyNo) : currentPartyNo(currentPartyNo) {}

    struct Parts {
        Part<Node> card{"PartyContent"};
        Part<PagedStrip> pager{"FlickPanel"};
        Part<Button> place{"YesButton"};
        Part<Button> remove{"NoButton"};
        Part<Text> before{"BeforeTotalPowerText"};
        Part<Text> after{"AfterTotalPowerText"};
    };

private:
    void Initialize() override;
    void MakeCards();
    void UpdateButtonAndTotalPower(int page);

    int currentPartyNo;
    Parts parts;
};

} // namespace orvane
