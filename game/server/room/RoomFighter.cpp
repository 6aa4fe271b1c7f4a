/*
 * Runs one member's side of a battle over the shared table. The order is `Synchronise` until it is
 * true, `Enter` once, then `Update` each frame, with damage added when that returns true and a
 * slot is held. HP is derived on demand from the damage of all slots, and the master also writes
 * it to the table.
 */
#include "game/server/room/RoomFighter.h"

#include "engine/base/Numbers.h"

namespace orvane {

RoomFighter::RoomFighter(CoopRoom& room, std::int64_t userId, std::string name, std::vector<Enemy> enemies)
    : room(room), userId(userId), name(std::move(name)), enemies(std::move(enemies)) {}

bool RoomFighter::Synchronise() {
    if (room.IsMaster() && room.Data().GetStatus() < RoomState::Battle) {
        hasOpened = true;
        // Only queued here; `PublishEnemies` flushes it, so the master's status check below
        // already sees the battle as open.
        room.Data().SetStatus(RoomState::Battle);
        PublishEnemies();
    }
    return room.InRoom() && room.Data().GetStatus() >= RoomState::Battle;
}

void RoomFighter::Enter(std::int64_t now) {
    hasEntered = true;
    if (hasOpened && room.IsMaster()) room.Data().SetStartTime(now);
    // Flushes the start time before the join request, which on the master itself runs inside
    // `Send`.
    room.UpdateRoomData();
    room.Send(rpc::JoinNewMember{userId, name});
    room.Send(rpc::SendLog{BattleLog::EntryText(name), BattleLog::Entry});
}

void RoomFighter::End() {
    hasEnded = true;
    if (room.IsMaster()) PublishEnemies();
}

bool RoomFighter::Update(double time) {
    if (!hasEntered || !room.InRoom()) return false;
    if (room.IsMaster()) PublishEnemies();
    // The first call passes at once, as `lastSync` is empty. After a report at 10.0 the next is
    // not due at 11.0 but just after it. `Enter` has already asked for a slot, so the first pass
    // doesn't ask again.
    if (lastSync && time - *lastSync <= syncTime) return false;

    // The master may have gone before it answered, or this one have come back as another actor.
    if (lastSync && room.MySlot() == 0) room.Send(rpc::JoinNewMember{userId, name});
    lastSync = time;
    return true;
}

void RoomFighter::SetRetriesLeft(int count) {
    room.Data().SetUserRetryCount(room.MySlot(), count);
    room.UpdateRoomData();
}

// For the lobby's list alone.
void RoomFighter::PublishEnemies() {
    // May run each frame, since `Flush` drops values that have not changed.
    for (int enemy = 0; enemy < std::ssize(enemies); ++enemy) {
        room.Data().SetEnemyMaxHp(enemy, enemies[enemy].maxHp);
        room.Data().SetEnemyHp(enemy, EnemyHp(enemy));
    }
    if (hasEnded) room.Data().SetStatus(RoomState::End);
    room.UpdateRoomData();
}

// With 1000 HP and damage of 700 and 450 from two slots, 1000 - 1150 = -150 becomes 0.
int RoomFighter::EnemyHp(int enemy) const {
    return static_cast<int>(std::max<std::int64_t>(enemies[enemy].maxHp - room.Data().GetDamageTo(enemy), 0));
}

std::int64_t RoomFighter::TotalHp() const {
    std::int64_t total = 0;
    for (int enemy = 0; enemy < std::ssize(enemies); ++enemy) total += EnemyHp(enemy);
    return total;
}

std::int64_t RoomFighter::MaxTotalHp() const {
    std::int64_t total = 0;
    for (const Enemy& enemy : enemies) total += enemy.maxHp;
    return total;
}

std::vector<api::MultiClearMember> RoomFighter::ClearMembers() const {
    const RelayRoomData& data = room.Data();
    std::vector<api::MultiClearMember> members;
    for (int slot = 1; slot <= data.GetJoinMemberNum(); ++slot) {
        std::int64_t damage = 0;
        // Added up in 64 bits, because three int totals can exceed an int, and clamped only for
        // the result.
        for (int enemy = 0; enemy < RelayRoomData::EnemyCount; ++enemy) damage += data.GetUserTotalDamage(slot, enemy);
        members.push_back({.user_id = data.GetUserId(slot),
                           .total_damage = ClampToInt(damage),
                           .debuff_count = data.GetUserDebuffCount(slot),
                           .eliminate_buff_count = data.GetUserDeleteBuff(slot),
                           .support_action_count = data.GetUserSupportCount(slot)});
    }
    return members;
}

} // namespace orvane
