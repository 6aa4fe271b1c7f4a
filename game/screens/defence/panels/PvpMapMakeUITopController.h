#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"

namespace orvane {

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

} // namespace orvane
