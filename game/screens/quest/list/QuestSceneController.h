#pragma once

#include "game/data/quest/QuestListMemory.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/server/records/ProgressRecords.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class QuestContent;
class QuestUIController;

// The screen on which a quest is chosen. A chosen quest is checked against the stamina, and then handed to the choice
// of its helper; a time-limited one has to be bought first.
class QuestSceneController : public SceneBaseController {
public:
    void OnClickTab(QuestType type);
    void CheckStamina(const api::UserQuest& quest);
    void CheckLock(QuestContent& row);

    // Keeps the archives until the scene ends.
    Task<> LoadArchives(std::vector<std::string> paths);

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;

    Routine StartUp();
    Routine ChangeTab(QuestType type);
    Routine CheckQuestStamina(api::UserQuest quest);

    Handle<Node> uiPanel;
    Handle<QuestUIController> ui;
    LoadedAssets assets;
};

} // namespace orvane
