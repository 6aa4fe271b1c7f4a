// An attack is stored once. These calls show it from the side of whoever asks.

#include "engine/base/Numbers.h"
#include "engine/data/Record.h"
#include "game/server/requests/PvpRequests.h"
#include "sample/server/arena/AttackRecord.h"

namespace orvane::sample {
namespace {

using namespace api;
using namespace CommonConstant;

// Whoever is not the attacker is taken for the defender, without a check, so the viewer must have
// been part of the attack. The result refers into the attack and must not outlive it.
const Contestant& OpponentIn(const AttackSummary& attack, const Player& viewer) {
    return attack.attacker.userId == viewer.id ? attack.defender : attack.attacker;
}

int ResultOf(const AttackSummary& attack, const Player& viewer) {
    // The viewer has won if both sides of the comparison agree. For a defender whose attacker has
    // lost, false == false gives a win; for a defender whose attacker has won, true == false gives
    // a defeat.
    return attack.hasAttackerWon == (attack.attacker.userId == viewer.id) ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE;
}

std::vector<PvpRecord> LinesOf(const std::vector<AttackSummary>& attacks, const Player& viewer) {
    std::vector<PvpRecord> lines;
    for (const AttackSummary& attack : attacks) {
        const Contestant& other = OpponentIn(attack, viewer);
        lines.push_back({.pvp_record_id = attack.id,
                         .pvp_type = PVP_TYPE::NORMAL,
                         .user_id = other.userId,
                         .user_name = other.name,
                         .user_level = other.rank,
                         .battle_result = ResultOf(attack, viewer),
                         .character_id = other.characterId,
                         .play_time = attack.time});
        // Without a yell the list stays empty. The point is fixed at 1, the only number that the
        // call for sending a yell accepts.
        if (attack.yellType != YELL_TYPE::NONE)
            lines.back().yell_point_list = {{.yell_type = attack.yellType, .point = 1}};
    }
    return lines;
}

// Those who have scored. The client ranks them, side by side.
std::vector<MvpCharacter> CharacterScores(const AttackRecord& record, int type,
                                          std::int64_t (*scoreOf)(const BattleScoreCharacter&)) {
    // Each score arrives in 64 bits and is clamped before it is compared and stored, so a sum too
    // large for an int does not wrap round and drop out as a negative one.
    std::vector<MvpCharacter> entries;
    for (const BattleScoreCharacter& deeds : record.characterScores)
        if (const int score = ClampToInt(scoreOf(deeds)); score > 0)
            entries.push_back({.mvp_score_type = type,
                               .mvp_score = score,
                               .user_id = deeds.user_id,
                               .user_character_id = deeds.user_character_id});
    return entries;
}

void ListScores(PvpRecordMap& detail, const AttackRecord& record) {
    detail.mvp_party_list = ConvertRecord<std::vector<MvpParty>>(record.partyScores);
    for (MvpParty& party : detail.mvp_party_list) {
        party.mvp_score_type = MVP_SCORE_TYPE::PARTY;
        // Widened before the addition, which could overflow an int: 2,000,000,000 damage and
        // 500,000,000 healing make 2,500,000,000, and only then is the sum clamped. Unlike the
        // characters, a party with a score of 0 stays in the list.
        party.mvp_score = ClampToInt(std::int64_t{party.damage} + party.heal);
    }
    using Deeds = const BattleScoreCharacter&;
    // The three lists are drawn from the same records, so a character who has both struck and
    // healed is in two of them.
    detail.mvp_attack_character_list = CharacterScores(record, MVP_SCORE_TYPE::ATTACK_CHARACTER,
                                                       [](Deeds deeds) { return std::int64_t{deeds.damage}; });
    // Buffs and debuffs weigh the same: 3 of one and 2 of the other score 5.
    detail.mvp_buff_character_list = CharacterScores(record, MVP_SCORE_TYPE::BUFF_CHARACTER, [](Deeds deeds) {
        return std::int64_t{deeds.buff_count} + deeds.debuff_count;
    });
    detail.mvp_heal_character_list = CharacterScores(record, MVP_SCORE_TYPE::HEAL_CHARACTER,
                                                     [](Deeds deeds) { return std::int64_t{deeds.heal_count}; });
}

Reply<PvpGetHistoryRequest> GetHistory(Call& call, const PvpGetHistoryRequest&) {
    AttackHistory& history = call.player.Area<AttackHistory>();
    // Asking for the history is what marks the defences as seen. This write to the player is why
    // the route below is not wrapped in Reads, as the one for the details is.
    history.unseenDefences = 0;
    return {.pvp_offense_record_list = LinesOf(history.attacks, call.player),
            .pvp_defense_record_list = LinesOf(history.defences, call.player)};
}

Reply<PvpGetRecordDetailRequest> GetRecordDetail(Call& call, const PvpGetRecordDetailRequest& request) {
    // Has to be an attack of the caller's, as OpponentIn and ResultOf take that for granted. The
    // local record must also last as long as the reference to the opponent taken from it.
    const AttackRecord record = OwnRecord(call, request.param.pvp_record_id);
    const Contestant& other = OpponentIn(record.summary, call.player);
    PvpRecordMap detail{.battle_result = ResultOf(record.summary, call.player),
                        .opponent_user = {other.userId, other.name},
                        .map = record.map,
                        .map_total_power = record.mapTotalPower,
                        .pvp_record_stage_list = record.stages};
    ListScores(detail, record);
    return {.pvp_record_detail = std::move(detail)};
}

const Routes arenaHistoryRoutes{GetHistory, Reads(GetRecordDetail)};

} // namespace
} // namespace orvane::sample
