#include "game/data/tutorial/Tutorial.h"

#include "game/data/settings/AppLocalSettings.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {

void Tutorial::SetProgressTutorial(const api::Tutorial& record) {
    std::vector<int> pending = TutorialIds();
    if (record.end_flag) {
        std::ranges::copy(AppLocalSettings::GetTutorialProgress().clearUnitTutorialIds, std::back_inserter(pending));
        AppLocalSettings::ClearTutorialProgress();
    }
    progress.Initialize(record);
    for (const int id : pending) progress.SetTutorialClear(id);

    gachaCharacterIds.clear();
    for (const api::GachaContent& entry : record.gacha_character_list) gachaCharacterIds.push_back(entry.character_id);
}

void Tutorial::ForgetProgress() {
    progress = {};
    AppLocalSettings::ClearTutorialProgress();
}

void Tutorial::SetTutorialStep(Step step, Handle<Node> object) {
    nowStep = step;
    stepUseObj = std::move(object);
}

void Tutorial::StopScript() {
    ScriptStopped.Fire();
}

} // namespace orvane
