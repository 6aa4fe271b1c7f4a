/*
 * Keeps the ids of cleared tutorials without duplicates, in the order of clearing, beside a flag
 * for the initial tutorial. Script and scene names are looked up in the master data.
 */
#include "game/data/tutorial/ProgressTutorialManager.h"

#include "engine/data/Record.h"
#include "game/data/master/MasterContainer.h"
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
    // Comes after the loop, so that the record's flag has the last word over what
    // `SetTutorialClear` may have set.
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
    // An option text that cannot be read counts as one without a scene, which gives an empty name.
    return master ? FromJson<ScriptOption>(master->script_option_json).value_or(ScriptOption{}).scene : "";
}

} // namespace orvane
