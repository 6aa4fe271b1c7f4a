/*
 * Runs the scene as a chain of four states: empty, loading, fade-in and running. The content
 * belongs to a MigrationTask on the scene's node, which the loading state fills and which is told
 * to end when the scene is left.
 */
#include "game/waiting/migration/MigrationSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "game/waiting/migration/MigrationTask.h"

namespace orvane {

namespace {

const auto migrationSceneElement = ElementType::Behaviour<MigrationSceneController>("MigrationSceneController");

// Loads the archives and builds the view.
class MigrationLoadState final : public SceneProcState {
public:
    explicit MigrationLoadState(MigrationTask& task) : task(task) {}
    void OnStart() override { Start(Load()); }

private:
    Routine Load() {
        // CreateView takes its picture from the loaded assets, so it has to wait for them. The
        // result is set last, so the fade-in follows only when there is a view to show.
        co_await task->LoadResources();
        task->CreateView();
        SetResult("Next");
    }

    Handle<MigrationTask> task;
};

} // namespace

void MigrationSceneController::SceneStart() {
    // Added before the chain is built, since the loading state takes a reference to it.
    rootTask = GetNode().Add<MigrationTask>(*this);

    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({
        &start,
        &machine.Add<MigrationLoadState>(*rootTask),
        &machine.Add<CommonSceneFadeInState>(),
        &machine.Add<CommonSceneRunState>(),
    });
    machine.SetDefaultState(start);
}

void MigrationSceneController::OnLeave() {
    rootTask->EndTask();
}

} // namespace orvane
