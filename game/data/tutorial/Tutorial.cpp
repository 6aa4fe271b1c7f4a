/*
 * Joins the server's record of cleared tutorials with what was cleared on this device, and holds
 * the step that screens last reported.
 */
#include "game/data/tutorial/Tutorial.h"

#include "engine/data/Record.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {
namespace {

struct ScriptOption {
    std::string scene;
};

} // namespace

void ProgressTutorialManager::Initialize(const api::Tutorial& record) {
    clearedIds.clear();
    for (const int id : record.tutorial_id_list) SetTutorialClear(id);
    initialTutorialAllClear = record.end_flag;
}

bool ProgressTutorialManager::CheckTutorialClear(int id) const {
    return std::ranges::find(clearedIds, id) != clearedIds.end();
}

void ProgressTutorialManager::SetTutorialClear(int id) {
    if (!CheckTutorialClear(id)) clearedIds.push_back(id);
    if (id == CommonConstant::TUTORIAL_ID::INITIAL_END) initialTutorialAllClear = true;
}

std::string ProgressTutorialManager::GetTutorialScriptName(int id) {
    const auto master = MasterContainer::GetTutorialMaster(id);
    return master ? master->script_name : "";
}

std::string ProgressTutorialManager::GetTutorialStartSceneName(int id) {
    const auto master = MasterContainer::GetTutorialMaster(id);
    return master ? FromJson<ScriptOption>(master->script_option_json).value_or(ScriptOption{}).scene : "";
}

void Tutorial::SetProgressTutorial(const api::Tutorial& record) {
    // A copy, because `Initialize` below empties the list that `TutorialIds` refers to.
    std::vector<int> pending = TutorialIds();
    // Ids stored on the device are taken over only once the record says that the initial tutorial
    // has ended; until then they stay stored for a later login.
    if (record.end_flag) {
        std::ranges::copy(AppLocalSettings::GetTutorialProgress().clearUnitTutorialIds, std::back_inserter(pending));
        AppLocalSettings::ClearTutorialProgress();
    }
    progress.Initialize(record);
    // Server ids 1, 2 and pending ids 2, 5 give 1, 2, 5. A pending `INITIAL_END` also raises the
    // flag that the record left false.
    for (const int id : pending) progress.SetTutorialClear(id);

    gachaCharacterIds.clear();
    for (const api::GachaContent& entry : record.gacha_character_list) gachaCharacterIds.push_back(entry.character_id);
}

void Tutorial::ForgetProgress() {
    progress = {};
    // Both sources of pending ids must be emptied, or the next `SetProgressTutorial` could add
    // them to the other account.
    AppLocalSettings::ClearTutorialProgress();
}

void Tutorial::SetTutorialStep(Step step, Handle<Node> object) {
    nowStep = step;
    // Replaced along with the step, so a report without an object drops the earlier one.
    stepUseObj = std::move(object);
}

void Tutorial::StopScript() {
    ScriptStopped.Fire();
}

} // namespace orvane
