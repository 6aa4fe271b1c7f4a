#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/screens/coop/MultiRoomEntrance.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class MultiRoomSelectController;
class MultiSelectController;
class MultiTopPanelController;

// The entrance to co-op. It connects to the room service, and leads back into an interrupted battle or on to its
// result; otherwise it shows one panel at a time: the top, the quest list, the room list or the waiting room. The
// connection outlives the scene only on the way to the battle.
class MultiTopSceneController : public SceneBaseController {
public:
    // From a list to the top panel, and from there out of the scene.
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void SceneDestroy() override;

    Routine Visit();
    // Each is true when the scene is being left.
    Task<bool> Resume(api::MultiResumeStatus status);
    Task<bool> FetchResult(int multiBattleId);
    Task<bool> LeaveIfOffline();
    Routine WatchConnection();

    void OpenTop(int supportRequestNumber);
    void SetMultiQuestSelectScene(const std::vector<api::MultiBattleList>& quests);
    void SetMultiRoomSelect(int roomId, const std::vector<MultiTopRoomItemData>& rooms);
    void ReturnToList(bool wasHost);
    void ShowOnly(const Component* panel);

    Handle<Node> canvas;
    LoadedAssets assets;
    std::optional<MultiRoomEntrance> entrance;
    Handle<MultiTopPanelController> top;
    Handle<MultiSelectController> questList; // Both lists are made when they are first opened.
    Handle<MultiRoomSelectController> roomList;
};

} // namespace orvane
