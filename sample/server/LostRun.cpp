/*
 * Checks whether an open run still has the table rows it needs, and closes it with its costs
 * returned if not. CanBeFinished joins the checks of purpose, fighters and stages, and EndLostRun
 * acts on the result. Nothing here is called by name from elsewhere: the `lostRuns` object at the
 * end is the only way in.
 */
#include "sample/server/Amount.h"
#include "sample/server/Shelf.h"
#include "sample/server/arena/Attack.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/quests/QuestBook.h"

namespace orvane::sample {
namespace {

using namespace api;

bool CanBeFought(const Tables& tables, const Map& map, const Stage& stage) {
    // These pass without a look at the tables, so a lost enemy in a stage already cleared does not
    // end the run.
    if (stage.clear_flag || stage.stage_type == CommonConstant::STAGE_TYPE::START) return true;
    return StageBattle::Find(tables, map.map_id, stage.stage_id) &&
           std::ranges::all_of(stage.enemy_party.enemy_list, [&](const BattleEnemy& enemy) {
               return FindRow(tables.master.master_enemy, &CacheMasterEnemy::enemy_id, enemy.enemy_id);
           });
}

bool AreFightersKnown(const MasterPack& master, const Map& map) {
    return std::ranges::all_of(
               map.character_list,
               [&](const UserCharacter& one) { return IsKnown(master, RESOURCE_TYPE::CHARACTER, one.character_id); }) &&
           std::ranges::all_of(map.guardian_list, [&](const UserGuardian& one) {
               return IsKnown(master, RESOURCE_TYPE::GUARDIAN, one.guardian_id);
           });
}

// The quest must be in the tables and also still among the player's own, where the current attempt
// names it by its user_quest_id.
bool IsQuestThere(const Player& player, const MasterPack& master, const OpenMap& run) {
    return FindRow(master.master_quest, &CacheMasterQuest::quest_id, run.questId) &&
           FindRow(player.quests, &OpenQuest::user_quest_id, player.Area<QuestProgress>().attempt.userQuestId);
}

bool CanBeFinished(const Player& player, const Tables& tables, const OpenMap& run) {
    const bool hasPurpose =
        IsAttack(run.map) ? player.Area<OpenAttack>().record.has_value() : IsQuestThere(player, tables.master, run);
    return hasPurpose && AreFightersKnown(tables.master, run.map) &&
           std::ranges::all_of(run.map.stage_list,
                               [&](const Stage& stage) { return CanBeFought(tables, run.map, stage); });
}

// Ends the player's open run, of a quest or of an attack, if the tables have lost something without which it can't be
// finished: the quest itself, a stage's battle, an enemy, a character. It gives nothing, and what it cost comes back.
void EndLostRun(Player& player, const Tables& tables) {
    // A reference into the player, not a copy: the stamina has to be read before CloseRun.
    const std::optional<OpenMap>& run = player.Area<MapRun>().openMap;
    if (!run || CanBeFinished(player, tables, *run)) return;
    AddTo(player.stamina, run->stamina);
    // The exchange removes the record and tells whether there was one, so only an attack gets its
    // challenge point back.
    if (std::exchange(player.Area<OpenAttack>().record, std::nullopt)) GiveChallengePointBack(player);
    CloseRun(player);
}

const Fitting lostRuns(EndLostRun);

} // namespace
} // namespace orvane::sample
