#pragma once

#include "game/server/records/MultiRecords.h"
#include "sample/server/Call.h"

namespace orvane::sample {

// One co-op quest on offer.
struct CoopQuest {
    // Rejects the call when there is none.
    static const CoopQuest& Of(const Tables& tables, int multiBattleId);
    // Null when there is none, or none any more.
    static const CoopQuest* Find(const Tables& tables, int multiBattleId);
    static const std::vector<CoopQuest>& All(const Tables& tables);
    // Whether the player has the goods that hosting takes.
    bool IsPaidForBy(const Player& player) const;
    // As it is shown to that player.
    api::MultiBattleList Describe(const Player& player, std::int64_t now) const;

    int multi_battle_id = 0;
    std::string name;
    int multi_battle_type = 0; // MULTI_BATTLE_TYPE; a limited one is offered week by week.
    int max_join_number = 0;
    int stamina = 0;
    int player_rank = 0; // The least that a host needs.
    int goods_id = 0;    // What the host pays beside the stamina.
    int goods_number = 0;
    int stage_bg_id = 0;
    std::vector<int> enemy_ids; // The boss first.
    int enemy_ai_pattern_id = 0;
    float leader_scale = 0;
};

// Somebody who has paid for a battle and set out for it.
struct CoopMember {
    std::int64_t userId = 0;
    std::int64_t startTime = 0; // When they set out.
    int rank = 0;               // Their rank then.
    int stamina = 0;            // What they have paid.
    Gift ticket;                // What they have paid as the host.
    std::optional<int> damage;  // Once anybody has reported it.
    int rightsUsed = 0;         // To retry.
    PastTime roseAt;            // When they last paid Quartz to rise.
    int freePaid = 0;           // How much of that Quartz was free.
    int boughtPaid = 0;         // How much of it was bought.
    int freePaidBefore = 0;     // The same of all earlier times.
    int boughtPaidBefore = 0;
    bool isPaidBack = false;   // Has had such a price back.
    bool isReimbursed = false; // Has had back all that they have paid.
    bool isInside = false;     // Has been in the room since their last login or visit to the co-op top.
    bool isOut = false;        // Has reported the end, or given up.
    bool hasSeenEnd = false;   // Has had the result that holds.
    // What they have had so far. Who is beaten before the others gets the rest if those win.
    bool isRewarded = false;
    std::vector<Gift> rewards;
    int exp = 0;
};

// What "multi/start" gave a member, and gives again: the party above all.
struct CoopStage {
    std::int64_t userId = 0;
    api::MultiBattleStage stage;
};

// A room and its battle, from "multi/create" on. It belongs to no player: read it, change it, and `Save` it.
struct CoopBattle {
    static constexpr int limitSeconds = 900; // For gathering, and again for the fight.

    // It becomes the caller's.
    static CoopBattle Open(Call& call, int multiBattleId, const api::MultiRoomConditions& conditions);
    // One whose quest has left the tables is over without a result, and counts as gone. The caller is reimbursed.
    static std::optional<CoopBattle> Find(Call& call, std::int64_t resultId);
    // The one that the caller last created or set out for, until they are out of it.
    static std::optional<CoopBattle> OfCaller(Call& call);
    // The one that "multi/top" leads the caller back to, or to whose result: they have paid, and have not seen the end.
    static std::optional<CoopBattle> AwaitingCaller(Call& call);
    // Those that may still be joined: somebody has come to their rooms. However many others there are, they cost
    // nothing.
    static std::vector<CoopBattle> AllRunning(Call& call);
    // The server has been started anew, and all rooms ended with the former one.
    static void BreakAllOff(Call& call);
    // The members'. They are kept apart, as each list of rooms reads all battles, and these are ten times as long.
    std::vector<CoopStage> Stages(Call& call) const;
    void AddStage(Call& call, CoopStage stage) const;
    // It is the caller's from now on. The one before still owes them its result, if they had set out for it.
    void Occupy(Call& call) const;
    void Save(Call& call) const;
    // Who is in the room, and whose places are kept.
    void NotePresence(Call& call, std::vector<std::int64_t> users, std::vector<std::int64_t> missed);
    // Its room is gone, and saves it.
    void BreakUp(Call& call);

    // Neither broken up, nor decided, nor out of time.
    bool IsRunning(std::int64_t now) const;
    // A win as soon as the enemies have fallen; a defeat only when nobody can win any more, and never when the service
    // has kept a member from fighting on.
    void Decide(const Call& call);
    // What the battle cost the caller comes back, unless they have had rewards for it. Once.
    void Reimburse(Call& call);
    // Whether it is over for the member, and the result or the reimbursement is yet to come.
    bool IsInDebtTo(const CoopMember& member, std::int64_t now) const;
    CoopMember* MemberWith(std::int64_t userId) { return FindRow(members, &CoopMember::userId, userId); }
    // Whether the user is in the room, or has lost the line to it just now.
    bool HasPlaceOf(std::int64_t userId) const {
        return std::ranges::count(present, userId) > 0 || std::ranges::count(awaited, userId) > 0;
    }

    bool IsVacant() const { return present.empty() && awaited.empty(); }

    std::int64_t resultId = 0;
    int roomId = 0;
    int multiBattleId = 0;
    std::int64_t hostId = 0;
    api::MultiRoomConditions conditions;
    int joinNumber = 1;                // As the master last reported it.
    std::vector<std::int64_t> present; // The users in the room, as the room service last saw them.
    std::vector<std::int64_t> awaited; // Those whose places it kept then.
    PastTime createdAt;
    PastTime startedAt;              // 0 while they gather.
    bool isBrokenUp = false;         // There is no room any more.
    bool isBrokenOff = false;        // The service has ended it, or kept a member out by a maintenance.
    std::optional<int> outcome;      // MULTI_BATTLE_RESULT, once it is decided.
    std::vector<CoopMember> members; // In the order in which they set out.
};

// What co-op keeps of a player.
struct CoopLog {
    static constexpr std::string_view area = "coop";

    // Makes it the player's battle. What they had before still owes them its result.
    void Begin(std::int64_t battle);
    // The player is out of their battle.
    void Leave() { Begin(0); }

    // While the player is among its members, "multi/top" leads back to it or to its result.
    std::int64_t resultId = 0;
    std::vector<std::int64_t> left; // Those whose end the player has not seen.
    std::vector<int> hostedQuests;
};

// Who is home without having logged in again, or come by the co-op top, has given their battle up.
void NoteHomecoming(Call& call);
// The client has started anew and knows no battle, so that being home means nothing. Who comes back to it begins
// fallen.
void NoteReturn(Call& call);

} // namespace orvane::sample
