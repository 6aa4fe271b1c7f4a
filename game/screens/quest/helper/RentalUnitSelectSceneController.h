#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/server/requests/MapRequests.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class RentalUnitContent;
class RentalUnitController;

// The choice of the helper, a character that another player lends, which starts the quest. The quest list hands over
// the quest as the scene's parameter, a `MapStartRequest::RequestParam`.
class RentalUnitSelectSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;

    Routine StartUp();
    Task<> LoadArchives(std::vector<api::HelperUserCharacter> helpers);
    void AddRow(RentalUnitController& list, const api::HelperUserCharacter& helper);
    Routine Confirm(api::HelperUserCharacter helper);
    Task<bool> StartMap(std::int64_t helperCharacterId);
    void ShowOwner(RentalUnitContent& row);

    Handle<Node> uiPanel;
    api::MapStartRequest::RequestParam questMapParam;
    LoadedAssets assets;
};

} // namespace orvane
