/*
 * Links the battle's enemies to the room by their position in the list: Describe, Report and
 * Follow all walk it in the same order, so an index means the same enemy in each.
 */
#include "game/screens/coop/battle/enemy/MultiEnemyParty.h"

#include "engine/base/Numbers.h"
#include "game/data/character/CharacterData.h"
#include "game/screens/coop/battle/enemy/MultiEnemyUnit.h"

namespace orvane {

std::vector<RoomFighter::Enemy> MultiEnemyParty::Describe() const {
    std::vector<RoomFighter::Enemy> described;
    for (const MultiEnemyUnit* enemy : enemies) described.push_back({enemy->MaxHp(), enemy->Character().AiPatternId()});
    return described;
}

int MultiEnemyParty::TotalHp() const {
    // Summed in 64 bits, as two enemies of 1500000000 HP would already overflow an int.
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
    if (!fighter.CanReport()) return;
    for (int index = 0; index < std::ssize(enemies); ++index)
        fighter.AddDamage(index, enemies[index]->TakePoolDamage());
}

void MultiEnemyParty::Follow(CoopRoom& room) {
    room.UpdateRoomData();
    const RelayRoomData& data = room.Data();
    for (int index = 0; index < std::ssize(enemies); ++index) {
        enemies[index]->SetMultiHp(data.GetDamageTo(index));
        // Should the room count nobody, the enemy's pattern is still looked up for one member.
        enemies[index]->memberCount = std::max(data.GetJoinMemberNum(), 1);
    }
}

} // namespace orvane
