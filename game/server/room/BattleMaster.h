#pragma once

#include "engine/base/Numbers.h"
#include "game/server/records/MasterTables.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/room/RoomFighter.h"

#include <cmath>

namespace orvane {

// What so many yells of one type are worth, by the rows of the master data that hold that number.
struct YellBenefits {
    using Row = api::CacheMasterMultiBattleYellBenefit;

    // The id of the last such row, which rises with the yells; 0 when there is none.
    int TierOf(int type, int yells) const {
        int tier = 0;
        for (const Row& row : rows)
            if (Holds(row, type, yells)) tier = row.multi_battle_yell_benefit_id;
        return tier;
    }

    int GetYellBenefit(int type, int yells) const {
        std::int64_t sum = 0;
        for (const Row& row : rows)
            if (Holds(row, type, yells)) sum += row.benefit;
        return ClampToInt(sum);
    }

    static bool Holds(const Row& row, int type, int yells) {
        return row.benefit_type == type && row.yell_number_min <= yells &&
               (row.yell_number_max == 0 || yells <= row.yell_number_max);
    }

    std::vector<Row> rows;
};

// What the master does for a room in battle: it admits and seats newcomers, has the announcers speak, and turns yells
// into buffs and retries. Every member has one, which does nothing while another is master; all that must outlast a
// change of master lies in the room's table. Calling the game server is its owner's part.
class BattleMaster {
public:
    static constexpr double startYellTime = 10; // Seconds from `Begin`.
    static constexpr double yellCheckInterval = 20;

    using AiBands = std::vector<api::CacheMasterMultiBattleEnemyAiPattern>;

    BattleMaster(RoomFighter& fighter, YellBenefits benefits, AiBands bands);

    // With the fighter's `Enter`. Times are seconds of any clock.
    void Begin(double time);

    // True when it has seated somebody: the server wants to know the count.
    bool Hear(const rpc::Call& call, int sender);
    // Each frame.
    void Announce(double time);

    // The types of yell that the battle calls for now, each once in a battle.
    std::vector<int> TakeDueRequests(double time);
    // True when it is time to ask the server for the yells, whose answer goes to `TakeYells`.
    bool TakeDuePoll(double time);
    void TakeYells(const std::vector<api::MultiYell>& yells);

    const YellBenefits benefits;

private:
    struct Standing {
        int index; // Among those present.
        std::string name;
        std::int64_t damage;
        int contribution;
    };

    bool Admits(std::int64_t userId) const;
    bool Seat(const rpc::JoinNewMember& member, int actor);
    bool DoEnemiesChange(int fewer, int more) const;
    std::vector<Standing> Standings() const;
    void AnnounceContribution();
    void AnnounceDamage();

    RoomFighter& fighter;
    CoopRoom& room;
    AiBands bands;
    int countedMembers; // Those who set out together bring no retries.
    double startTime = 0;
    double contributionTime = 0;
    double damageTime = 0;
    std::optional<double> pollTime;
    std::vector<int> announced; // Whose damage has been told in this round, from the least.
};

} // namespace orvane

namespace orvane::MultiBattleRule {

// What a member has done for the battle, in points. A half goes to the even neighbour.
inline int GetContributionValue(const api::MultiClearMember& member) {
    const auto ofDamage = static_cast<std::int64_t>(std::nearbyint(static_cast<float>(member.total_damage) / 500));
    const std::int64_t buffs = std::int64_t{member.debuff_count} + member.eliminate_buff_count;
    return ClampToInt(ofDamage + buffs * 15 + std::int64_t{member.support_action_count} * 50);
}

} // namespace orvane::MultiBattleRule
