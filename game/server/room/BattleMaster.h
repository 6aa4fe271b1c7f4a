#pragma once

#include "game/server/room/RoomFighter.h"
#include "game/server/room/YellBenefits.h"

namespace orvane {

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
