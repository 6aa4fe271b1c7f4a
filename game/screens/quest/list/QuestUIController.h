#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "game/data/quest/QuestListMemory.h"

#include <map>

namespace orvane {

class QuestBaseController;
class QuestContent;
class QuestMissionInfoController;
class QuestSceneController;
class QuestTabController;

// The panel of the quest screen: the tab bar, one list behind each tab, and the popup with a quest's missions.
class QuestUIController : public Component {
public:
    explicit QuestUIController(QuestSceneController& scene);

    // Fills the list of the tab that was shown last.
    Task<> CreateQuest();
    // Both end when the list has come in.
    Task<> FirstTweenIn();
    Task<> ChangeQuest(QuestType type);

    void ShowMissions(const QuestContent& row);
    void HideMissions();

    QuestSceneController& SceneController() const;

    // No caller yet.
    void SetTabBadge(QuestType type, int badge);

    void OnCreate() override;

private:
    QuestBaseController& CurrentList() const;
    Task<> PlayOnList(std::string tweenName);

    Handle<QuestSceneController> scene;
    Handle<QuestTabController> tabs;
    std::map<QuestType, Handle<QuestBaseController>> lists;
    Handle<QuestMissionInfoController> missionInfo;
};

} // namespace orvane
