/*
 * Plain data for a stage battle, without methods or checks. BattleStage gathers the set-up of both
 * sides, and BattleResult carries a BattleStage again beside the rewards. The RequestParam records
 * hold what the client reports, and each has a shorter alias for the same type. Numbers start at 0
 * and lists empty, so a value left out looks the same as a real 0.
 */
#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/MapRecords.h"
#include "game/server/records/PartyRecords.h"

#include <cstdint>
#include <vector>

// A stage battle: its set-up, the figures that the client reports, and its outcome.
namespace orvane::api {

struct BuffEffect {
    int buff_effect_type = 0; // BUFF_EFFECT_TYPE
    int buff_effect_value = 0;
    int buff_target_type = 0; // BUFF_TARGET_TYPE
};

// Pairs a key with its effects, as BuffEffectAttribute, BuffEffectBonus and ActivateBuff do. As
// types of their own, they cannot be mixed up although their members are alike.
struct BuffEffectItem {
    int buff_item_type = 0; // BUFF_ITEM_TYPE
    std::vector<BuffEffect> buff_effect_list;
};

struct BuffEffectAttribute {
    int attribute = 0; // ATTRIBUTE
    std::vector<BuffEffect> buff_effect_list;
};

struct BuffEffectBonus {
    int buff_bonus_type = 0; // BUFF_BONUS_TYPE
    std::vector<BuffEffect> buff_effect_list;
};

// The two lists are alternatives, chosen by the invincible time left at the end, and must not be
// added up.
struct DropTreasureBox {
    std::vector<TreasureBox> invincible_list;     // the boxes dropped when the battle ends with invincible time left
    std::vector<TreasureBox> not_invincible_list; // the boxes dropped when no invincible time is left
};

// A stage as the battle sees it.
struct BattleStage {
    int stage_id = 0;
    int stage_type = 0;      // STAGE_TYPE
    int stage_attribute = 0; // ATTRIBUTE
    int stage_bg_id = 0;
    int invincible_time = 0; // milliseconds
    SortieParty player_party;
    GuardianGauge guardian_gauge;
    GearGauge gear_gauge;
    std::vector<HelperUserCharacter> helper_list;
    EnemyParty enemy_party;
    int swap_enemy_stage_id = 0;
    // The one member here that can be absent, so test it before use; the others exist even when
    // empty.
    Shared<PlayerEnemyParty> pvp_enemy_party;
    std::vector<BuffEffect> buff_list;
    std::vector<StageBuff> buff_item_list;
    std::vector<TreasureBox> treasure_box_list;
    DropTreasureBox drop_treasure_box;
};

struct MapMoveResult {
    std::vector<SortieParty> sortie_party_list;
    std::vector<StageBuff> buff_list;
    std::vector<StageBuff> buff_item_list;
    // These are RewardArray records, while the list of the same name in BattleResult holds
    // StageBuff, so code for one does not fit the other.
    std::vector<RewardArray> get_reward_buff_item_list;
};

// There is no enemy id in it: slot_no alone ties the hp to an enemy.
struct RequestParamEnemyStatus {
    int slot_no = 0;
    int hp = 0;
};
using EnemyStatus = RequestParamEnemyStatus;

struct RequestParamPartySupportCharacterStatus {
    int slot_no = 0;
    int cool_down_count = 0;
};
using PartySupportCharacterStatus = RequestParamPartySupportCharacterStatus;

// Has the same members as the support character's record, but the compiler keeps a helper's count
// out of the support list.
struct RequestParamPartyHelperCharacterStatus {
    int slot_no = 0;
    int cool_down_count = 0;
};
using PartyHelperCharacterStatus = RequestParamPartyHelperCharacterStatus;

struct RequestParamPartyStatus {
    std::vector<RequestParamPartySupportCharacterStatus> support_character_list;
    std::vector<RequestParamPartyHelperCharacterStatus> helper_character_list;
};
using PartyStatus = RequestParamPartyStatus;

struct RequestParamBattleScoreParty {
    std::int64_t user_id = 0;
    int party_no = 0;
    // An int holds up to 2147483647, so add up several scores in a std::int64_t: two of 1500000000
    // already exceed it.
    int damage = 0;
    int receive_damage = 0;
    int heal = 0;
    int heal_count = 0;
    int buff_count = 0;
    int debuff_count = 0;
    int action_count = 0;
};
using BattleScoreParty = RequestParamBattleScoreParty;

struct RequestParamBattleScoreCharacter {
    std::int64_t user_id = 0;
    std::int64_t user_character_id = 0;
    int damage = 0;
    int heal = 0;
    int heal_count = 0;
    int buff_count = 0;
    int debuff_count = 0;
};
using BattleScoreCharacter = RequestParamBattleScoreCharacter;

struct ActivateBuff {
    int activate_buff_type = 0; // BUFF_ACTIVATE_TYPE
    std::vector<BuffEffect> buff_effect_list;
};

struct BattleResult {
    int battle_result = 0; // BATTLE_RESULT
    // Held by value with all its lists, so pass a BattleResult by reference where no copy is
    // needed.
    BattleStage battle_stage;
    SortieParty sortie_party;
    std::vector<StageBuff> get_reward_buff_item_list;
    std::vector<TreasureBox> get_reward_treasure_box_list;
    std::vector<ActivateBuff> activate_buff_list;
};

// The state after a continue or a recovery, and the Quartz left.
struct BattleContinue {
    std::vector<SortieParty> sortie_party_list;
    int invincible_time = 0; // milliseconds
    GuardianGauge guardian_gauge;
    GearGauge gear_gauge;
    std::vector<StageBuff> buff_list;
    std::vector<StageBuff> buff_item_list;
    // The bought part alone, as in Quartz; with 300 here and 50 free the player has 350.
    int quartz_charge = 0;
    int quartz_free = 0;
};

} // namespace orvane::api
