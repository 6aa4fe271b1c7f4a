/*
 * Keeps the record opened from the history and answers questions about it: who fought, with which
 * parties, and what HP each battle left them. SetRecordMap replaces the stored record as a whole,
 * and the other functions read from it. Plain pointers and references they return lead into that
 * record and must not be kept past the next SetRecordMap. Parties and monsters are returned as
 * copies, with the HP of the chosen battle written over their own.
 */
#include "game/screens/arena/history/PvpRecordMapShareData.h"

#include "engine/base/FindOrNull.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/server/CommonConstant.h"

#include <algorithm>

namespace orvane {

namespace {

using namespace api;

struct OpenedRecord {
    // Never null at the start: an empty record stands here, so the getters can follow the pointer
    // before any record was opened. It is shared so that GetStageList can hand out stages that
    // keep it alive.
    std::shared_ptr<PvpRecordMap> record = std::make_shared<PvpRecordMap>();
    std::string id;
    bool isOffense = true;
};

OpenedRecord& Stored() {
    return HandOver<OpenedRecord>();
}

Map& FoughtMap() {
    return Stored().record->map;
}

bool IsViewer(const MapPlayer& player) {
    return player.user_id == GlobalMemoryData::Player().userId;
}

// Works on its own copy, so the party inside the record keeps its HP for the next battle that is
// looked at.
SortieParty WithHp(SortieParty party, int hp, int hpMax) {
    party.hp_total = hp;
    party.hp_max_total = hpMax;
    return party;
}

// What the defenders had left after the battle at `index`, or 0 if the log has no such battle.
int DefendersHpAfter(int index, const PvpRecordStage& log) {
    const PvpRecordBattle* battle = PvpRecordMapShareData::GetBattle(index, log);
    return battle ? battle->defense_party_hp.hp_total : 0;
}

} // namespace

void PvpRecordMapShareData::SetRecordMap(PvpRecordMap record, std::string recordId, bool isOffense) {
    // Sorted before the record is stored, as stages are later handed out by address: ids 3, 1, 2
    // are kept as 1, 2, 3.
    std::ranges::stable_sort(record.map.stage_list, {}, &Stage::stage_id);
    // A new object each time instead of overwriting the old one, so stages still held from the
    // last record stay valid and unchanged.
    Stored() = {std::make_shared<PvpRecordMap>(std::move(record)), std::move(recordId), isOffense};
}

const PvpRecordMap& PvpRecordMapShareData::GetPvpRecordMap() {
    return *Stored().record;
}

const std::string& PvpRecordMapShareData::RecordId() {
    return Stored().id;
}

bool PvpRecordMapShareData::IsOffense() {
    return Stored().isOffense;
}

bool PvpRecordMapShareData::GetBattleResultWin() {
    return GetPvpRecordMap().battle_result == CommonConstant::BATTLE_RESULT::WIN;
}

std::vector<Shared<Stage>> PvpRecordMapShareData::GetStageList() {
    std::vector<Shared<Stage>> stages;
    // Points at the stage but shares ownership of the whole record, so no stage is copied and the
    // record lives as long as any of these pointers.
    for (Stage& stage : FoughtMap().stage_list) stages.emplace_back(std::shared_ptr<Stage>(Stored().record, &stage));
    return stages;
}

const PvpRecordStage* PvpRecordMapShareData::GetBattleLog(int stageId) {
    return FindOrNull(GetPvpRecordMap().pvp_record_stage_list, stageId, &PvpRecordStage::stage_id);
}

std::vector<std::string> PvpRecordMapShareData::GetPvpResourceInfo() {
    std::vector<std::string> archives;
    for (const UserCharacter& character : FoughtMap().character_list)
        archives.push_back(UserContainer::GetCharacterKeyIcon(character.character_id));
    for (const UserGuardian& guardian : FoughtMap().guardian_list)
        archives.push_back(UserContainer::GetGuardianKey(guardian.guardian_id));
    return archives;
}

// Who took part

const MapPlayer* PvpRecordMapShareData::GetSelfPlayer() {
    return FindIfOrNull(FoughtMap().player_list, IsViewer);
}

// The first player who isn't the viewer, or null if the record lists nobody else; callers have to
// test it.
const MapPlayer* PvpRecordMapShareData::GetOtherPlayer() {
    return FindIfOrNull(FoughtMap().player_list, std::not_fn(IsViewer));
}

const UserCharacter* PvpRecordMapShareData::GetUserCharacter(std::int64_t userId, std::int64_t userCharacterId) {
    return FindIfOrNull(FoughtMap().character_list, [&](const UserCharacter& character) {
        return character.user_id == userId && character.user_character_id == userCharacterId;
    });
}

// If no listed party matches, the result carries just the number asked for and is otherwise empty.
SortieParty PvpRecordMapShareData::GetSortieParty(std::int64_t userId, int partyNo) {
    for (const MapPlayer& player : FoughtMap().player_list)
        for (const SortieParty& party : player.party_list)
            if (player.user_id == userId && party.party_no == partyNo) return party;
    return {.party_no = partyNo};
}

// Battles

const PvpRecordBattle* PvpRecordMapShareData::GetBattle(int index, const PvpRecordStage& log) {
    // With two battles, indexes 0 and 1 give a battle while -1 and 2 give null. std::ssize is
    // signed, so a negative index is compared correctly.
    return index >= 0 && index < std::ssize(log.pvp_record_battle_list) ? &log.pvp_record_battle_list[index] : nullptr;
}

// For a defender, the attacker is the other player, whatever id the battle names.
SortieParty PvpRecordMapShareData::GetOffenseParty(int index, const PvpRecordStage& log) {
    const PvpRecordBattle* battle = GetBattle(index, log);
    if (!battle) return {};
    const PvpRecordParty& fought = battle->offense_player_party;
    // If the viewer defended and no other player is listed, the id falls back to 0 instead of
    // following a null pointer.
    const std::int64_t attacker = IsOffense() ? fought.user_id : GetOtherPlayer() ? GetOtherPlayer()->user_id : 0;
    return WithHp(GetSortieParty(attacker, fought.party_no), fought.hp_total, fought.hp_max_total);
}

// The party and its full HP come from the stage's log, the HP left from the battle. Without a
// battle at that index it stands at 0 of its maximum.
SortieParty PvpRecordMapShareData::GetDefenseParty(int index, const PvpRecordStage& log) {
    const PvpRecordParty& posted = log.defense_player_party;
    return WithHp(GetSortieParty(posted.user_id, posted.party_no), DefendersHpAfter(index, log), posted.hp_max_total);
}

std::optional<EnemyParty> PvpRecordMapShareData::GetDefenseEnemy(int index, const PvpRecordStage& log) {
    // Monsters count only where no player's party was posted: party 0 with group 12 gives the
    // monsters, party 1 with group 12 gives nothing, and so does a group below 1.
    if (log.defense_player_party.party_no >= 1 || log.defense_enemy_party.enemy_group_id < 1) return std::nullopt;
    EnemyParty monsters = log.defense_enemy_party;
    monsters.hp_total = DefendersHpAfter(index, log);
    return monsters;
}

} // namespace orvane
