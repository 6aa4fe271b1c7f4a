/*
 * Serves a co-op battle from the fight until its members have their rewards: calls for yells,
 * retries that are paid or earned, and the closing report. Continue and End load the caller's
 * CoopBattle into a local, change it and its members there, and write it back with Save. End
 * drives the rest: TakeReport settles damage and outcome, Fighters turns the members into the
 * result list, and Reward pays the caller from the multi_reward table. A member may report more
 * than once, so what was given is kept in the CoopMember and only the difference is handed over.
 */
#include "engine/base/Numbers.h"
#include "engine/data/Record.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/room/BattleMaster.h"
#include "game/server/room/RelayRoomData.h"
#include "sample/server/Amount.h"
#include "sample/server/battle/Feasible.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/coop/YellBoard.h"
#include "sample/server/coop/YellBox.h"
#include "sample/server/quests/Experience.h"
#include "sample/server/rewards/Deeds.h"

namespace orvane::sample {
namespace {

using namespace api;
using namespace CommonConstant;

// Rows are picked by multi_battle_id together with reward_type, and several may match. type, id
// and number describe one gift, while exp is summed separately and goes to the player's rank.
struct RewardRow {
    int multi_battle_id = 0;
    int reward_type = 0; // MULTI_BATTLE_REWARD_TYPE
    int type = 0;        // RESOURCE_TYPE
    int id = 0;
    int number = 0;
    int exp = 0;
};
const Table<RewardRow> rewards("multi_reward");

constexpr int membersARetry = 4;

// battle is tested before it is dereferenced, so an empty optional gets the same refusal as a
// battle that the caller is not in.
void RequireMember(const Call& call, std::optional<CoopBattle>& battle) {
    Require(battle && battle->MemberWith(call.player.id), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "参加中のマルチバトルがありません。");
}

// End does not use this, as it looks the battle up with AwaitingCaller, but both rely on
// RequireMember. After it, the result of MemberWith for the caller can be dereferenced.
CoopBattle RequireBattle(Call& call) {
    std::optional<CoopBattle> battle = CoopBattle::OfCaller(call);
    RequireMember(call, battle);
    return std::move(*battle);
}

// Yells

UpdateUserOnly AskForYells(Call& call, const MultiSendSupportRequestRequest& request) {
    const CoopBattle battle = RequireBattle(call);
    std::vector<std::int64_t> members;
    for (const CoopMember& member : battle.members) members.push_back(member.userId);
    YellBoard(call).Post(battle.resultId, request.param.yell_type, std::move(members));
    return {};
}

Reply<MultiGetYellRequest> GetYells(Call& call, const MultiGetYellRequest&) {
    return {.multi_yell_list = YellBoard(call).YellsFor(RequireBattle(call).resultId)};
}

// Retries

// The master grants them in the room's table, which the server does not see: this counts all that it may have granted.
int RightsOf(Call& call, const CoopBattle& battle, const CoopMember& member) {
    // Whole division: 3 members give no retry, 4 to 7 give one, 8 give two. Each matching tier
    // adds one more, so an annihilation yell with yell_number 30 counts twice if tiers begin at 10
    // and at 30.
    int granted = int(battle.members.size()) / membersARetry;
    for (const MultiYell& yell : YellBoard(call).YellsFor(battle.resultId))
        for (const CacheMasterMultiBattleYellBenefit& tier : call.master.master_multi_battle_yell_benefit)
            granted += yell.yell_type == MULTI_YELL_TYPE::ANNIHILATION && tier.benefit_type == yell.yell_type &&
                       tier.yell_number_min <= yell.yell_number;
    // What was used is taken off before the limits apply, so MaxRetryNum caps what is left and not
    // the total granted. More used than granted gives 0.
    return std::clamp(granted - member.rightsUsed, 0, RelayRoomData::MaxRetryNum);
}

Reply<MultiContinueRequest> Continue(Call& call, const MultiContinueRequest& request) {
    CoopBattle battle = RequireBattle(call);
    Require(battle.IsRunning(call.now), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
            "バトルはすでに終了しています。");
    CoopMember& member = *battle.MemberWith(call.player.id);
    // A right is only counted and costs no quartz; the other way charges the price. A type that is
    // neither is refused.
    if (request.param.multi_continue_type == MULTI_CONTINUE_TYPE::RETRY_RIGHT) {
        Require(RightsOf(call, battle, member) > 0, ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH,
                "リトライ権がありません。");
        ++member.rightsUsed;
    } else {
        RequireSense(request.param.multi_continue_type == MULTI_CONTINUE_TYPE::PRICE);
        // The shares of free and bought quartz are worked out from the balances before and after
        // the spending. If free falls from 30 to 0 and bought from 100 to 80, freePaid becomes 30
        // and boughtPaid 20.
        const auto [free, bought] = std::pair(call.player.freeQuartz, call.player.paidQuartz);
        call.Owned().SpendQuartz(MULTI_BATTLE_CONTINUE_PRICE);
        member.roseAt = call.now;
        // The previous payment moves into the sums first, since freePaid and boughtPaid are then
        // overwritten with the latest payment alone.
        member.freePaidBefore += member.freePaid;
        member.boughtPaidBefore += member.boughtPaid;
        member.freePaid = free - call.player.freeQuartz;
        member.boughtPaid = bought - call.player.paidQuartz;
    }
    battle.Save(call);
    return {.multi_continue = {.quartz_charge = call.player.paidQuartz,
                               .quartz_free = call.player.freeQuartz,
                               .retry_right_number = RightsOf(call, battle, member)}};
}

// The end

// Each member reports everybody, and may have missed another's last second. All are to see the same result, so the
// first word on each holds, unless a later one makes it a victory.
void TakeReport(Call& call, CoopBattle& battle, const std::vector<MultiClearMember>& report) {
    // The caller must already be known as a member, which End checks first. This comes before the
    // early return, so a member is marked as out even when the outcome is already settled.
    battle.MemberWith(call.player.id)->isOut = true;
    if (battle.outcome) return;
    const std::vector<CoopMember> before = battle.members;
    const std::vector<CoopStage> stages = battle.Stages(call);
    for (const MultiClearMember& told : report)
        if (CoopMember* member = battle.MemberWith(told.user_id)) {
            const MultiBattleStage& stage = RequireRow(stages, &CoopStage::userId, told.user_id).stage;
            // The ceiling comes from the member's characters and the time since they set out. With
            // a ceiling of 500, a claim of 900 counts as 500 and one of -5 as 0. A user_id that is
            // not in the battle is skipped.
            const std::int64_t most =
                MostDamage(call.master, stage.user_character_list, SecondsFought(member->startTime, call.now));
            const int damage = ClampToInt(std::clamp<std::int64_t>(told.total_damage, 0, most));
            member->damage = std::max(member->damage.value_or(0), damage);
        }
    battle.Decide(call);
    // A victory keeps the raised damages. Otherwise a member with 300 before and 500 in this
    // report goes back to 300, while one without a number yet keeps the new one. The lists are
    // matched by place, so Decide must leave the order of members alone.
    if (battle.outcome == MULTI_BATTLE_RESULT::WIN) return;
    for (std::size_t place = 0; place < before.size(); ++place)
        if (before[place].damage) battle.members[place].damage = before[place].damage;
}

// All who have paid to take part, however they left.
std::vector<MultiResultMember> Fighters(Call& call, const CoopBattle& battle) {
    std::vector<MultiResultMember> fighters;
    const std::vector<CoopStage> stages = battle.Stages(call);
    for (const CoopMember& member : battle.members) {
        const std::optional<Player> player = call.accounts.Find(member.userId);
        // An account that is not found is left out, and so is missing from participant_number too.
        if (!player) continue;
        const int damage = member.damage.value_or(0);
        // Leader and level come from the party stored for this battle, not from the player as they
        // are now, so later changes to the character do not show in the result.
        const MultiBattleStage& stage = RequireRow(stages, &CoopStage::userId, member.userId).stage;
        const std::int64_t leaderId = stage.player_party.main_character_list.at(0).user_character_id;
        const UserCharacter& leader =
            RequireRow(stage.user_character_list, &UserCharacter::user_character_id, leaderId);
        fighters.push_back({.user_id = player->id,
                            .user_name = player->name,
                            .rank = member.rank,
                            .character_id = leader.character_id,
                            .level = leader.level,
                            .total_damage = damage,
                            .capture_point = MultiBattleRule::GetContributionValue({.total_damage = damage}),
                            .generation_flag = player->id == battle.hostId});
    }
    return fighters;
}

bool IsMostValuable(const MultiResult& result, std::int64_t userId) {
    // A tie makes everybody at the top most valuable: with 500, 500 and 300, the first two are. A
    // user missing from the list is not.
    const MultiResultMember* own = FindRow(result.result_member, &MultiResultMember::user_id, userId);
    return own && std::ranges::none_of(result.result_member, [&](const MultiResultMember& other) {
               return other.capture_point > own->capture_point;
           });
}

std::vector<int> RewardTypes(const MultiResult& result, bool isHost, bool isBest) {
    using enum MULTI_BATTLE_REWARD_TYPE;
    // participant_number must be filled in before this, since the types for a full room depend on
    // it. A host who wins in a full room with the best score gets five types; a guest who loses in
    // one that is not full gets only DEFEAT_ENTRY.
    const bool isWon = result.result == MULTI_BATTLE_RESULT::WIN;
    std::vector<int> types;
    if (isHost) types.push_back(isWon ? VICTORY_GENERATOR : DEFEAT_GENERATOR);
    if (isWon && isBest) types.push_back(MVP_ATTACK);
    if (isWon) types.push_back(VICTORY);
    if (result.participant_number >= result.multi_battle.max_join_number)
        types.push_back(isWon ? VICTORY_ENTRY_MAX : DEFEAT_ENTRY_MAX);
    types.push_back(isWon ? VICTORY_ENTRY : DEFEAT_ENTRY);
    return types;
}

// What is left of a gift, less what has been given before.
Gift Without(std::vector<Gift>& given, Gift gift) {
    for (Gift& former : given) {
        if (former.type != gift.type || former.id != gift.id) continue;
        // The earlier gift is used up along the way: 3 given before and 5 due leave 2 to hand
        // over, and the 3 becomes 0, so it is not taken off another row for the same thing.
        const int common = std::min(former.number, gift.number);
        former.number -= common;
        gift.number -= common;
    }
    return gift;
}

// A member who was beaten before the others won has had a defeat's rewards, and gets what is missing.
void Reward(Call& call, const CoopBattle& battle, CoopMember& member, MultiResult& result) {
    const bool isBest = IsMostValuable(result, call.player.id);
    // Taken out and emptied, because the loop writes the list anew. It stores whole numbers, not
    // differences, so a further report is measured against everything already earned.
    std::vector<Gift> given = std::exchange(member.rewards, {});
    int exp = 0;
    for (const int type : RewardTypes(result, call.player.id == battle.hostId, isBest)) {
        MultiRewardArray& group = result.multi_reward.emplace_back(type);
        for (const RewardRow& row : call.tables[rewards]) {
            if (row.multi_battle_id != battle.multiBattleId || row.reward_type != type) continue;
            AddTo(exp, row.exp);
            member.rewards.push_back({.type = row.type, .id = row.id, .number = row.number});
            const Gift gift = Without(given, member.rewards.back());
            if (gift.number == 0) continue;
            group.reward_list.push_back(call.Owned().HandOver(gift, "マルチバトルの報酬です。"));
        }
    }
    // Experience follows the same rule: 100 had with the defeat and 150 due now award 50, and a
    // lower sum awards 0. member.exp takes the new sum in the same step.
    result.levelup_user =
        MakeShared<LevelUpUser>(AwardRankExperience(call, std::max(exp - std::exchange(member.exp, exp), 0)));

    // What follows happens on the first reward only. Gifts and experience can be topped up by a
    // later report, but yells and deeds would be counted twice.
    if (std::exchange(member.isRewarded, true)) return;
    for (const MultiYell& yell : YellBoard(call).YellsFor(battle.resultId)) YellBox::Of(call).Receive(yell.yell_number);
    NoteDeed(call, {CHALLENGE_TYPE::MULTI_COUNT});
    if (isBest) NoteDeed(call, {CHALLENGE_TYPE::MULTI_MVP_COUNT});
}

// A report without any members comes from one who has not seen the end. There is no result for them if the others are
// still fighting, or if the service has broken the battle off.
Reply<MultiEndRequest> End(Call& call, const MultiEndRequest& request) {
    const std::vector<MultiClearMember>& report = request.param.multi_clear_member;
    std::optional<CoopBattle> battle = CoopBattle::AwaitingCaller(call);
    RequireMember(call, battle);
    TakeReport(call, *battle, report);

    // Copied before anything is reimbursed or handed over, because GainsSince compares the player
    // with this copy at the end.
    const Player before = call.player;
    MultiResult result{.result = battle->outcome.value_or(MULTI_BATTLE_RESULT::LOSE),
                       .multi_battle =
                           CoopQuest::Of(call.tables, battle->multiBattleId).Describe(call.player, call.now)};
    // An outcome or a report gives a result to show. With neither, the list stays empty and nobody
    // is rewarded; a battle that no longer runs is then reimbursed.
    if (battle->outcome || !report.empty())
        result.result_member = Fighters(call, *battle);
    else if (!battle->IsRunning(call.now))
        battle->Reimburse(call);
    result.participant_number = static_cast<int>(result.result_member.size());

    if (!result.result_member.empty()) Reward(call, *battle, *battle->MemberWith(call.player.id), result);
    // Without an outcome the member does not count as having seen the end, which leaves room for a
    // second report once the battle is decided.
    battle->MemberWith(call.player.id)->hasSeenEnd = battle->outcome.has_value();
    battle->Save(call);
    CoopLog& log = call.player.Area<CoopLog>();
    if (log.resultId == battle->resultId) log.Leave();
    if (battle->outcome) std::erase(log.left, battle->resultId);
    return {.update_user = call.Owned().GainsSince(before), .multi_result = std::move(result)};
}

const Routes coopBattleRoutes{AskForYells, Reads(GetYells), Continue, End};

} // namespace
} // namespace orvane::sample
