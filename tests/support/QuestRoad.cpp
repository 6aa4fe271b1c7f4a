/*
 * Prepares quests on the server's side and walks from the quest list to the start of a quest.
 * MarkCleared belongs in a start's preparation; the others act on the screen, where ChooseQuest
 * must come before SetOutWith.
 */
#include "tests/support/QuestRoad.h"

#include "game/screens/quest/list/QuestContent.h"
#include "game/server/records/MasterTables.h"
#include "sample/server/Rows.h"

namespace orvane::test {

// The order of the ids counts: each must be open already or be opened by those before it. The row
// is looked up anew each time, as opening quests adds rows.
void MarkCleared(sample::Player& player, sample::Possessions owned, std::initializer_list<int> questIds) {
    for (const int id : questIds) {
        sample::OpenQuest& quest = sample::RequireRow(player.quests, &sample::OpenQuest::quest_id, id);
        quest.play_count = quest.clear_count = quest.clear_flag = 1;
        ClearMissions(quest, 1);
        owned.OpenDueQuests();
    }
}

void ClearMissions(sample::OpenQuest& quest, int count) {
    quest.user_quest_mission.clear();
    // Quest 101 with a count of 3 gets the missions 1011, 1012 and 1013; a count of 0 leaves none.
    for (int branch = 1; branch <= count; ++branch)
        quest.user_quest_mission.push_back({.quest_mission_id = quest.quest_id * 10 + branch, .clear_flag = 1});
}

void OpenQuestTab(std::string_view tab) {
    Tap(fmt::format("QuestTab/{}/OffButton", tab));
    RunUntil(PlayerMayAct());
}

std::vector<std::string> QuestNames() {
    std::vector<std::string> names;
    for (const auto& row : World::Current().Root().GetAllBelow<QuestContent>(Search::ActiveOnly))
        names.push_back(row->Master().name);
    return names;
}

void ChooseQuest(std::string_view name) {
    TapLabel(name);
    ArriveAt("RentalUnitSelectScene");
}

void SetOutWith(std::string_view owner) {
    TapLabel(owner);
    TapLabel("クエスト開始");
}

} // namespace orvane::test
