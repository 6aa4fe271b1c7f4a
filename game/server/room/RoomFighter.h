#pragma once

#include "game/server/records/MultiRecords.h"
#include "game/server/room/CoopRoom.h"

#include <cstdint>
#include <fmt/format.h>
#include <string>

namespace orvane {

// One member's share in a room's battle, be it a player's client or a stand-in: it gets a slot, adds its damage there,
// and works out the enemies' HP from the totals of all slots. Nobody ever sends an HP that another would believe.
class RoomFighter {
public:
    static constexpr double syncTime = 1; // Seconds between two reports of damage.

    struct Enemy {
        int maxHp = 0;
        int aiPatternId = 0;
    };

    RoomFighter(CoopRoom& room, std::int64_t userId, std::string name, std::vector<Enemy> enemies);

    // Asked until it is true: the room's battle is open. Whoever is master when it asks opens it.
    bool Synchronise();
    // The fight begins here, at that time of the server's clock. It begins the room's time if this one opened it.
    void Enter(std::int64_t now);
    bool HasEntered() const { return hasEntered; }
    // It is decided here. As soon as this one is master, the room is closed.
    void End();

    // Each frame from `Enter` on, with any clock. True when damage is due to be reported.
    bool Update(double time);
    // False outside of the room and before the master has given it a slot: keep the damage until later.
    bool CanReport() const { return room.InRoom() && room.MySlot() != 0; }
    void AddDamage(int enemy, std::int64_t damage) { room.Data().AddUserTotalDamage(room.MySlot(), damage, enemy); }
    void SetPartyHp(int percent) { room.Data().SetUserPartyHp(room.MySlot(), percent); }
    int RetriesLeft() const { return room.Data().GetUserRetryCount(room.MySlot()); }
    void SetRetriesLeft(int count);

    const std::vector<Enemy>& Enemies() const { return enemies; }
    int EnemyHp(int enemy) const;
    std::int64_t TotalHp() const;
    std::int64_t MaxTotalHp() const;
    // For "multi/end": all who have had a slot, also those who have left.
    std::vector<api::MultiClearMember> ClearMembers() const;

    CoopRoom& room;

private:
    void PublishEnemies();

    std::int64_t userId;
    std::string name;
    std::vector<Enemy> enemies;
    bool hasOpened = false;
    bool hasEntered = false;
    bool hasEnded = false;
    std::optional<double> lastSync;
};

} // namespace orvane

namespace orvane::BattleLog {

// The lines that the announcers speak in a co-op battle. Whoever has something to tell words it, and sends it to all.

// Nobody sends the first four, and no announcer speaks them.
enum Type { StartBuff, GoodBuff, PinchBuff, DeadBuff, Entry, TopContribution, TopDamage, ChangeAction };

inline constexpr char changeActionText[] = "<color=#33FF33FF>仲間が増えて敵の行動が弱体化したな！</color>";

inline std::string EntryText(std::string_view name) {
    return fmt::format("{}が\n参戦したよ！", name);
}

inline std::string TopContributionText(std::string_view name) {
    return fmt::format("{}が\n一番活躍してるね！", name);
}

inline std::string TopDamageText(std::string_view name, std::int64_t damage) {
    return fmt::format("{}が\n今までに{}ダメージを与えたぞ！", name,
                       damage < 100'000'000 ? std::to_string(damage) : "1億以上");
}

} // namespace orvane::BattleLog
