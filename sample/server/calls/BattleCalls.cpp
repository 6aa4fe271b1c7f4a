// The client fights a battle and reports how it stands. The server keeps those figures within what is possible, and
// says what they mean: a defeat, a win or an escape.

#include "engine/data/Record.h"
#include "game/server/requests/BattleRequests.h"
#include "sample/server/Amount.h"
#include "sample/server/Secrets.h"
#include "sample/server/arena/Attack.h"
#include "sample/server/battle/Feasible.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/defence/DefendedMap.h"
#include "sample/server/defence/StageBuffs.h"
#include "sample/server/maps/MapRun.h"
#include "sample/server/quests/QuestRun.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {

// A battle that was lost and continued ends twice, and its second report counts the first one's feats again.
struct ReportedFeats {
    static constexpr std::string_view area = "reportedFeats";

    int clockBreaks = 0;
    int bulletTimes = 0;
};

namespace {

using namespace api;
using CommonConstant::BATTLE_RESULT;
using CommonConstant::MAP_ACTION_TYPE;
using CommonConstant::STAGE_TYPE;
using CommonConstant::TREASURE_BOX_RARITY;
using CommonConstant::TREASURE_BOX_TYPE;

// What a won stage adds to a run. A run holds its boxes in one entry: a heap of wooden ones, or on a treasure quest a
// single box that grows finer with each win in time.

constexpr int maxItems = 5;

int NextRarity(int rarity) {
    return rarity == TREASURE_BOX_RARITY::WOOD ? TREASURE_BOX_RARITY::SILVER
                                               : std::min<int>(rarity + 1, TREASURE_BOX_RARITY::RAINBOW);
}

std::vector<TreasureBox> Wooden(int number) {
    if (number <= 0) return {};
    return {{.treasure_box_type = TREASURE_BOX_TYPE::NORMAL,
             .treasure_box_rarity = TREASURE_BOX_RARITY::WOOD,
             .treasure_box_rarity_before = TREASURE_BOX_RARITY::NONE,
             .number = number}};
}

// The entry with which a run of that quest begins. Without a rarity, the map shows no box.
TreasureBox NoBoxesYet(const CacheMasterQuest& quest) {
    return {quest.treasure_flag != 0 ? TREASURE_BOX_TYPE::STEP : TREASURE_BOX_TYPE::NORMAL};
}

// What a win would drop, within the invincible time and after it.
DropTreasureBox DropsOf(const StageBattle& battle, const TreasureBox& held) {
    if (held.treasure_box_type != TREASURE_BOX_TYPE::STEP)
        return {.invincible_list = Wooden(battle.boxes), .not_invincible_list = Wooden(battle.late_boxes)};

    // A stage that would give two boxes gives two steps; a late win only makes sure that there is a box.
    const int before = held.treasure_box_rarity;
    int finer = before;
    for (int step = 0; step < battle.boxes; ++step) finer = NextRarity(finer);
    return {.invincible_list = {{.treasure_box_type = TREASURE_BOX_TYPE::STEP,
                                 .treasure_box_rarity = finer,
                                 .treasure_box_rarity_before = before,
                                 .number = 1}},
            .not_invincible_list = {{.treasure_box_type = TREASURE_BOX_TYPE::STEP,
                                     .treasure_box_rarity = std::max<int>(before, TREASURE_BOX_RARITY::WOOD),
                                     .treasure_box_rarity_before = before,
                                     .number = 1}}};
}

void PickUp(TreasureBox& held, const TreasureBox& dropped) {
    if (dropped.treasure_box_type == TREASURE_BOX_TYPE::STEP) {
        held = dropped;
    } else {
        held.treasure_box_rarity = dropped.treasure_box_rarity;
        AddTo(held.number, dropped.number);
    }
}

// Of one kind of item. A negative number takes some away; the count stays within the item bar's lamps.
void AddItems(std::vector<StageBuff>& held, int itemType, int number) {
    StageBuff* item = FindRow(held, &StageBuff::buff_type, itemType);
    if (!item && number > 0) item = &held.emplace_back(itemType);
    if (item) item->number = std::clamp(item->number + number, 0, maxItems);
}

using Report = BattleEndRequest::RequestParam;

constexpr int mostFeats = 999;    // Of one kind, in one battle.
constexpr int openingSeconds = 3; // Nobody strikes sooner after "battle/start".
constexpr int secondsFought = 5;  // At least, by who continues.

// The run as it stands, seen from one stage and one party.
BattleStage Describe(const Call& call, const Map& map, const Stage& stage, const SortieParty& party) {
    const StageBattle& battle = StageBattle::Of(call.tables, map.map_id, stage.stage_id);
    const MapPlayer& side = OwnSide(map);
    return {.stage_id = stage.stage_id,
            .stage_type = stage.stage_type,
            .stage_attribute = stage.stage_attribute,
            .stage_bg_id = IsAttack(map) ? BattleGroundOf(call.master, map) : battle.stage_bg_id,
            .invincible_time = side.invincible_time,
            .player_party = party,
            .guardian_gauge = side.guardian_gauge,
            .gear_gauge = side.gear_gauge,
            .helper_list = map.helper_list,
            .enemy_party = stage.enemy_party,
            .pvp_enemy_party = stage.pvp_enemy_party,
            .buff_list = stage.pvp_enemy_party ? BattleBuffsOf(stage) : std::vector<BuffEffect>(),
            .buff_item_list = map.buff_item_list,
            .treasure_box_list = map.treasure_box_list,
            .drop_treasure_box = DropsOf(battle, map.treasure_box_list.at(0))};
}

const BattleStage& Open(Call& call, const Map& map, const Stage& stage, const SortieParty& party,
                        std::int64_t startTime) {
    return call.player.Area<MapRun>()
        .openBattle.emplace(RandomText(16), Describe(call, map, stage, party), startTime)
        .stage;
}

void SendOut(Map& map, SortieParty& party, int startStageId) {
    if (party.sortie_flag) return;
    Require(std::ranges::count_if(OwnSide(map).party_list, &SortieParty::sortie_flag) < map.sortie_party_max,
            ERROR_CODE::FAILED, "これ以上パーティを出撃させられません。");
    party.sortie_flag = true;
    party.current_stage_id = startStageId;
}

// The client does not report moves over cleared stages, so a party may come from anywhere.
Reply<BattleStartRequest> StartBattle(Call& call, const BattleStartRequest& request) {
    OpenMap& run = RequireRun(call);
    const Stage& stage = StageOf(run.map, request.param.stage_id);
    SortieParty& party = PartyOf(run.map, request.param.party_no);
    RequireSense(party.hp_total > 0);
    if (stage.stage_type == STAGE_TYPE::START) {
        SendOut(run.map, party, stage.stage_id);
        return {.map_action_type = MAP_ACTION_TYPE::MOVE,
                .map_move_result = {.sortie_party_list = OwnSide(run.map).party_list}};
    }

    RequireSense(party.sortie_flag && !stage.clear_flag && IsWithinReach(run.map, stage.stage_id));
    if (run.map.treasure_box_list.empty())
        run.map.treasure_box_list = {
            NoBoxesYet(RequireRow(call.master.master_quest, &CacheMasterQuest::quest_id, run.questId))};
    call.player.Area<ReportedFeats>() = {};
    return {.map_action_type = MAP_ACTION_TYPE::BATTLE_START,
            .battle_stage = Open(call, run.map, stage, party, call.now)};
}

void TakeOwnFigures(Map& map, SortieParty& party, const Report& report) {
    MapPlayer& side = OwnSide(map);
    party.hp_total = std::clamp(report.remnant_hp, 0, party.hp_max_total);
    side.invincible_time = std::clamp(report.invincible_time, 0, side.invincible_time);
    side.guardian_gauge.num = std::clamp(report.remnant_guardian_gauge, 0, side.guardian_gauge.max);
    side.gear_gauge.num = std::clamp(report.remnant_gear_gauge, 0, side.gear_gauge.max);

    for (const auto& support : report.party_status.support_character_list)
        if (auto* member = FindRow(party.support_character_list, &PartyCharacter::slot_no, support.slot_no))
            member->cool_down_count = std::max(support.cool_down_count, 0);
    for (const auto& helper : report.party_status.helper_character_list)
        for (HelperUserCharacter& lent : map.helper_list) lent.cool_down_count = std::max(helper.cool_down_count, 0);
    for (const SetBuffItem& used : report.use_item_list)
        AddItems(map.buff_item_list, used.buff_item_type, -std::max(used.number, 0));
}

int EnemyHpOf(const Stage& stage) {
    if (stage.pvp_enemy_party) return stage.pvp_enemy_party->hp_total;
    int hp = 0;
    for (const BattleEnemy& enemy : stage.enemy_party.enemy_list) AddTo(hp, enemy.hp);
    return hp;
}

// Gives what is left. An enemy of whom nothing is said stands as before. Another player's party has one HP for all its
// members, which is reported for the slot 0.
int TakeEnemyHp(Stage& stage, const Report& report) {
    if (const Shared<PlayerEnemyParty>& defenders = stage.pvp_enemy_party) {
        if (const auto* told = FindRow(report.enemy_list, &EnemyStatus::slot_no, 0))
            defenders->hp_total = std::clamp(told->hp, 0, defenders->hp_max_total);
        return defenders->hp_total;
    }
    EnemyParty& party = stage.enemy_party;
    party.hp_total = 0;
    for (BattleEnemy& enemy : party.enemy_list) {
        if (const auto* told = FindRow(report.enemy_list, &EnemyStatus::slot_no, enemy.slot_no))
            enemy.hp = std::clamp(told->hp, 0, enemy.hp_max);
        AddTo(party.hp_total, enemy.hp);
    }
    return party.hp_total;
}

void TakeFeats(Call& call, const Report& report) {
    ReportedFeats& known = call.player.Area<ReportedFeats>();
    const ReportedFeats all{std::clamp(report.clock_break, known.clockBreaks, mostFeats),
                            std::clamp(report.bullet_time, known.bulletTimes, mostFeats)};
    NoteFeats(call, all.clockBreaks - known.clockBreaks, all.bulletTimes - known.bulletTimes);
    known = all;
}

// The party moves on to the stage and takes its spoils. After a defeat or an escape it stays where it came from.
BattleResult Conquer(Call& call, Map& map, Stage& stage, SortieParty& party) {
    const StageBattle& battle = StageBattle::Of(call.tables, map.map_id, stage.stage_id);
    MapPlayer& side = OwnSide(map);
    for (const BattleEnemy& enemy : stage.enemy_party.enemy_list)
        NoteDeed(call, {CHALLENGE_TYPE::KILL_TARGET_ENEMY, enemy.enemy_id});
    stage.clear_flag = true;
    party.current_stage_id = stage.stage_id;
    side.guardian_gauge.num = std::min(side.guardian_gauge.num + battle.guardian_points, side.guardian_gauge.max);

    TreasureBox& held = map.treasure_box_list.at(0);
    const DropTreasureBox drops = DropsOf(battle, held);
    const auto& dropped = side.invincible_time > 0 ? drops.invincible_list : drops.not_invincible_list;
    for (const TreasureBox& box : dropped) PickUp(held, box);
    for (const StageBuff& item : stage.buff_list) AddItems(map.buff_item_list, item.buff_type, item.number);
    return {.battle_result = BATTLE_RESULT::WIN,
            .get_reward_buff_item_list = stage.buff_list,
            .get_reward_treasure_box_list = dropped};
}

Reply<BattleEndRequest> EndBattle(Call& call, const BattleEndRequest& request) {
    const Report& report = request.param;
    Map& map = RequireRun(call).map;
    const auto battle = std::exchange(call.player.Area<MapRun>().openBattle, std::nullopt);
    Require(battle && battle->stage.stage_id == report.stage_id &&
                battle->stage.player_party.party_no == report.party_no,
            ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "進行中のバトルがありません。");
    Stage& stage = StageOf(map, report.stage_id);
    SortieParty& party = PartyOf(map, report.party_no);
    TakeOwnFigures(map, party, report);
    const int enemyHpBefore = EnemyHpOf(stage);
    const int enemyHp = TakeEnemyHp(stage, report);
    RequireSense(enemyHpBefore - enemyHp <= MostDamage(call.master, map.character_list,
                                                       SecondsFought(battle->startTime, call.now) - openingSeconds));
    TakeFeats(call, report);

    const bool isWon = party.hp_total > 0 && enemyHp == 0;
    const int otherwise = party.hp_total > 0 ? BATTLE_RESULT::DRAW : BATTLE_RESULT::LOSE;
    const auto result = MakeShared<BattleResult>(isWon ? Conquer(call, map, stage, party) : BattleResult{otherwise});
    result->battle_stage = Describe(call, map, stage, party);
    result->sortie_party = party;
    const bool hasBossFallen = isWon && stage.stage_type == STAGE_TYPE::BOSS;
    if (IsAttack(map)) {
        RecordBattle(call.player.Area<OpenAttack>().record.value(), map, stage, party, report);
        AttackEnd end = hasBossFallen || IsRepelled(map) ? FinishAttack(call, hasBossFallen) : AttackEnd();
        return {.update_user = std::move(end.update_user),
                .battle_result = result,
                .pvp_result = end.pvp_result,
                .change_result = end.change_result};
    }
    if (!hasBossFallen) return {.battle_result = result};

    QuestEnd end = FinishQuest(call, map);
    CloseRun(call.player);
    return {.update_user = std::move(end.update_user),
            .battle_result = result,
            .quest_result = end.quest_result,
            .change_result = end.change_result};
}

// The enemies stand as the lost battle's end has left them, and may fall at once.
Reply<BattleContinueRequest> ContinueBattle(Call& call, const BattleContinueRequest& request) {
    OpenMap& run = RequireRun(call);
    Require(run.mayContinue, ERROR_CODE::FAILED, "このクエストではコンティニューできません。");
    const Stage& stage = StageOf(run.map, request.param.stage_id);
    const SortieParty& party = PartyOf(run.map, request.param.party_no);
    RequireSense(party.hp_total == 0 && !stage.clear_flag);

    const BattleContinue granted = Refill(call);
    Open(call, run.map, stage, party, call.now - openingSeconds - secondsFought);
    return {.battle_continue = granted};
}

// The battle begins anew, as it stood at its start or at its last continue.
Reply<BattleResumeRequest> ResumeBattle(Call& call, const BattleResumeRequest& request) {
    const std::optional<OpenBattle>& battle = call.player.Area<MapRun>().openBattle;
    Require(battle && battle->token == request.param.battle_token, ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "中断したクエストを再開できませんでした。");
    call.player.Area<ReportedFeats>() = {};
    return {.map_action_type = MAP_ACTION_TYPE::BATTLE_START, .battle_stage = battle->stage};
}

const Routes battleRoutes{StartBattle, EndBattle, ContinueBattle, ResumeBattle};

} // namespace
} // namespace orvane::sample
