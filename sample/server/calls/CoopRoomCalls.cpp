// Co-op up to the start of the battle: the quests, the rooms, and setting out.

#include "game/server/requests/MultiRequests.h"
#include "sample/server/Friendships.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/coop/YellBoard.h"
#include "sample/server/maps/MapParties.h"
#include "sample/server/rooms/RoomService.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::MULTI_BATTLE_RESUME_STATUS;
using CommonConstant::MULTI_BATTLE_ROOM_STATUS;

// A running battle can be entered again, and one that has ended still owes the caller its closing
// report. With no battle waiting, the default status goes out.
MultiResumeStatus ResumeStatus(Call& call) {
    const auto battle = CoopBattle::AwaitingCaller(call);
    if (!battle) return {};
    return {.resume_status =
                battle->IsRunning(call.now) ? MULTI_BATTLE_RESUME_STATUS::RESUME : MULTI_BATTLE_RESUME_STATUS::REWARD,
            .multi_resume = {.multi_battle_result_id = battle->resultId,
                             .room_id = battle->roomId,
                             .multi_battle_id = battle->multiBattleId}};
}

Reply<MultiTopRequest> GetCoopTop(Call& call, const MultiTopRequest&) {
    NoteReturn(call);
    Reply<MultiTopRequest> reply{.multi_resume_status = ResumeStatus(call),
                                 .support_request_number = SupportRequestCount(call),
                                 .app_id = std::string(RoomService::appId)};
    // The list is built from the master table alone, so the stamps are the same for every player.
    for (const CacheMasterStamp& stamp : call.master.master_stamp)
        if (stamp.initial_flag) reply.user_stamp_list.push_back({stamp.stamp_id});
    return reply;
}

// The client opens its list on the limited quests if there are any. One that is locked would hide from a newcomer what
// they can play.
bool IsOnOffer(const Player& player, const CoopQuest& quest) {
    // Only limited quests are held back: one that needs rank 30 is missing for a player of rank
    // 29, while an ordinary quest of rank 30 is still listed.
    return quest.multi_battle_type != CommonConstant::MULTI_BATTLE_TYPE::LIMITED || player.rank >= quest.player_rank;
}

Reply<MultiGetRequest> GetCoopQuests(Call& call, const MultiGetRequest&) {
    Reply<MultiGetRequest> reply;
    for (const CoopQuest& quest : CoopQuest::All(call.tables))
        if (IsOnOffer(call.player, quest)) reply.multi_battle_list.push_back(quest.Describe(call.player, call.now));
    return reply;
}

// Having exactly the cost is enough. CheckStart reports the answer to the client, whereas
// RequireStamina turns it into a refusal.
bool HasStaminaFor(Call& call, const CoopQuest& quest) {
    return call.Owned().Stamina().stamina >= quest.stamina;
}

void RequireStamina(Call& call, const CoopQuest& quest) {
    Require(HasStaminaFor(call, quest), ERROR_CODE::FAILED, "スタミナが足りません。");
}

// Rank and ticket are asked of the host alone; a guest is measured by IsOpenTo and their stamina.
// PayForHosting calls this again, as the player may have changed since the room was made.
void RequireMayHost(Call& call, const CoopQuest& quest) {
    Require(call.player.rank >= quest.player_rank, ERROR_CODE::FAILED, "ランクが足りません。");
    Require(quest.IsPaidForBy(call.player), ERROR_CODE::FAILED, "募集に必要なチケットが足りません。");
}

bool IsOpenTo(Call& call, const CoopBattle& battle) {
    constexpr int leastRankOfARanker = 20;
    // The host passes whatever the conditions say. For others the tests add up: a ranker room
    // refuses rank 19 and lets rank 20 go on to the follower test.
    if (battle.hostId == call.player.id) return true;
    if (battle.conditions.ranker_flag && call.player.rank < leastRankOfARanker) return false;
    if (!battle.conditions.follower_flag) return true;
    // Following has to go both ways. The host's account is loaded only here, after the tests that
    // need nothing but the battle and the caller.
    const Player host = Existing(call.accounts.Find(battle.hostId));
    return Follows(call.tables, host, call.player) && Follows(call.tables, call.player, host);
}

Reply<MultiStartCheckRequest> CheckStart(Call& call, const MultiStartCheckRequest& request) {
    const CoopQuest& quest = CoopQuest::Of(call.tables, request.param.multi_battle_id);
    if (request.param.generation_flag) RequireMayHost(call, quest);
    // check_type is true when stamina is short, so a lack of it is an answer here and not an
    // error. Nothing is spent.
    return {.multi_start_check = {.check_type = !HasStaminaFor(call, quest), .stamina = call.Owned().Stamina()}};
}

// A host has one room. Those that were left without a word end with the next.
Reply<MultiCreateRequest> Create(Call& call, const MultiCreateRequest& request) {
    const CoopQuest& quest = CoopQuest::Of(call.tables, request.param.multi_battle_id);
    RequireMayHost(call, quest);
    // Stamina is checked but not taken: the host pays in Enlist, when setting out. A room that is
    // given up before then has cost nothing.
    RequireStamina(call, quest);
    std::vector<CoopBattle> battles = CoopBattle::AllRunning(call);
    if (auto own = CoopBattle::OfCaller(call)) battles.push_back(std::move(*own)); // Perhaps nobody has come to it.
    // Rooms of other hosts and battles that have begun are passed over. The old rooms are ended
    // before the new one is opened, so the loop cannot reach the new one.
    for (CoopBattle& former : battles)
        if (former.hostId == call.player.id && former.startedAt == 0) former.BreakUp(call);
    const CoopBattle battle = CoopBattle::Open(call, quest.multi_battle_id, request.param.multi_room_conditions);
    return {.room_id = battle.roomId, .multi_battle_result_id = int(battle.resultId)};
}

// While they gather, the room service knows first who has come and gone.
int MemberCount(const CoopBattle& battle) {
    // With 3 present and no start yet, the answer is 3, whatever joinNumber says. With nobody
    // listed, or once the battle has begun, it is joinNumber, which UpdateRoom keeps.
    return battle.startedAt == 0 && !battle.present.empty() ? int(battle.present.size()) : battle.joinNumber;
}

MultiMatchingRoomList Describe(Call& call, const CoopBattle& battle) {
    const CoopQuest& quest = CoopQuest::Of(call.tables, battle.multiBattleId);
    // The first enemy of the quest stands for the boss in the list, so a quest needs at least one;
    // at(0) throws if there is none.
    const auto& boss = RequireRow(call.master.master_enemy, &CacheMasterEnemy::enemy_id, quest.enemy_ids.at(0));
    return {.multi_battle_id = quest.multi_battle_id,
            .name = quest.name,
            .multi_battle_type = quest.multi_battle_type,
            .room_id = battle.roomId,
            .max_join_number = quest.max_join_number,
            .now_join_number = MemberCount(battle),
            .stamina = quest.stamina,
            .room_status = battle.startedAt == 0 ? MULTI_BATTLE_ROOM_STATUS::WAIT : MULTI_BATTLE_ROOM_STATUS::BATTLE,
            .max_boss_hp = boss.hp,
            .enemy_id = boss.enemy_id,
            .follower_flag = battle.conditions.follower_flag != 0};
}

Reply<MultiGetRoomListRequest> GetRooms(Call& call, const MultiGetRoomListRequest& request) {
    const int wantedId = request.param.room_id;
    Reply<MultiGetRoomListRequest> reply;
    for (CoopBattle& battle : CoopBattle::AllRunning(call)) {
        // Without a number, rooms with id_flag set stay hidden; asking for their number is the way
        // to find them. The conditions of IsOpenTo hold in both cases.
        const bool isFound = wantedId == 0 ? !battle.conditions.id_flag : battle.roomId == wantedId;
        if (isFound && IsOpenTo(call, battle) && !battle.MemberWith(call.player.id))
            reply.multi_room_list.push_back(Describe(call, battle));
    }
    return reply;
}

// A report that comes after the room has ended changes nothing.
Reply<MultiUpdateRoomInfoRequest> UpdateRoom(Call& call, const MultiUpdateRoomInfoRequest& request) {
    const auto& [roomId, info] = request.param;
    std::vector<CoopBattle> battles = CoopBattle::AllRunning(call);
    // With room number 0, the battle is found through the resultId in the caller's own log
    // instead.
    CoopBattle* battle = roomId == 0 ? FindRow(battles, &CoopBattle::resultId, call.player.Area<CoopLog>().resultId)
                                     : FindRow(battles, &CoopBattle::roomId, roomId);
    if (!battle) return {};
    // Past this point the conditions are replaced by those in the report, so neither a stranger to
    // the room nor a guest who has not set out yet may send one.
    RequireSense(battle->hostId == call.player.id || battle->MemberWith(call.player.id));
    battle->conditions = info.multi_room_conditions;
    // With a maximum of 4, a report of 0 becomes 1 and one of 9 becomes 4.
    battle->joinNumber =
        std::clamp(info.now_join_number, 1, CoopQuest::Of(call.tables, battle->multiBattleId).max_join_number);
    battle->Save(call);
    return {};
}

// By the host, or by a guest who is alone in the room. A battle that has begun goes on. The room's number is all that a
// guest knows of a host who vanished at once.
Reply<MultiBreakupRequest> BreakUp(Call& call, const MultiBreakupRequest& request) {
    // battle points either into this vector or into named, so both must outlive it. The result id
    // is tried first, and the room number serves when that finds nothing running.
    std::vector<CoopBattle> battles = CoopBattle::AllRunning(call);
    auto named = CoopBattle::Find(call, request.param.multi_battle_result_id); // Perhaps nobody has come to it.
    CoopBattle* battle =
        named && named->IsRunning(call.now) ? &*named : FindRow(battles, &CoopBattle::roomId, request.param.room_id);
    if (!battle || battle->startedAt != 0) return {};
    // The comparison is of whole lists: a guest passes only if present holds their id and nothing
    // else. One more person in the room, or an empty list, leaves the decision to the host.
    RequireSense(battle->hostId == call.player.id || battle->present == std::vector{call.player.id});
    battle->BreakUp(call);
    return {};
}

MultiBattleStage BuildStage(Call& call, const CoopQuest& quest, int partyNo) {
    // A scratch map for this call: BringParties fills its character_list, which is copied into the
    // stage below, so it has to run before the stage is put together.
    Map map;
    const MapPlayer side =
        BringParties(call, map, RowsWith(call.player.questParties, &UserPartyQuest::party_no, partyNo));
    EnemyParty enemies =
        MusterEnemies(call.master, {.enemy_ids = quest.enemy_ids, .leader_scale = quest.leader_scale}, true);
    // The quest's pattern replaces whatever MusterEnemies gave, for every enemy and not just the
    // first.
    for (BattleEnemy& enemy : enemies.enemy_list) enemy.enemy_ai_pattern_id = quest.enemy_ai_pattern_id;
    return {.multi_battle_id = quest.multi_battle_id,
            .stage_type = CommonConstant::STAGE_TYPE::BOSS,
            .stage_attribute = enemies.enemy_list.front().attribute,
            .stage_bg_id = quest.stage_bg_id,
            .player_party = side.party_list.front(),
            .user_character_list = map.character_list,
            .guardian_gauge = side.guardian_gauge,
            .enemy_party = enemies};
}

// Gives what it cost, as the change to the player's goods.
std::vector<UserGoods> PayForHosting(Call& call, const CoopQuest& quest) {
    RequireMayHost(call, quest);
    // A quest is noted once however often it is hosted, and also when hosting it is free, since
    // this comes before the return below.
    std::vector<int>& hosted = call.player.Area<CoopLog>().hostedQuests;
    if (std::ranges::count(hosted, quest.multi_battle_id) == 0) hosted.push_back(quest.multi_battle_id);

    // A free quest needs no goods row, so it must leave before the lookup.
    if (quest.goods_number <= 0) return {};
    UserGoods& held = RequireRow(call.player.goods, &UserGoods::goods_id, quest.goods_id);
    held.number -= quest.goods_number;
    // The player's row gets the new total, but the answer carries the difference: with 5 held and
    // a cost of 2, the row becomes 3 and the answer -2.
    UserGoods change = held;
    change.number = -quest.goods_number;
    return {change};
}

// The host is the first to set out, and so begins the battle. Everybody must be in the room, or have just lost the line
// to it.
std::vector<UserGoods> Enlist(Call& call, CoopBattle& battle, int partyNo) {
    const CoopQuest& quest = CoopQuest::Of(call.tables, battle.multiBattleId);
    const bool isHost = battle.hostId == call.player.id;
    Require(battle.IsRunning(call.now), ERROR_CODE::FAILED, "このマルチバトルは終了しています。");
    // With a maximum of 4, the fourth member still gets in and a fifth is refused. Only those who
    // have set out count here, not those waiting in the room.
    Require(std::ssize(battle.members) < quest.max_join_number, ERROR_CODE::FAILED, "部屋が満員で入れませんでした。");
    RequireSense(battle.HasPlaceOf(call.player.id));
    // Until the host has set startedAt, a guest is turned away. The conditions are tested again,
    // since UpdateRoom may have changed them after the guest saw the list.
    RequireSense(isHost || (battle.startedAt != 0 && IsOpenTo(call, battle)));
    RequireStamina(call, quest);
    call.Owned().AddStamina(-quest.stamina);
    std::vector<UserGoods> paid;
    if (isHost) {
        paid = PayForHosting(call, quest);
        battle.startedAt = call.now;
    }
    // startTime is the start of the span from which TakeReport works out the most damage it will
    // accept. Rank and stamina are written down as they are now, so the battle knows what this
    // member brought and paid.
    battle.members.push_back(
        {.userId = call.player.id, .startTime = call.now, .rank = call.player.rank, .stamina = quest.stamina});
    if (isHost)
        battle.members.back().ticket = {
            .type = RESOURCE_TYPE::GOODS, .id = quest.goods_id, .number = quest.goods_number};
    battle.members.back().isInside = true;
    // End looks up a stage for each member it lists, so no member may be saved without one.
    battle.AddStage(call, {call.player.id, BuildStage(call, quest, partyNo)});
    battle.Save(call);
    return paid;
}

// A member who comes again pays nothing, and has the party of the first time; but who has had the payment back is out.
// The client adds the goods to its own.
Reply<MultiStartRequest> Start(Call& call, const MultiStartRequest& request) {
    auto battle = CoopBattle::Find(call, request.param.multi_battle_result_id);
    // The test for an empty result comes first, as the rest reads the battle. The quest in the
    // request must be the one that this battle was opened for.
    RequireSense(battle && battle->multiBattleId == request.param.multi_battle_id);
    const CoopMember* member = battle->MemberWith(call.player.id);
    RequireSense(!member || !member->isReimbursed);
    std::vector<UserGoods> paid;
    // Null means a first arrival, who has to enlist. Enlist adds to the list that member points
    // into, so the pointer must not be used after this line.
    if (!member) paid = Enlist(call, *battle, request.param.party_no);
    battle->Occupy(call);
    // Read after Enlist, which stores the stage of a newcomer; before it, the lookup below would
    // find none. For a member who returns, this gives the stage saved the first time.
    const std::vector<CoopStage> stages = battle->Stages(call);
    return {.update_user = {.user_goods_list = std::move(paid)},
            .multi_battle_stage = RequireRow(stages, &CoopStage::userId, call.player.id).stage,
            .stamina = call.Owned().Stamina()};
}

// The three lookups in Reads change neither player nor battle. Create, UpdateRoom, BreakUp and
// Start open, save or end one.
const Routes coopRoomRoutes{GetCoopTop,      Reads(GetCoopQuests), Reads(CheckStart), Create,
                            Reads(GetRooms), UpdateRoom,           BreakUp,           Start};

} // namespace
} // namespace orvane::sample
