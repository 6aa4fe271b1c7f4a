#pragma once

#include "game/data/quest/MapShareData.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class CommonMapCameraController;
class CommonMapController;
class CommonMapStage;
class CommonMapUnit;
class Gesture;
class QuestMapBattleUIController;
class QuestMapDataController;
class QuestMapUIController;

// The map of a quest, or of an attack on another player. The player sends parties out, moves them over cleared ground
// for free, and attacks the stages beyond it, by hand or automatically. Each battle is a scene of its own, after which
// the map is built anew from `MapShareData`.
//
// One thing happens at a time. Whatever the player starts leaves the state `Run`, and ends in `SetRun` or in leaving.
class QuestMapSceneController : public SceneBaseController {
public:
    enum class Proc {
        Init,
        Run,         // Waits for the player, or for the next automatic step.
        OpWait,      // A dialog or the choice of the mode is open.
        MoveWait,    // A party is about to attack.
        FadeOutWait, // Leaves.
    };

    static constexpr double AutoWaitTime = 2; // Seconds in `Run` before an automatic step.

    Proc State() const { return state; }
    bool IsRun() const { return state == Proc::Run; }
    Handle<CommonMapUnit> SelectedUnit() const { return selectUnit; }

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;

private:
    void SceneStart() override;

    // Coming in.
    Routine StartUp();
    void MakeContent();
    void PlaceCamera();
    Task<> MoveBossToStart();
    Task<> StartMap();
    Task<> WelcomeBack();
    bool IsPlayable() const;

    // At rest.
    void SetRun();
    bool Begin(Proc next);
    void GreyButtons();
    bool CanSortie() const;
    void Select(Handle<CommonMapUnit> unit);
    void SetSortieDescText();

    // Parties.
    Routine ProcSortie();
    void OnClickStage(CommonMapStage& stage);
    Routine ProcClickStage(Handle<CommonMapStage> stage);
    Task<bool> ConfirmBattle(Handle<CommonMapStage> stage);
    Task<> StartBattle(Handle<CommonMapStage> stage);

    // Automatic play.
    Routine ProcAutoSelect();
    void SetAutoSelect(MapAutoType mode);
    void TakeAutoStep();

    // The menu, and the end of all parties.
    Routine ProcMenu();
    Task<> ProcExtermination();
    Task<bool> Recover();
    Task<bool> Retire();

    Proc state = Proc::Init;
    double runSince = 0; // Game time.
    Handle<CommonMapUnit> selectUnit;

    Handle<Node> canvas;
    Handle<CommonMapController> map;
    Handle<CommonMapCameraController> camera;
    Handle<Gesture> gesture;
    Handle<QuestMapDataController> data;
    Handle<QuestMapBattleUIController> hud;
    Handle<QuestMapUIController> sortieBar;
};

} // namespace orvane
