/*
 * Runs tutorial scripts in two slots, unit and initial, and advances both on each update. Prepare
 * loads the shared library and a script into a fresh Scenario; a start function stores it in its
 * slot, and Play resumes it until it ends or throws, then empties the slot. Signals from the
 * Tutorial on the same node start a scene's own tutorial or drop both scripts. After a failure the
 * masks and locks are cleared, and the initial script's failure also leads to the home scene.
 */
#include "game/screens/tutorial/TutorialDirector.h"

#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/script/Scenario.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/screens/tutorial/commands/CommandTable.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/MasterTables.h"
#include "game/shell/flow/SceneFlow.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

constexpr std::pair<const char*, const char*> catalogs[] = {
    {"Tutorial", Archives::tutorial},
    {"InitTutorialScript", Archives::initialTutorialScript},
    {"UnitTutorialScript", Archives::unitTutorialScript},
    {"TutorialImage", Archives::tutorialImages},
};

// Functions that all scripts share. Scripts can load nothing themselves.
constexpr std::string_view libraryName = "tutorialLibrary";

} // namespace

Task<> TutorialDirector::LoadResource() {
    for (const auto& [name, path] : catalogs)
        AppAssetManager::RegisterCatalog(name, path, "Tutorial", AppAssetManager::LoadSource::AssetBundle);
    AppAssetManager::LoadAll();
    co_await Until(AppAssetManager::IsLoaded);
    // Called for its side effect: it creates the director, whose OnCreate connects to the signals.
    Instance();
}

TutorialDirector& TutorialDirector::Instance() {
    return GlobalMemoryData::TutorialManager()->GetNode().GetOrAdd<TutorialDirector>();
}

void TutorialDirector::OnCreate() {
    state = GetNode().Get<Tutorial>();
    state->SceneStarted.Connect(this, [this](const std::string& scene) {
        InputLock::UnLock(); // What a script has locked on its way here.
        // The routine takes the name by value, as it can outlast the signal's argument.
        Start(BeginOnceVisible(scene));
    });
    state->ScriptStopped.Connect(this, [this] { DropScripts(); });
}

// Its mask lies above the cover, and would take the buttons from whoever reads there.
Routine TutorialDirector::BeginOnceVisible(std::string scene) {
    while (LayerController::IsIllustRead()) co_await NextFrame();
    // The player may have moved on during the wait; the tutorial of a scene that was left must not
    // start over another one.
    if (World::Current().SceneName() == scene) StartUnitTutorialScript(scene);
}

void TutorialDirector::OnUpdate() {
    // The unit script goes first, so an initial script that waits for its end can see it in the
    // same update.
    Play(unit);
    Play(initial);
}

std::shared_ptr<Scenario> TutorialDirector::Prepare(std::string_view name) {
    const auto script = AppAssetManager::GetAsset<TextAsset>(name);
    if (!script || isPreparing) {
        Log::Error("[TUTORIAL] {}{}", script ? "The library cannot start " : "There is no script ", name);
        return nullptr;
    }
    auto runner = std::make_shared<Scenario>();
    AddTutorialCommands(*runner);
    isPreparing = true;
    try {
        // The library is optional here: without it the script is still loaded, only without the
        // shared functions.
        if (const auto library = AppAssetManager::GetAsset<TextAsset>(libraryName)) {
            runner->Load(library->path, library->text);
            runner->Play();
        }
        // Loaded but not run. The caller first puts the machine into its slot, so that the slot
        // counts as taken during the first stretch.
        runner->Load(script->path, script->text);
    } catch (const kernel::ScriptError&) {
        runner = nullptr; // The machine has logged it, with its line.
    } catch (const std::exception& error) {
        // The place is read before the machine is let go.
        Log::Error("[TUTORIAL] {}: {}", runner->VM().Place(), error.what());
        runner = nullptr;
    }
    // Reached after either handler as well, so a script that fails to load does not block the next
    // one.
    isPreparing = false;
    return runner;
}

void TutorialDirector::StartInitialTutorialScript(std::string_view name) {
    if (initial) return Log::Error("[TUTORIAL] {} cannot start while the initial script runs", name);
    initial = Prepare(name);
    if (!initial) return ClearAfterFailure(true);
    // What an abandoned run has left must not answer this one's waits.
    state->SetTutorialStep(Tutorial::Step::None);
    state->isLockModeChange = false;
    // Set before Play, which clears it again if the script ends within its first stretch. The
    // other way round it would stay true with nothing running.
    state->SetInitialScenarioRunning(true);
    Play(initial);
}

bool TutorialDirector::StartScript(std::string_view name) {
    if (unit) {
        Log::Error("[TUTORIAL] {} cannot start while another script runs", name);
        return false;
    }
    unit = Prepare(name);
    // Set before the first stretch runs, and emptied when the script could not be prepared.
    playSceneName = unit ? World::Current().SceneName() : "";
    if (!unit) return false;
    Play(unit);
    // True means that it was started. It may already have ended, or failed, inside Play.
    return true;
}

// It counts as cleared once it has started. One that cannot start now is tried again at the next visit.
void TutorialDirector::StartUnitTutorialScript(const std::string& sceneName) {
    // While the initial script runs, scenes' own tutorials wait until its steps are all clear.
    if (unit || (initial && !state->IsInitialTutorialAllClear())) return;
    const auto masters = MasterContainer::GetTutorialMasters(CommonConstant::TUTORIAL_TYPE::UNIT, sceneName);
    if (masters.begin() == masters.end()) return;
    const auto master = *masters.begin();
    // The order matters: a cleared tutorial is not started again, and one that does not start
    // returns before anything is recorded.
    if (state->Progress().CheckTutorialClear(master->tutorial_id) || !StartScript(master->script_name)) return;

    state->Progress().SetTutorialClear(master->tutorial_id);
    // The stored record is read, extended and written back, so the ids saved earlier are kept.
    SaveDataTutorialProgress record = AppLocalSettings::GetTutorialProgress();
    record.clearUnitTutorialIds.push_back(master->tutorial_id);
    AppLocalSettings::SaveTutorialProgress(record);
    Log::Debug("[TUTORIAL] {} has started", master->script_name);
}

void TutorialDirector::Play(Runner& runner) {
    // This copy keeps the machine alive when a command in the script causes DropScripts to empty
    // the slots while Play is still inside it.
    const Runner playing = runner;
    if (!playing) return;
    try {
        // False means that the script is only waiting, so it stays in its slot for the next
        // update.
        if (!playing->Play()) return;
    } catch (const kernel::ScriptError&) {
        // The machine has logged it, with its line.
    } catch (const std::exception& error) {
        Log::Error("[TUTORIAL] {}: {}", playing->VM().Place(), error.what());
    }
    // Told by the slot's address, since both slots hold the same type.
    const bool isInitial = &runner == &initial;
    runner = nullptr;
    if (isInitial) state->SetInitialScenarioRunning(false);
    if (playing->HasFailed()) ClearAfterFailure(isInitial);
}

void TutorialDirector::ClearAfterFailure(bool wasInitial) {
    LayerController::HideAllTutorial();
    LayerController::HideWaiting();
    InputLock::UnLock();
    if (wasInitial) GoHomeUntaught();
}

// Nothing else leads out of the initial script's screens. It would fail again at each start, so it counts as cleared.
void TutorialDirector::GoHomeUntaught() {
    state->Progress().SetTutorialClear(CommonConstant::TUTORIAL_ID::INITIAL_END);
    LayerController::SceneFadeOut(true);
    LayerController::HideAllDialog();
    LayerController::HideAllMenu();
    SceneSwitcher::ChangeScene(std::string(SceneFlow::Scene::MyPageScene));
}

void TutorialDirector::DropScripts() {
    // Unlike a failure, this sends nobody home and leaves the tutorial layers alone.
    unit = initial = nullptr;
    InputLock::UnLock();
    state->SetInitialScenarioRunning(false);
}

} // namespace orvane
