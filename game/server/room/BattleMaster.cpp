/*
 * Runs the master's side of a co-op battle on every member's machine, with each public step after
 * `Begin` giving up at once while another is master. Calls from the room come in through `Hear`,
 * which answers join checks and seats newcomers; the frame drives `Announce`, which ranks those
 * present and sends lines to the room. Yells go round through the owner: `TakeDueRequests` and
 * `TakeDuePoll` say when to call the server, and `TakeYells` turns its answer into buffs and
 * retries. Seats, yell counts and retries live in the room's table, while the clocks and the round
 * of announcements are each member's own.
 */
#include "game/server/room/BattleMaster.h"

#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_YELL_TYPE;

constexpr double contributionInterval = 60;
constexpr double damageInterval = 20;
constexpr std::size_t longestRound = 4;
constexpr int playersARetry = 4;
constexpr int pinchPercent = 49;

// True once in each interval.
bool HasPassed(double& since, double interval, double time) {
    // The clock is set to now and not moved on by one interval, so a long pause gives one
    // announcement and no backlog: with 20 seconds and a mark at 0, a call at 65 is true, and the
    // next only after 85.
    if (time - since <= interval) return false;
    since = time;
    return true;
}

} // namespace

// Those who set out together must be in the room already, as the count taken here is the one that
// brings no retries.
BattleMaster::BattleMaster(RoomFighter& fighter, YellBenefits benefits, AiBands bands)
    : benefits(std::move(benefits)),
      fighter(fighter),
      room(fighter.room),
      bands(std::move(bands)),
      countedMembers(room.PlayerCount()) {}

void BattleMaster::Begin(double time) {
    startTime = contributionTime = damageTime = time;
}

// Members

bool BattleMaster::Hear(const rpc::Call& call, int sender) {
    if (!room.IsMaster()) return false;
    if (const auto* check = std::get_if<rpc::JoinRoomCheck>(&call))
        room.AnswerJoin(sender, check->userId, Admits(check->userId));
    const auto* member = std::get_if<rpc::JoinNewMember>(&call);
    return member && Seat(*member, sender);
}

// A full table still admits a user whom the fighter already lists, so that somebody who dropped
// out can come back.
bool BattleMaster::Admits(std::int64_t userId) const {
    const RelayRoomData& data = room.Data();
    if (!fighter.HasEntered() || data.GetStatus() == RoomState::End) return false;
    return data.GetJoinMemberNum() < RelayRoomData::SlotCount ||
           std::ranges::count(fighter.ClearMembers(), userId, &api::MultiClearMember::user_id) > 0;
}

bool BattleMaster::Seat(const rpc::JoinNewMember& member, int actor) {
    // An actor that already holds a slot is not seated twice, however often its call comes.
    if (room.Data().GetTyingId(actor) != 0) return false;
    const RelayRoomData::Seating seating = room.Data().SeatMember(member.userId, member.name, actor);
    if (seating == RelayRoomData::Seating::Full) return false;
    room.UpdateRoomData();

    const int count = room.Data().GetJoinMemberNum();
    // With three who set out together, the counts 1 to 3 stop here, and so does anyone who
    // returns. Only a fourth goes on to the retry and the enemies' bands.
    if (seating == RelayRoomData::Seating::Returned || count <= countedMembers) return true;
    countedMembers = count;
    // The remainder is taken of those present now, not of all who were ever seated.
    if (room.PlayerCount() % playersARetry == 0) room.Data().AddRetryNum();
    room.UpdateRoomData();
    if (DoEnemiesChange(count - 1, count))
        room.Send(rpc::SendLog{BattleLog::changeActionText, BattleLog::ChangeAction});
    return true;
}

bool BattleMaster::DoEnemiesChange(int fewer, int more) const {
    const auto actionsAt = [this](int aiPatternId, int members) {
        // A band leaves out its lower limit and includes its upper one: 1 to 3 holds two and three
        // members. The first that fits wins, and 0 stands for none.
        for (const auto& band : bands)
            if (band.enemy_ai_pattern_id == aiPatternId && band.limit_min < members && members <= band.limit_max)
                return band.enemy_action_pattern_id;
        return 0;
    };
    for (int enemy = 0; enemy < std::ssize(fighter.Enemies()); ++enemy) {
        const int pattern = fighter.Enemies()[enemy].aiPatternId;
        if (fighter.EnemyHp(enemy) > 0 && actionsAt(pattern, fewer) != actionsAt(pattern, more)) return true;
    }
    return false;
}

// The announcers

void BattleMaster::Announce(double time) {
    // The clocks stand still while another is master, so a member who takes over late may speak
    // both announcements on its first frame.
    if (!room.IsMaster() || !fighter.HasEntered() || room.Data().GetStatus() == RoomState::End) return;
    if (HasPassed(contributionTime, contributionInterval, time)) AnnounceContribution();
    if (HasPassed(damageTime, damageInterval, time)) AnnounceDamage();
}

std::vector<BattleMaster::Standing> BattleMaster::Standings() const {
    const std::vector<api::MultiClearMember> members = fighter.ClearMembers();
    std::vector<Standing> standings;
    for (int index = 0; index < room.PlayerCount(); ++index) {
        // Slots count from 1 and the fighter's members from 0. An actor without a slot, or beyond
        // the fighter's list, is left out.
        const int slot = room.Data().GetTyingId(room.Actors()[index].number);
        if (slot == 0 || slot > std::ssize(members)) continue;
        const api::MultiClearMember& member = members[slot - 1];
        standings.push_back({.index = index,
                             .name = room.Data().GetUserName(slot),
                             .damage = member.total_damage,
                             .contribution = MultiBattleRule::GetContributionValue(member)});
    }
    return standings;
}

// Equal bests get a line each: points of 40, 70 and 70 send two.
void BattleMaster::AnnounceContribution() {
    const std::vector<Standing> standings = Standings();
    int best = 0;
    for (const Standing& standing : standings) best = std::max(best, standing.contribution);
    for (const Standing& standing : standings)
        if (standing.contribution == best)
            room.Send(rpc::SendLog{BattleLog::TopContributionText(standing.name), BattleLog::TopContribution});
}

// One member at a time, from the least damage upwards. A round starts anew when the order has changed.
void BattleMaster::AnnounceDamage() {
    std::vector<Standing> standings = Standings();
    if (standings.empty()) return;
    // Between equal damages the later one in the room's list comes first.
    std::ranges::sort(standings, {}, [](const Standing& each) { return std::pair(each.damage, -each.index); });

    // Counts how far the round so far still agrees with the present order. If 2, 0, 1 stays the
    // order, the calls choose 2, then 0, then 1, and then 2 again, as the whole list has been
    // told. Four entries end a round even when more are present.
    std::size_t told = 0;
    while (told < std::min(announced.size(), standings.size()) && standings[told].index == announced[told]) ++told;
    const bool isRoundOver = announced.size() >= longestRound || told == standings.size();
    const Standing& chosen = standings[isRoundOver ? 0 : told];
    if (isRoundOver || told < announced.size()) announced.clear();
    announced.push_back(chosen.index);

    // A member without damage uses up its turn in silence.
    if (chosen.damage > 0)
        room.Send(rpc::SendLog{BattleLog::TopDamageText(chosen.name, chosen.damage), BattleLog::TopDamage});
}

// Yells

std::vector<int> BattleMaster::TakeDueRequests(double time) {
    if (!room.IsMaster()) return {};
    RelayRoomData& data = room.Data();
    const int members = data.GetJoinMemberNum();
    // Starting from 100 keeps an empty room from looking like one with a fallen member.
    int hpSum = 0, leastHp = 100;
    for (int slot = 1; slot <= members; ++slot) {
        hpSum += data.GetUserPartyHp(slot);
        leastHp = std::min(leastHp, data.GetUserPartyHp(slot));
    }

    std::vector<int> due;
    int asked = data.GetYellFlag();
    const auto askIf = [&](bool isNeeded, int type) {
        // Each type has its own bit in the table's flag, type 3 the one worth 8. As the table is
        // shared, a new master does not ask again.
        if (!isNeeded || (asked & 1 << type)) return;
        asked |= 1 << type;
        due.push_back(type);
    };
    askIf(time - startTime > startYellTime, MULTI_YELL_TYPE::START);
    askIf(fighter.TotalHp() * 2 < fighter.MaxTotalHp(), MULTI_YELL_TYPE::GOOD_FIGHT);
    // The average is cut to a whole number: four members with 199 in all give 49 and call for the
    // yell, with 200 they do not.
    askIf(members > 0 && hpSum / members <= pinchPercent, MULTI_YELL_TYPE::PINCH);
    askIf(leastHp < 1, MULTI_YELL_TYPE::ANNIHILATION);
    if (due.empty()) return due;

    // The types are marked as asked before the caller has acted on them, so it must not drop the
    // list.
    data.SetYellFlag(asked);
    room.UpdateRoomData();
    return due;
}

bool BattleMaster::TakeDuePoll(double time) {
    // Without an earlier poll the first is due at once. A refusal leaves the mark alone.
    if (!room.IsMaster() || (pollTime && time - *pollTime <= yellCheckInterval)) return false;
    pollTime = time;
    return true;
}

// It compares with the room's counts, so that a new master grants nothing a second time.
void BattleMaster::TakeYells(const std::vector<api::MultiYell>& yells) {
    if (!room.IsMaster() || yells.empty()) return;
    RelayRoomData& data = room.Data();
    for (const auto [type, count] : yells) {
        const int before = data.GetYell(type);
        // The server's counts are totals, not additions; one that has not risen changes nothing.
        if (count <= before) continue;
        data.SetYell(type, count);
        // Only a step into a higher tier grants something. If one tier covers 1 to 4 yells and the
        // next begins at 5, going from 3 to 4 only stores the count, and from 4 to 5 also pays.
        if (benefits.TierOf(type, before) >= benefits.TierOf(type, count)) continue;
        if (type == MULTI_YELL_TYPE::ANNIHILATION) {
            data.SetRetryCount(benefits.GetYellBenefit(type, count));
            data.AddRetryNum();
        } else {
            room.Send(rpc::AddYellBuff{type, count});
        }
    }
    room.UpdateRoomData();
    // Goes out for every answer that holds yells, even if no count has risen.
    room.Send(rpc::YellStampReceive{});
}

} // namespace orvane
