/*
 * Makes up the attacks that neighbours would have made on a player's map during an absence.
 * CatchUpOnAttacks derives from the stored time how many are due, picks the neighbours and gives
 * each attack its own time. Attack then sets up a record from the neighbour's side, lets Raid fill
 * it in, and settles it for both. One seeded generator runs through all of this, so an added or
 * moved roll changes every result after it.
 */
#include "sample/server/arena/NeighbourAttacks.h"

#include "engine/data/Record.h"
#include "sample/server/Neighbours.h"
#include "sample/server/arena/Attack.h"
#include "sample/server/arena/Matching.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/arena/Yells.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/maps/MapLayout.h"

#include <fmt/format.h>

namespace orvane::sample {

// A time of 0 means that nothing has been counted for this player yet.
struct Absence {
    static constexpr std::string_view area = "arenaAbsence";

    PastTime since; // The last attack, or when the map was first seen.
};

namespace {

using namespace api;
using Report = BattleEndRequest::RequestParam;

constexpr std::int64_t secondsBetweenAttacks = 3 * 60 * 60;
constexpr std::int64_t mostAttacks = 4; // In one absence.

// One attack that dice decide.
class Raid {
public:
    // The raid works on the record itself and on the first party of its own side, so that side
    // must have a party.
    Raid(AttackRecord& record, std::mt19937& dice)
        : record(record), party(OwnSide(record.map).party_list.front()), dice(dice) {}

    // The first lost fight ends the raid and leaves the summary without a win. Only a party that
    // gets through the whole way sets it.
    void Play() {
        party.sortie_flag = true;
        for (const int stageId : WayToTheBoss(record.map))
            if (!Fight(StageOf(record.map, stageId))) return;
        record.summary.hasAttackerWon = true;
    }

private:
    // Both ends are included: Roll(1, 100) can give 1 as well as 100.
    int Roll(int least, int most) { return least + static_cast<int>(dice() % (most - least + 1)); }
    // Dividing first keeps the product small but drops the remainder: 30 percent of 250 is 2 * 30
    // = 60, and a whole below 100 gives 0.
    int Share(int whole, int leastPercent, int mostPercent) { return whole / 100 * Roll(leastPercent, mostPercent); }

    // Monsters never stop a raid. A party does so the more often, the more HP it has beside the attackers.
    bool Fight(Stage& stage) {
        const Shared<PlayerEnemyParty>& defenders = stage.pvp_enemy_party;
        // A reference, so that the damage further down lands in the stage itself.
        int& foesHp = defenders ? defenders->hp_total : stage.enemy_party.hp_total;
        // With 3000 HP against 1000 the odds are 75, and a roll above that wins, one time in four.
        // The limits keep the chance of a win against a party between 20 and 60 percent.
        const int odds = static_cast<int>(100.0 * foesHp / (foesHp + party.hp_total));
        const bool isWon = !defenders || Roll(1, 100) > std::clamp(odds, 40, 80);
        // The losing side loses all the HP it has, so a won stage ends with its foes at 0, and a
        // lost one with the raiding party at 0.
        const int dealt = isWon ? foesHp : Share(foesHp, 30, 90);
        const int taken = !isWon      ? party.hp_total
                          : defenders ? Share(party.hp_total, 20, 60)
                                      : Share(party.hp_total, 5, 20);
        foesHp -= dealt;
        party.hp_total -= taken;
        stage.clear_flag = isWon;
        if (isWon) party.current_stage_id = stage.stage_id;

        Report report;
        Score(report, party.party_no, party.main_character_list, dealt, taken);
        if (defenders) Score(report, defenders->party_no, defenders->main_character_list, taken, dealt);
        RecordBattle(record, record.map, stage, party, report);
        return isWon;
    }

    // Every member but the last gets a share of what is still left, and the last gets the rest, so
    // the parts add up to the party's damage. If 1000 is dealt by three and both rolls are 40,
    // they get 400, 240 and 360. The list must not be empty, as its first member is read.
    void Score(Report& report, int partyNo, const std::vector<PartyCharacter>& members, int dealt, int taken) {
        BattleScoreParty sum{
            .user_id = members.front().user_id, .party_no = partyNo, .damage = dealt, .receive_damage = taken};
        for (const PartyCharacter& member : members) {
            const int damage = &member == &members.back() ? dealt : Share(dealt, 30, 55);
            const BattleScoreCharacter score{.user_id = member.user_id,
                                             .user_character_id = member.user_character_id,
                                             .damage = damage,
                                             .buff_count = Roll(0, 2)};
            report.battle_score_character_list.push_back(score);
            dealt -= damage;
            sum.buff_count += score.buff_count;
            sum.action_count += Roll(4, 9);
        }
        report.battle_score_party_list.push_back(sum);
    }

    AttackRecord& record;
    SortieParty& party;
    std::mt19937& dice;
};

// The copy of the call has the neighbour as its player and the time of the attack as its present,
// so the code it is passed to sees the neighbour as the caller. The player who was away is changed
// in place, and only the neighbour is saved here.
void Attack(Call& call, const Player& neighbour, std::int64_t time, std::mt19937& dice) {
    Call theirs = call;
    theirs.player = neighbour;
    theirs.now = time;
    AttackRecord record = SetUpAttack(theirs, call.player).value();
    Raid(record, dice).Play();
    SettleDefence(theirs, record, theirs.player, call.player);

    using CommonConstant::YELL_TYPE;
    const int yell = record.summary.hasAttackerWon ? YELL_TYPE::NICE : YELL_TYPE::STRONG;
    DeliverYell(theirs, record.summary.id, yell, theirs.player, call.player);
    call.accounts.Save(theirs.player);
}

} // namespace

void CatchUpOnAttacks(Call& call) {
    // This comes before the time is touched, so an absence starts to count only once there is a
    // map.
    if (!PlanOf(call.tables, call.player)) return;
    PastTime& since = call.player.Area<Absence>().since;
    if (since == 0) since = call.now;
    // Ten hours make three attacks, and twenty make four, because of the limit. On the first
    // visit, or if the clock was put back, nothing is due and the stored time stays.
    const std::int64_t due = std::min((call.now - since) / secondsBetweenAttacks, mostAttacks);
    if (due <= 0) return;
    // The hours left over are dropped: after ten hours, the tenth doesn't count towards the next
    // attack.
    since = call.now;

    std::vector<Rival> rivals = NeighboursAsRivals(call);
    // The list is cut to the nearest before the shuffle, which therefore changes their order but
    // not who comes.
    rivals.resize(std::min<std::size_t>(rivals.size(), mostAttacks));
    std::mt19937 dice = DiceFor(call, fmt::format("raids/{}/{}", call.player.id, call.now / secondsBetweenAttacks));
    std::ranges::shuffle(rivals, dice);
    // The points of earlier ones would come too late.
    const std::int64_t earliest = call.player.Area<Standing>().RewardedUntil(Period::At(call.now));
    for (std::int64_t made = 0; made < std::min(due, std::ssize(rivals)); ++made) {
        // Each attack has a window of its own, so the times go upwards. With three due, the first
        // falls between nine and six hours ago, and the last within the past three.
        const std::int64_t time = call.now - (due - made) * secondsBetweenAttacks + dice() % secondsBetweenAttacks;
        if (const auto neighbour = call.accounts.Find(rivals[made].id))
            Attack(call, *neighbour, std::min(std::max(time, earliest), call.now), dice);
    }
}

} // namespace orvane::sample
