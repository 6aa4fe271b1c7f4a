/*
 * Carries an attack from the accepted offer to its settlement. SetUpAttack puts the caller's
 * parties before the defender's map. BeginAttack then splits the result: the map goes into the
 * open run, the rest of the record into OpenAttack. RecordBattle adds a battle to the record, and
 * FinishAttack joins both halves again, closes the run, settles the defender's side through
 * SettleDefence and then the caller's spoils and grade points. The caller is changed in place
 * within the call, but the defender is a separate account that has to be saved explicitly.
 */
#include "sample/server/arena/Attack.h"

#include "engine/base/Numbers.h"
#include "engine/data/Record.h"
#include "sample/server/Neighbours.h"
#include "sample/server/arena/ArenaRewards.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/LegendRanking.h"
#include "sample/server/arena/Matching.h"
#include "sample/server/arena/Yells.h"
#include "sample/server/defence/DefendedMap.h"
#include "sample/server/maps/MapParties.h"
#include "sample/server/quests/Experience.h"
#include "sample/server/rewards/Deeds.h"

#include <fmt/format.h>

ORVANE_RECORD(orvane::sample::OpenAttack);

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::BATTLE_RESULT;
using CommonConstant::GRADE_POINT_TYPE;
using CommonConstant::TREASURE_BOX_TYPE;

// So short that a well-built map holds every second time against an equal who leaves all to the auto play, which
// `ArenaFights` measures.
constexpr int invincibleMilliseconds = 17'770;
// A flat sum, whatever the two grades are, whereas the attacker's gain or loss comes from Stakes.
constexpr int pointsForADefence = 10;
constexpr int coinsPerStage = 200;

Contestant AsContestant(const Player& player) {
    return {.userId = player.id, .name = player.name, .rank = player.rank, .characterId = player.favoriteCharacterId};
}

// Adds what a client reports to the entry of the same player and key.
template <class Score>
void AddScore(std::vector<Score>& sums, const Score& told, auto key, std::initializer_list<int Score::*> figures) {
    // An entry is identified by the player and the key together, since party numbers repeat
    // between the two sides.
    auto sum = std::ranges::find_if(
        sums, [&](const Score& kept) { return kept.user_id == told.user_id && kept.*key == told.*key; });
    if (sum == sums.end()) {
        // The first report makes an entry with its identity alone; the figures are then added by
        // the same loop as for later ones.
        sum = sums.insert(sum, {.user_id = told.user_id});
        (*sum).*key = told.*key;
    }
    // A negative figure counts as 0, so a report cannot lower a sum. The addition is done in 64
    // bits, because 2,000,000,000 plus 500,000,000 would already overflow an int.
    for (const auto figure : figures)
        (*sum).*figure = ClampToInt(std::int64_t((*sum).*figure) + std::max(told.*figure, 0));
}

// Only for those who are on the map.
void AddScores(AttackRecord& record, const Map& map, const BattleEndRequest::RequestParam& report) {
    using Party = BattleScoreParty;
    for (const Party& told : report.battle_score_party_list) {
        // The report comes from the client, so its player and party are looked up on the map
        // first, and an entry that matches neither side's parties is passed over.
        const MapPlayer* side = FindRow(map.player_list, &MapPlayer::user_id, told.user_id);
        if (side && FindRow(side->party_list, &SortieParty::party_no, told.party_no))
            AddScore(record.partyScores, told, &Party::party_no,
                     {&Party::damage, &Party::receive_damage, &Party::heal, &Party::heal_count, &Party::buff_count,
                      &Party::debuff_count, &Party::action_count});
    }
    using Unit = BattleScoreCharacter;
    for (const Unit& told : report.battle_score_character_list) {
        const auto* character = FindRow(map.character_list, &UserCharacter::user_character_id, told.user_character_id);
        // The character must also belong to the player the report names, or its figures would be
        // booked under the wrong side.
        if (character && character->user_id == told.user_id)
            AddScore(record.characterScores, told, &Unit::user_character_id,
                     {&Unit::damage, &Unit::heal, &Unit::heal_count, &Unit::buff_count, &Unit::debuff_count});
    }
}

RewardArray HandOver(Call& call, const Gift& gift) {
    return call.Owned().HandOver(gift, "遠征戦の報酬です。");
}

// They are the attacker's even after a defeat.
std::vector<RewardTreasureBox> OpenBoxes(Call& call, const Map& map) {
    const std::vector<Gift> contents = GiftsOf(call.tables, ArenaReward::Box);
    // Made once before the loops, so that each box draws the next number of one sequence.
    std::mt19937 dice = DiceFor(call, fmt::format("attack/{}/{}", call.player.id, call.now));
    std::vector<RewardTreasureBox> opened;
    for (const TreasureBox& heap : map.treasure_box_list)
        for (int box = 0; box < heap.number && !contents.empty(); ++box) {
            // The loop's condition keeps an empty table from getting here, where it would mean a
            // division by zero. Each row has practically the same chance, so a gift that fills two
            // of four rows comes up about half the time.
            const Gift& gift = contents[dice() % contents.size()];
            opened.push_back({.treasure_box_type = heap.treasure_box_type,
                              .treasure_box_rarity = heap.treasure_box_rarity,
                              .reward_list = {HandOver(call, gift)}});
        }
    return opened;
}

void GiveSpoils(Call& call, const Map& map, bool isWon, PvpResult& result) {
    const auto& grade = RowAtLevel(call.master.master_grade_pvp, &CacheMasterGradePvp::grade, map.pvp_detail->grade);
    // Called after a defeat too, with no experience, so that the result's level entry is filled
    // either way.
    result.levelup_user = AwardRankExperience(call, isWon ? grade.add_exp : 0);
    result.reward_treasure_list = OpenBoxes(call, map);
    // Stages count even if the attack was lost: three cleared ones bring 3 * 200 = 600 coins. With
    // none cleared the reward list stays empty, instead of showing a gift of 0 coins.
    const int stagesTaken = static_cast<int>(std::ranges::count_if(map.stage_list, &Stage::clear_flag));
    if (stagesTaken == 0) return;
    const Gift coins{.type = RESOURCE_TYPE::MONEY, .number = stagesTaken * coinsPerStage};
    result.reward_list = {HandOver(call, coins)};
}

// The defender's grade is the one noted on the map when the attack was set up, so a change of it
// during the attack does not move the stakes. The caller's own grade is read now.
void MoveOnTheLadder(Call& call, int defendersGrade, bool isWon, PvpResult& result) {
    Player& player = call.player;
    // A copy, because AddPoints changes the standing in place, and both the kind of points and the
    // difference shown below need the state before it.
    const Standing before = player.Area<Standing>();
    const Stakes stakes = Stakes::Between(call.master, before.grade, defendersGrade);
    const GradeChange change = AddPoints(call, player, isWon ? stakes.gain : -stakes.loss);
    const Period period = Period::At(call.now);
    const int type = before.IsLegend() ? GRADE_POINT_TYPE::LEGEND : GRADE_POINT_TYPE::NORMAL;

    result.grade_change = change;
    result.grade_point = {.grade_point_type = type,
                          .grade_point = change.grade_point,
                          .grade_point_next = SpanOf(call.master, change.grade)};
    // The difference between what is shown before and after, not the stake itself: from 40 to 55
    // it says 15, and after a defeat it can be negative.
    result.reward_grade_point_list = {
        {.grade_point_type = type, .grade_point = change.grade_point - before.ShownPoints(period)}};
    result.user_ranking = {.user_id = player.id,
                           .user_name = player.name,
                           .level = player.rank,
                           .character_id = player.favoriteCharacterId,
                           .grade = change.grade,
                           .grade_point = change.grade_point};
    // Asks for the standing after the change, so a player who has just become a legend already
    // gets a place. The ranking is built here, after AddPoints, and thus counts the new points.
    if (player.Area<Standing>().IsLegend())
        result.user_ranking.ranking_rank = LegendRanking(call, period).CallersPlace();
}

// The battles were fought with the stages' copies of the defender's parties.
void ShowDefendersHp(Map& map) {
    // Carries the remaining hit points back into the defender's party list, which is what the
    // filed map shows. Stages held by monsters have no such party and are skipped.
    for (const Stage& stage : map.stage_list) {
        const Shared<PlayerEnemyParty>& defenders = stage.pvp_enemy_party;
        MapPlayer* side = defenders ? FindRow(map.player_list, &MapPlayer::user_id, defenders->user_id) : nullptr;
        SortieParty* party = side ? FindRow(side->party_list, &SortieParty::party_no, defenders->party_no) : nullptr;
        if (!party) continue;
        party->hp_total = defenders->hp_total;
        party->hp_max_total = defenders->hp_max_total;
    }
}

} // namespace

std::optional<AttackRecord> SetUpAttack(Call& call, const Player& defender) {
    std::optional<DefendedMap> defended = DefendedMapOf(call, defender);
    // Nothing has been spent or stored yet, so the callers can still turn back here.
    if (!defended) return std::nullopt;
    Map& map = defended->map;
    for (Stage& stage : map.stage_list)
        if (stage.pvp_enemy_party) stage.enemy_party = {}; // A party holds it in the place of the monsters.
    BringParties(call, map, call.player.questParties).invincible_time = invincibleMilliseconds;
    map.treasure_box_list = {{TREASURE_BOX_TYPE::NORMAL}};

    // The grade is fixed on the map for the later settlement. The last value of the detail says
    // whether the defender stands lower than the caller.
    const int grade = StandingOf(call.tables, defender).grade;
    map.pvp_detail = MakeShared<PvpDetail>(defender.id, grade, grade < StandingOf(call.tables, call.player).grade);
    return AttackRecord{
        .summary = {.time = call.now, .attacker = AsContestant(call.player), .defender = AsContestant(defender)},
        .map = std::move(map),
        .mapTotalPower = defended->totalPower};
}

// The offer is taken and the map built before the challenge point is spent, so a defender without
// a map costs none. The deed is noted at the start and not at the end, which DescribeCareer has to
// allow for when it counts defeats.
const OpenMap& BeginAttack(Call& call, const std::string& matchingKey, int mapId) {
    std::optional<AttackRecord> record = SetUpAttack(call, TakeOffer(call, matchingKey, mapId));
    RequireSense(record.has_value());
    ChallengePoints(call).Spend();
    NoteDeed(call, {CHALLENGE_TYPE::PVP_COUNT});
    // Leaves an empty map in the record, so the map is kept once, in the run, where the battles
    // change it. FinishAttack puts it back.
    Map map = std::exchange(record->map, {});
    call.player.Area<OpenAttack>().record = std::move(record);
    return OpenRun(call.player, {.map = std::move(map), .invincibleTimeMax = invincibleMilliseconds});
}

void RecordBattle(AttackRecord& record, const Map& map, const Stage& stage, const SortieParty& party,
                  const BattleEndRequest::RequestParam& report) {
    // A stage has one entry however often it is fought over. A second battle on it extends the
    // list and gets round 2, as the count is raised before it is used.
    PvpRecordStage* found = FindRow(record.stages, &PvpRecordStage::stage_id, stage.stage_id);
    PvpRecordStage& log = found ? *found : record.stages.emplace_back(stage.stage_id);
    // What is left of the defending side: the monsters' totals, unless a player's party holds the
    // stage and replaces them below.
    PvpRecordPartyHp left{stage.enemy_party.hp_total, stage.enemy_party.hp_max_total};
    log.defense_enemy_party = stage.enemy_party;
    if (const auto& defenders = stage.pvp_enemy_party) {
        left = {defenders->hp_total, defenders->hp_max_total};
        log.defense_player_party = {.user_id = defenders->user_id,
                                    .party_no = defenders->party_no,
                                    .hp_total = left.hp_total,
                                    .hp_max_total = left.hp_max_total};
    } else {
        log.defense_enemy_party.enemy_group_id = stage.stage_id; // A group without an id counts as absent.
    }
    // The hit points are copied for each battle, so the list shows how both sides dwindled, while
    // the stage's own entry holds the state after the latest battle.
    log.pvp_record_battle_list.push_back({.battle_round = ++log.battle_count,
                                          .battle_result = stage.clear_flag ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE,
                                          .offense_player_party = {.user_id = record.summary.attacker.userId,
                                                                   .party_no = party.party_no,
                                                                   .hp_total = party.hp_total,
                                                                   .hp_max_total = party.hp_max_total},
                                          .defense_party_hp = left});
    AddScores(record, map, report);
}

// The attack is over once as many parties have fallen as may be sent out at all. With five parties
// and a limit of three, the third loss ends it; with two parties, the second does.
bool IsRepelled(const Map& map) {
    const std::vector<SortieParty>& parties = OwnSide(map).party_list;
    const auto fallen = std::ranges::count(parties, 0, &SortieParty::hp_total);
    return fallen >= std::min<std::ptrdiff_t>(std::ssize(parties), map.sortie_party_max);
}

// Changes both players in place and saves neither; FinishAttack saves the defender afterwards. The
// summary must already say who has won.
void SettleDefence(Call& call, AttackRecord& record, Player& attacker, Player& defender) {
    // Has to come before FileRecord, which writes the record out as text; later changes to the map
    // would not be stored.
    ShowDefendersHp(record.map);
    FileRecord(call, record, attacker, defender);
    const bool hasHeld = !record.summary.hasAttackerWon && !record.stages.empty(); // Against more than a mere visit.
    // The attack is in both histories by now. A neighbour, or a defender whose map fell or was not
    // fought over, gets no points for it.
    if (!hasHeld || IsNeighbour(call.tables, defender.id)) return;
    AddPoints(call, defender, pointsForADefence);
    // Adds up until the defender hears of it: two maps held while away raise it by 2 defences and
    // 20 points.
    PvpNotify& report = defender.Area<Standing>().report;
    ++report.defense_count;
    report.get_grade_point += pointsForADefence;
    NoteDeed(defender, call.now, {CHALLENGE_TYPE::PVP_DEFENSE});
}

// Needs an open attack and an open run. The steps depend on each other: the map must leave the run
// before the run is closed, the summary must be complete before the defence is settled, and the
// gains are worked out last.
AttackEnd FinishAttack(Call& call, bool isWon) {
    Player& player = call.player;
    // The whole player as they were, against which the gains and changes at the end are measured.
    const Player before = player;
    // Takes the record out and leaves none behind, so the same attack cannot be settled twice;
    // without one, value() throws.
    AttackRecord record = std::exchange(player.Area<OpenAttack>().record, std::nullopt).value();
    record.map = std::move(RequireRun(call).map);
    record.summary.hasAttackerWon = isWon;
    // Replaces the time of the start, so the histories are ordered by when attacks ended.
    record.summary.time = call.now;
    CloseRun(player);

    // If the account is not found, no record is filed and no defence is counted, but the caller's
    // side is settled as usual.
    if (auto defender = call.accounts.Find(record.summary.defender.userId)) { // Or else the attacker could never leave.
        SettleDefence(call, record, player, *defender);
        call.accounts.Save(*defender);
    }
    // The id is given by FileRecord, so this has to follow SettleDefence.
    player.Area<YellLog>().recordId = record.summary.id;
    player.Area<YellLog>().wasFought = !record.stages.empty();
    if (isWon) NoteDeed(call, {CHALLENGE_TYPE::PVP_WIN});

    const auto result = MakeShared<PvpResult>(PvpResult{.yell_point_list = YellsLeft(call)});
    GiveSpoils(call, record.map, isWon, *result);
    MoveOnTheLadder(call, record.map.pvp_detail->grade, isWon, *result);
    return {.update_user = call.Owned().GainsSince(before),
            .pvp_result = result,
            .change_result = ChangeSince(call, before)};
}

// Leaves runs of other kinds alone. Giving up goes through the full settlement: the caller pays
// the stake of a defeat, still keeps boxes and coins, and the defender gets points if a battle was
// fought.
void GiveUpOpenAttack(Call& call) {
    const std::optional<OpenMap>& run = call.player.Area<MapRun>().openMap;
    if (run && IsAttack(run->map)) FinishAttack(call, false);
}

} // namespace orvane::sample
