/*
 * Chooses the rows for an enemy's turn by pattern and member count, then leaves the draw itself to
 * an EnemyActionAI, kept per action pattern so that its state outlives a change of band.
 */
#include "game/screens/coop/battle/enemy/MultiEnemyActionAI.h"

#include "engine/base/Log.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

int MultiEnemyActionAI::GetActionNumber(int hpPercent, int memberCount) const {
    const auto band = MasterContainer::GetMultiBattleEnemyAiPatternMaster(aiPatternId, memberCount);
    if (!band) {
        Log::ErrorOnce("EnemyActionAI:GetActionNumber() - 参加人数による条件に合う行動がありませんでした。");
        return 1;
    }
    // A temporary will do, since it gets only the number rows and draws no action.
    return EnemyActionAI({}, MasterContainer::GetEnemyActionNumberMasterList(band->enemy_number_pattern_id))
        .GetActionNumber(hpPercent);
}

std::optional<EnemyAction> MultiEnemyActionAI::GetNextAction(int hpPercent, int memberCount) {
    const auto band = MasterContainer::GetMultiBattleEnemyAiPatternMaster(aiPatternId, memberCount);
    const EnemyActionAI::ActionRows rows =
        band ? MasterContainer::GetEnemyAiMasterList(band->enemy_action_pattern_id) : EnemyActionAI::ActionRows();
    if (rows.empty()) {
        Log::ErrorOnce("EnemyActionAI:GetNextAction() - 参加人数による条件に合う行動がありませんでした。");
        return std::nullopt;
    }

    EnemyActionAI& ai =
        byActionPattern.try_emplace(band->enemy_action_pattern_id, rows, EnemyActionAI::NumberRows()).first->second;
    // Before each draw but the first, the set now in use takes over from the one used last, even
    // if that is itself.
    if (last) ai.FollowOn(*last);
    last = &ai;
    return ai.GetNextAction(hpPercent);
}

} // namespace orvane
