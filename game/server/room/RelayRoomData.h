#pragma once

#include "game/server/room/RoomProtocol.h"

#include <array>

namespace orvane {

enum class RoomState { MeetUp, BattleLoad, Battle, End };

// Who may find and join a room.
struct RoomCondition {
    bool follower = false; // Only those who follow the host and are followed back.
    bool id = false;       // It is found by its id alone.
    bool ranker = false;
    bool operator==(const RoomCondition&) const = default;
};

// The table that all clients of a co-op room share. Each fights its own copy of the enemies, and only here do they
// meet. `Set` and `Add` queue a write; `Get` does not see it before `CoopRoom::UpdateRoomData`.
//
// Slots count from 1 to 8, enemies from 0 to 2. Anything else, such as the slot 0 of a client that has none, reads as 0
// and takes no write. The service takes a slot's values from the actor who holds the slot or from the master, and all
// others from the master alone. Whatever peers write, a value has its key's type and lies in its range.
class RelayRoomData {
public:
    static constexpr int SlotCount = 8;
    static constexpr int EnemyCount = 3;
    static constexpr int MaxRetryNum = 2;

    // Every key with its initial value.
    RelayRoomData();
    explicit RelayRoomData(const relay::Properties& properties);
    static relay::CreateRoom NewRoom(int roomId, std::int64_t ownerUserId, std::int64_t now);

    // The room. Times are seconds of the server's clock.
    int GetMultiBattleId() const { return Int(BattleId); }
    void SetMultiBattleId(int id) { Set(BattleId, id); }
    std::int64_t GetMultiBattleResultId() const { return Long(ResultId); }
    void SetMultiResultId(std::int64_t id) { Set(ResultId, id); }
    int GetRoomId() const { return Int(RoomId); }
    std::int64_t GetHostId() const { return Long(HostId); }
    int GetViewId() const { return Int(ViewId); }
    void SetViewId(int id) { Set(ViewId, id); }
    RoomState GetStatus() const { return RoomState(Int(Status)); }
    // `End` also closes the room to newcomers.
    void SetStatus(RoomState state) { Set(Status, int(state)); }
    RoomCondition GetRoomCondition() const;
    void SetRoomCondition(RoomCondition condition);
    int GetLimitTime() const { return Int(LimitTime); }
    void SetLimitTime(int seconds) { Set(LimitTime, seconds); }
    std::int64_t GetStartTime() const { return Long(StartTime); }
    void SetStartTime(std::int64_t time) { Set(StartTime, time); }
    int GetJoinMemberNum() const { return Int(MemberNum); }
    void SetJoinMemberNum(int count) { Set(MemberNum, count); }

    // Yells received, by `MULTI_YELL_TYPE`; the flag has the bit 1 << type for each that was asked for.
    int GetYell(int type) const { return Int(YellKey(type)); }
    void SetYell(int type, int count) { Set(YellKey(type), count); }
    int GetYellTotal() const;
    int GetYellFlag() const { return Int(YellFlag); }
    void SetYellFlag(int bits) { Set(YellFlag, bits); }
    int GetRetryCount() const { return Int(RetryCount); }
    void SetRetryCount(int count) { Set(RetryCount, count); }

    // The enemies.
    int GetEnemyHp(int enemy) const { return Int(EnemyKey(EnemyHp, enemy)); }
    void SetEnemyHp(int enemy, int hp) { Set(EnemyKey(EnemyHp, enemy), hp); }
    int GetEnemyMaxHp(int enemy) const { return Int(EnemyKey(EnemyMaxHp, enemy)); }
    void SetEnemyMaxHp(int enemy, int hp) { Set(EnemyKey(EnemyMaxHp, enemy), hp); }
    // Of all slots together.
    std::int64_t GetDamageTo(int enemy) const;

    // The slot that an actor holds; 0 when it has none.
    int GetTyingId(int actor) const;
    // The master's answer to "JoinNewMember": a returning user gets the old slot, another the first free one, and is
    // counted. Flush before the next one.
    enum class Seating { New, Returned, Full };
    Seating SeatMember(std::int64_t userId, std::string name, int actor);

    // A slot's member, who stays in it after leaving. The id of a slot that nobody has had is -1.
    std::int64_t GetUserId(int slot) const { return Long(SlotKey(slot, UserId)); }
    std::string GetUserName(int slot) const;
    int GetUserTotalDamage(int slot, int enemy) const { return Int(DamageKey(slot, enemy)); }
    void AddUserTotalDamage(int slot, std::int64_t damage, int enemy);
    // Retries that are left.
    int GetUserRetryCount(int slot) const { return Int(SlotKey(slot, RetriesLeft)); }
    void SetUserRetryCount(int slot, int count) { Set(SlotKey(slot, RetriesLeft), count); }
    // One more for every slot.
    void AddRetryNum();
    // In percent.
    int GetUserPartyHp(int slot) const { return Int(SlotKey(slot, PartyHp)); }
    void SetUserPartyHp(int slot, int percent) { Set(SlotKey(slot, PartyHp), percent); }
    // Nothing writes these so far.
    int GetUserDebuffCount(int slot) const { return Int(SlotKey(slot, DebuffCount)); }
    int GetUserDeleteBuff(int slot) const { return Int(SlotKey(slot, DeleteBuff)); }
    int GetUserSupportCount(int slot) const { return Int(SlotKey(slot, SupportCount)); }
    int GetUserStatus(int slot) const { return Int(SlotKey(slot, UserStatus)); }

private:
    friend class CoopRoom;
    struct Schema;

    // Places in the table: the room's keys, then those of each slot.
    enum RoomKey {
        BattleId,
        RoomId,
        ViewId,
        Status,
        Conditions,
        LimitTime,
        StartTime,
        Yells,
        YellFlag = Yells + 4,
        HostId,
        RetryCount,
        MemberNum,
        EnemyMaxHp,
        EnemyHp = EnemyMaxHp + EnemyCount,
        ResultId = EnemyHp + EnemyCount,
        RoomKeys
    };
    enum MemberKey {
        Tying,
        UserId,
        UserName,
        Damage,
        RetriesLeft = Damage + EnemyCount,
        DebuffCount,
        DeleteBuff,
        SupportCount,
        UserStatus,
        PartyHp,
        PartyNo,
        MemberKeys
    };
    static constexpr int none = -1;
    static constexpr int keyCount = RoomKeys + SlotCount * MemberKeys;

    static int YellKey(int type) { return type >= 1 && type <= 4 ? Yells + type - 1 : none; }
    static int EnemyKey(int first, int enemy) {
        return first != none && enemy >= 0 && enemy < EnemyCount ? first + enemy : none;
    }
    static int SlotKey(int slot, int key) {
        return slot >= 1 && slot <= SlotCount ? RoomKeys + (slot - 1) * MemberKeys + key : none;
    }
    static int DamageKey(int slot, int enemy) { return EnemyKey(SlotKey(slot, Damage), enemy); }

    int Int(int key) const { return key == none ? 0 : std::get<std::int32_t>(values[key]); }
    std::int64_t Long(int key) const { return key == none ? 0 : std::get<std::int64_t>(values[key]); }
    int LatestInt(int key) const;
    void Set(int key, relay::Value value);

    // Applies the queue, and gives those writes that changed something.
    relay::Properties Flush();
    void Take(const relay::Written& written);
    // Back in the same room: what the service had not confirmed is queued again.
    void Resume(const relay::Properties& properties);

    std::array<relay::Value, keyCount> values;
    std::vector<std::pair<int, relay::Value>> queue;
    // Own writes that the service has not answered. Whatever else arrives for such a key is older than they are.
    std::array<int, keyCount> unanswered{};
};

} // namespace orvane
