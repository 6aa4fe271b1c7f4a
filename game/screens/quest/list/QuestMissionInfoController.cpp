#include "game/screens/quest/list/QuestMissionInfoController.h"

#include "game/data/master/MasterContainer.h"
#include "game/screens/quest/list/QuestContent.h"

namespace orvane {

void QuestMissionInfoController::Show(const QuestContent& row) {
    GetNode().SetActive(true);
    Fill(row);
    Place(row);
}

void QuestMissionInfoController::Hide() {
    GetNode().SetActive(false);
}

// Every slot is written, so that nothing stays of the quest shown before.
void QuestMissionInfoController::Fill(const QuestContent& row) const {
    const std::vector<api::UserQuestMission>& missions = row.Info().user_quest_mission;
    for (int slot = 0; slot < QuestContent::missionSlots; ++slot) {
        const api::UserQuestMission mission = slot < std::ssize(missions) ? missions[slot] : api::UserQuestMission();
        const auto master = MasterContainer::GetQuestMissionMaster(mission.quest_mission_id);
        Part<Node>(GetNode(), fmt::format("MissionClear_{}", slot)).SetActive(mission.clear_flag > 0);
        const Part<Text> name(GetNode(), fmt::format("MissionDesc_{}", slot));
        name->SetText(master ? master->name : "");
        name.SetActive(bool(master));
    }
}

void QuestMissionInfoController::Place(const QuestContent& row) const {
    constexpr float edgeMargin = 128;
    const float limitY = GetNode().Parent()->Size().y / 2 - edgeMargin;
    const float rowY = row.GetNode().WorldPosition().y;
    const float correction = std::clamp(rowY, -limitY, limitY) - rowY;

    const Node& stars = row.MissionIndicator();
    GetNode().SetWorldPosition(stars.WorldPosition() + Vec2{stars.Size().x, correction});
}

} // namespace orvane
