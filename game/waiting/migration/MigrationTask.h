#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/waiting/migration/MigrationView.h"

namespace orvane {

class SceneBaseController;

// What the hand-over scene shows and does: the two pages, with the player's favourite character beside them.
class MigrationTask final : public Component {
public:
    explicit MigrationTask(SceneBaseController& controller);

    Routine LoadResources();
    void CreateView();
    // Lets the view leave.
    void EndTask();

private:
    void ShowFavoriteCharacter();
    Routine SetPassword();
    void CopyTicket() const;
    void ExitBack();

    Handle<SceneBaseController> controller;
    LoadedAssets assets;
    Handle<MigrationView> view;
    MigrationTicket ticket;
};

} // namespace orvane
