/*
 * Builds the tutorial part of a login from the player's cleared list and, for those who are not
 * pupils, from the master table.
 */
#include "sample/server/Schooling.h"

#include "engine/data/Record.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/MasterTables.h"
#include "sample/server/Player.h"

namespace orvane::sample {

api::Tutorial TutorialOf(const Player& player, const api::MasterPack& master) {
    api::Tutorial record{.end_flag = true, .tutorial_id_list = player.clearedTutorials};
    const auto isCleared = [&](int id) { return std::ranges::count(player.clearedTutorials, id) > 0; };
    if (player.Area<Schooling>().isPupil) {
        // For a pupil the list holds just what was really cleared, and the end depends on one id
        // in it. The starter gifts must have been given before, since `at(0)` throws without a
        // character.
        record.end_flag = isCleared(CommonConstant::TUTORIAL_ID::INITIAL_END);
        // The draw is only a show: it presents the first of the starter gifts.
        record.gacha_character_list = {{player.characters.at(0).character_id}};
        return record;
    }
    // Ids that are already in the list are skipped, so that they do not appear twice.
    for (const api::CacheMasterTutorial& row : master.master_tutorial)
        if (row.tutorial_type == CommonConstant::TUTORIAL_TYPE::UNIT && !isCleared(row.tutorial_id))
            record.tutorial_id_list.push_back(row.tutorial_id);
    return record;
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::Schooling);
