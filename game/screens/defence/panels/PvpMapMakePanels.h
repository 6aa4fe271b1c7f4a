#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/server/records/MapRecords.h"
#include "game/ui/Button.h"

namespace orvane {

class PvpMapMakeDataController;
class PvpMapMakePictureList;

// The editor's title with the way out, and its footer.
class PvpMapMakeUITopController : public Component {
public:
    Signal<> BackClicked;
    Signal<> SaveClicked;
    Signal<> CreateClicked;
    Signal<> VisualEditClicked;
    Signal<> StageEditClicked;

    explicit PvpMapMakeUITopController(Markup title) : title(std::move(title)) {}

    void Show();
    void Hide() { GetNode().SetActive(false); }
    // Saving is offered, with a notice, exactly while there are unsaved changes.
    void UpdateSaveButton();

    void OnCreate() override;

    struct Parts {
        Part<Text> title{"SceneTextArea/SceneText"};
        Part<Button> back{"SceneTextArea/BackButton"};
        Part<Button> save{"Footer/SaveButton"};
        Part<Button> create{"Footer/CreateButton"};
        Part<Button> visualEdit{"Footer/VisualEditButton"};
        Part<Button> stageEdit{"Footer/StageEditButton"};
        Part<Node> changeNotice{"Footer/ChangeNotice"};
        Part<Node> mapTypeToggle{"MapTypeToggle", Presence::Optional};
    };

private:
    Markup title;
    Parts parts;
};

// The editor's header in every mode but the first: the way back, and a line that says what to do.
class PvpMapMakeUIDescController : public Component {
public:
    Signal<> BackClicked;

    void Show(const Markup& tip);
    // As it was last shown.
    void Show() { parts.header.SetActive(true); }
    void ShowOnlyBack();
    void Hide() { parts.header.SetActive(false); }

    void OnCreate() override;

    struct Parts {
        Part<Node> header{"Header"};
        Part<Node> tips{"Header/Tips"};
        Part<Button> back{"Header/BackButton"};
        Part<Text> text{"Header/ScrollText"};
    };

private:
    Parts parts;
};

// The plate with the map's name, its total power and what is used of its limits. Its button leads to the dialogs for
// name and comment.
class PvpMapMakeUIAnnounceController : public Component {
public:
    // The player has confirmed name and comment, changed or not.
    Signal<> Edited;

    void Show();
    void Hide() { parts.block.SetActive(false); }
    void UpdateUI();

    void OnCreate() override;

    struct Parts {
        Part<Node> block{"MapAnnounce"};
        Part<Text> name{"MapNameText"};
        Part<Text> totalPower{"TotalPowerText"};
        Part<Text> parties{"NumPartyText"};
        Part<Text> bonusPower{"BonusPowerText"};
        Part<Button> edit{"CustomButton"};
    };

private:
    Routine Edit();

    Parts parts;
};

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
