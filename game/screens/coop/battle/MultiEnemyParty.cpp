/*
 * Keeps a co-op enemy's HP in two places: hits gather in a pool on this client, while the real HP
 * is worked out from the damage totals in the room's table. The party's Report empties the pools
 * into the room's fighter, and its Follow brings HP and member count back to each unit. That
 * member count, together with the HP percentage, decides which actions the unit draws.
 */
#include "game/screens/coop/battle/MultiEnemyParty.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {

int MultiEnemyActionAI::GetActionNumber(int hpPercent, int memberCount) const {
    const auto band = MasterContainer::GetMultiBattleEnemyAiPatternMaster(aiPatternId, memberCount);
    if (!band) {
        Log::ErrorOnce("EnemyActionAI:GetActionNumber() - 参加人数による条件に合う行動がありませんでした。");
        return 1;
    }
    return EnemyActionAI({}, MasterContainer::GetEnemyActionNumberMasterList(band->enemy_number_pattern_id))
        .GetActionNumber(hpPercent);
}

std::optional<EnemyAction> MultiEnemyActionAI::GetNextAction(int hpPercent, int memberCount) {
    const auto band = MasterContainer::GetMultiBattleEnemyAiPatternMaster(aiPatternId, memberCount);
    const EnemyActionAI::ActionRows rows =
        band ? MasterContainer::GetEnemyAiMasterList(band->enemy_action_pattern_id) : EnemyActionAI::ActionRows();
    // Covers a missing band as well as a band without rows, so `band` can be read below.
    if (rows.empty()) {
        Log::ErrorOnce("EnemyActionAI:GetNextAction() - 参加人数による条件に合う行動がありませんでした。");
        return std::nullopt;
    }

    // An entry is made once per action pattern and keeps its state for when the member count
    // returns to that band. Map entries stay in place as others are added, so `last` remains
    // valid.
    EnemyActionAI& ai =
        byActionPattern.try_emplace(band->enemy_action_pattern_id, rows, EnemyActionAI::NumberRows()).first->second;
    if (last) ai.FollowOn(*last);
    last = &ai;
    return ai.GetNextAction(hpPercent);
}

MultiEnemyUnit::MultiEnemyUnit(BattleContainer& battle, CharacterStatus status, MotionSet motions)
    : EnemyUnit(battle, std::move(status), std::move(motions)), ai(Character().AiPatternId()), nowHp(MaxHp()) {}

void MultiEnemyUnit::SetMultiHp(std::int64_t totalDamage) {
    // Worked out in 64 bits and clamped: with 1000 HP, a total of 1300 gives 0 and not -300. The
    // base's `status` gets the same value.
    status.nowHp = nowHp = static_cast<int>(std::clamp<std::int64_t>(MaxHp() - totalDamage, 0, MaxHp()));
}

bool MultiEnemyUnit::HpCal(int damage) {
    pool = ClampToInt(std::int64_t{pool} + damage);
    observation.receivedDamage += damage;
    battle.AddBulletDamage(damage);
    return damage < nowHp;
}

bool MultiEnemyUnit::PredictionExist() const {
    return battle.multiEnemyParty->TotalHp() > pool;
}

std::vector<RoomFighter::Enemy> MultiEnemyParty::Describe() const {
    std::vector<RoomFighter::Enemy> described;
    for (const MultiEnemyUnit* enemy : enemies) described.push_back({enemy->MaxHp(), enemy->Character().AiPatternId()});
    return described;
}

int MultiEnemyParty::TotalHp() const {
    std::int64_t total = 0;
    for (const MultiEnemyUnit* enemy : enemies) total += enemy->NowHp();
    return ClampToInt(total);
}

int MultiEnemyParty::MaxTotalHp() const {
    std::int64_t total = 0;
    for (const MultiEnemyUnit* enemy : enemies) total += enemy->MaxHp();
    return ClampToInt(total);
}

void MultiEnemyParty::Report(RoomFighter& fighter) {
    // The pools must stay full here, since taking them empties them and the damage would be lost.
    if (!fighter.CanReport()) return;
    for (int index = 0; index < std::ssize(enemies); ++index)
        fighter.AddDamage(index, enemies[index]->TakePoolDamage());
}

void MultiEnemyParty::Follow(CoopRoom& room) {
    room.UpdateRoomData();
    const RelayRoomData& data = room.Data();
    for (int index = 0; index < std::ssize(enemies); ++index) {
        enemies[index]->SetMultiHp(data.GetDamageTo(index));
        enemies[index]->memberCount = std::max(data.GetJoinMemberNum(), 1);
    }
}

} // namespace orvane
