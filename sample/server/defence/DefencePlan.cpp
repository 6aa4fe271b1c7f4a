/*
 * Checks, repairs and creates the plans of defence maps. A plan from a caller goes through
 * `RequireSoundPlan`, which rejects the call at the first rule that is broken. A saved plan is
 * read through `PlanOf`, which fits a copy of it to the present tables and parties and leaves the
 * record alone. `FortifyNeighbour` builds a plan from the blank one and saves it straight into the
 * player's area.
 */
#include "sample/server/defence/DefencePlan.h"

#include "engine/base/Utf8.h"
#include "engine/data/Record.h"
#include "sample/server/Wording.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/StageBuffs.h"
#include "sample/server/maps/MapLayout.h"

#include <set>

ORVANE_RECORD(orvane::sample::DefencePlan);

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::BUFF_BONUS_TYPE;
using CommonConstant::STAGE_TYPE;

void RequireWithinLimit(bool condition) {
    Require(condition, ERROR_CODE::FAILED, "マップの設定が上限を超えています。");
}

void CheckWords(const Call& call, const PvpSave& plan) {
    Require(!plan.map_name.empty(), ERROR_CODE::EMPTY_MAP_NAME, "マップ名を入力してください。");
    // The limit counts UTF-16 units, so a character outside the basic plane takes two.
    Require(utf8::Utf16Length(plan.map_name) <= CommonConstant::PVP_MAP_NAME_MAX, ERROR_CODE::OVER_MAP_NAME,
            "マップ名が長すぎます。");
    RequireDecent(call.tables, plan.map_name);

    const std::vector<UserComment> owned = WordsOf(call.player, call.master);
    std::set<int> slots;
    for (const SetComment& word : plan.comment_list) {
        // The insertion fails for a slot that was named before, so two words can't share one.
        RequireSense(word.slot_no >= 1 && word.slot_no <= CommonConstant::PVP_MAP_COMMENT_SLOT_MAX &&
                     slots.insert(word.slot_no).second);
        // Id 0 leaves the slot blank and needs no owned word.
        RequireSense(word.comment_id == 0 || FindRow(owned, &UserComment::comment_id, word.comment_id));
    }
}

// The stages come in the board's order.
void CheckLooks(const Call& call, const PvpSave& plan, const Map& board) {
    // Lists of different length aren't equal either, so after this the plan has exactly the
    // board's stages, and the lookups by stage id in `CheckParties` find their row.
    RequireSense(std::ranges::equal(plan.stage_list, board.stage_list, {}, &PvpSaveStage::stage_id, &Stage::stage_id));
    RequireRow(call.master.master_map_bg, &CacheMasterMapBg::map_bg_id, plan.map_bg_id);
    for (const PvpSaveStage& stage : plan.stage_list)
        RequireRow(call.master.master_map_vignette, &CacheMasterMapVignette::map_vignette_id, stage.vignette_id);
}

// Goes by the board's stages, because the stage type is known there and not in the plan. Party
// number 0 means a vacant stage, which is allowed anywhere but at the boss.
void CheckParties(const Call& call, const PvpSave& plan, const Map& board, const BaseMap& base) {
    std::set<int> placed;
    for (const Stage& stage : board.stage_list) {
        const int number = RequireRow(plan.stage_list, &PvpSaveStage::stage_id, stage.stage_id).party_no;
        Require(number != 0 || stage.stage_type != STAGE_TYPE::BOSS, ERROR_CODE::FAILED,
                "ボスマスにパーティが配置されていません。");
        if (number == 0) continue;
        const UserPartyPvp* party = FindRow(call.player.pvpParties, &UserPartyPvp::party_no, number);
        Require(party && !party->main_member_list.empty(), ERROR_CODE::FAILED, "配置できないパーティがあります。");
        // A party can hold one stage at most, and a start stage none.
        RequireSense(stage.stage_type != STAGE_TYPE::START && placed.insert(number).second);
    }
    RequireWithinLimit(std::ssize(placed) <= base.sortie_party_max);
}

void CheckBuffs(const PvpSave& plan, const BaseMap& base) {
    std::map<int, int> stagesByAttribute;
    std::map<int, int> itemsByType;
    int bonusPower = 0;
    for (const PvpSaveStage& stage : plan.stage_list) {
        // With one entry per list at most, a stage can't get round its own limit by naming the
        // same buff twice.
        RequireWithinLimit(stage.buff_attribute_list.size() <= 1 && stage.buff_item_list.size() <= 1 &&
                           stage.buff_bonus_list.size() <= 1 && stage.buff_enemy_swap_list.empty());
        for (const auto [attribute, number] : stage.buff_attribute_list) {
            RequireSense(std::ranges::count(buffAttributes, attribute) && number >= 0);
            RequireWithinLimit(number <= 1 && ++stagesByAttribute[attribute] <= BaseMap::stagesPerAttribute);
        }
        for (const auto [type, number] : stage.buff_item_list) {
            RequireSense(std::ranges::count(buffItemTypes, type) && number >= 0);
            // The stage's limit is tested before the number is added, so a huge number never
            // reaches the sum. Stages with 3 and 2 items of one type make 5 and pass, and one more
            // of that type on a third stage is rejected.
            RequireWithinLimit(number <= BaseMap::itemsPerStage &&
                               (itemsByType[type] += number) <= BaseMap::itemsPerType);
        }
        for (const auto [type, number] : stage.buff_bonus_list) {
            RequireSense(type == BUFF_BONUS_TYPE::POWER && number >= 0);
            // The bonus power is one stock for the whole map, so the sum runs over all stages.
            RequireWithinLimit(number <= BaseMap::bonusPerStage && (bonusPower += number) <= base.bonus_stock);
        }
    }
}

// The heroes that the player lacks join them, as the parties 2 and 3. Taking turns parts the two forms of one hero.
void Recruit(Player& player, const Tables& tables, std::int64_t now) {
    constexpr int ranksAheadOfRecruits = 6;
    constexpr int highestLevel = 30;
    Possessions owned(player, tables, now);
    std::vector<std::int64_t> ids;
    for (const CacheMasterCharacter& hero : tables.master.master_character) {
        if (ids.size() == 6 || FindRow(player.characters, &UserCharacter::character_id, hero.character_id)) continue;
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = hero.character_id, .number = 1});
        // The hero just received is taken to be the last in the list. Rank 20 gives level 14, rank
        // 3 gives 1, and from rank 36 on it stays at 30.
        player.characters.back().level = std::clamp(player.rank - ranksAheadOfRecruits, 1, highestLevel);
        ids.push_back(player.characters.back().user_character_id);
    }
    // If the player lacked fewer than six heroes, the places left over get id 0.
    ids.resize(6);
    owned.FormParty(
        CommonConstant::PARTY_TYPE::PVP, 2,
        {.main1_user_character_id = ids[0], .main2_user_character_id = ids[2], .main3_user_character_id = ids[4]});
    owned.FormParty(
        CommonConstant::PARTY_TYPE::PVP, 3,
        {.main1_user_character_id = ids[1], .main2_user_character_id = ids[3], .main3_user_character_id = ids[5]});
}

// From the boss backwards. The seasoned party 1 takes the field only at the higher ranks.
std::vector<int> PartiesAtRank(int rank) {
    if (rank < 10) return {2};
    if (rank < 20) return {2, 3};
    return rank < 30 ? std::vector{1, 2} : std::vector{1, 2, 3};
}

// A stage whose party was dissolved falls vacant, but never the boss's: party 1, which always has a leader, moves
// there.
void DropDissolvedParties(PvpSave& plan, const Map& board, const Player& owner) {
    // A stage that was vacant already takes the same path, so a boss stage without a party gets
    // party 1 as well.
    for (PvpSaveStage& stage : plan.stage_list) {
        const UserPartyPvp* party = FindRow(owner.pvpParties, &UserPartyPvp::party_no, stage.party_no);
        if (party && !party->main_member_list.empty()) continue;
        stage.party_no = 0;
        if (FindRow(board.stage_list, &Stage::stage_id, stage.stage_id)->stage_type != STAGE_TYPE::BOSS) continue;
        // Party 1 leaves its old stage first, or it would stand on two. If it held the second
        // stage and the boss's party 3 is dissolved, the boss gets 1 and the second stage falls
        // vacant.
        if (PvpSaveStage* left = FindRow(plan.stage_list, &PvpSaveStage::party_no, 1)) left->party_no = 0;
        stage.party_no = 1;
    }
}

} // namespace

std::optional<PvpSave> PlanOf(const Tables& tables, const Player& owner) {
    const std::optional<PvpSave>& saved = owner.Area<DefencePlan>().saved;
    const BaseMap* base = saved ? BaseMap::Find(tables, saved->map_id) : nullptr;
    if (!base) return std::nullopt;

    const PvpSave blank = base->BlankPlan(tables);
    PvpSave plan = *saved;
    if (!FindRow(tables.master.master_map_bg, &CacheMasterMapBg::map_bg_id, plan.map_bg_id))
        plan.map_bg_id = blank.map_bg_id;
    // Starting from the blank stages keeps the board's present order: a saved stage that has left
    // the board is dropped, and a new one comes in blank.
    plan.stage_list = blank.stage_list;
    for (PvpSaveStage& stage : plan.stage_list) {
        const PvpSaveStage* planned = FindRow(saved->stage_list, &PvpSaveStage::stage_id, stage.stage_id);
        // Kept before the saved stage overwrites it, for the case that the saved picture is gone.
        const int plainVignette = stage.vignette_id;
        if (planned) stage = *planned;
        if (!FindRow(tables.master.master_map_vignette, &CacheMasterMapVignette::map_vignette_id, stage.vignette_id))
            stage.vignette_id = plainVignette;
    }
    std::erase_if(plan.comment_list, [&](const SetComment& word) {
        return word.comment_id != 0 && // A blank one.
               !FindRow(tables.master.master_comment, &CacheMasterComment::comment_id, word.comment_id);
    });
    // Comes after the stages are rebuilt, since it counts on finding each of them on the board.
    DropDissolvedParties(plan, LayOutMap(tables, plan.map_id), owner);
    return plan;
}

// `CheckLooks` must come before `CheckParties`, which relies on the plan having the same stages as
// the board.
void RequireSoundPlan(const Call& call, const PvpSave& plan) {
    const BaseMap& base = BaseMap::Of(call.tables, plan.map_id);
    const Map board = LayOutMap(call.tables, plan.map_id);
    CheckWords(call, plan);
    CheckLooks(call, plan, board);
    CheckParties(call, plan, board, base);
    CheckBuffs(plan, base);
}

void FortifyNeighbour(Player& player, const Tables& tables, const std::vector<BaseMap>& boards, std::int64_t now) {
    static constexpr std::array places{"の庭", "の砦", "の迷宮", "の大要塞"};
    // Ranks 0 to 9 give tier 0, and from 30 on it stays at 3, the last of the four places. Tier 3
    // also equals `itemsPerStage`, so the items set below keep within a stage's limit.
    const int tier = std::min(player.rank / 10, 3);
    const auto fitting = RowsWith(boards, &BaseMap::stage_num, tier < 3 ? 6 : 8);
    // Leaves before any heroes are recruited, so a player without a fitting board stays unchanged.
    if (fitting.empty()) return;
    Recruit(player, tables, now);

    // The id picks the board, so with the same list of boards a player of the same tier gets the
    // same one again.
    PvpSave plan = fitting[player.id % fitting.size()].BlankPlan(tables);
    plan.map_name = player.name + places[tier];
    for (const int word : player.commentIds)
        plan.comment_list.push_back({.slot_no = static_cast<int>(plan.comment_list.size()) + 1, .comment_id = word});
    // The list is filled from its end, where the boss is expected, so the first party number goes
    // to the boss.
    auto stage = plan.stage_list.rbegin();
    for (const int number : PartiesAtRank(player.rank)) {
        stage->party_no = number;
        // The party number picks the item type, so no two stages here use the same one and the
        // limit per type isn't reached.
        stage->buff_item_list = {{buffItemTypes[number - 1], tier}};
        // One point for five ranks: rank 27 gives 5, and from rank 50 on it stays at 10.
        stage->buff_bonus_list = {{BUFF_BONUS_TYPE::POWER, std::min(player.rank / 5, BaseMap::bonusPerStage)}};
        ++stage;
    }
    player.Area<DefencePlan>().saved = std::move(plan);
}

} // namespace orvane::sample
