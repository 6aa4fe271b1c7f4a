/*
 * Stores co-op battles as JSON documents shared by all accounts, one for each battle and one for
 * its stages, and finds out who is still owed a result. A register sorts their ids into running,
 * vacant and ended; a battle starts as vacant, moves when somebody comes, and is sorted again as
 * later ones are opened. Battles are read as copies, so a change is lost unless it is saved. Each
 * player's `CoopLog` names the current battle and those left early, which is how a late result
 * still reaches them.
 */
#include "sample/server/coop/CoopBattle.h"

#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/JapanTime.h"
#include "sample/server/Neighbours.h"

#include <fmt/format.h>

ORVANE_RECORD(orvane::sample::CoopLog);

namespace orvane::sample {
namespace {

constexpr std::string_view registerKey = "coop/register";
constexpr int firstRoomId = 10000, roomIds = 90000;
constexpr int roomIdStride = 37'123; // Shares no factor with `roomIds`, so an id comes again only after all others.
// Clients start their clocks after loading, and at the end of the gathering they still have to set out.
constexpr int graceSeconds = 100;

const Table<CoopQuest> coopQuests("coop_quest");

struct CoopRegister {
    static CoopRegister Read(Call& call) {
        // With no document yet, "{}" gives an empty register.
        return FromJson<CoopRegister>(call.accounts.SharedDocuments().Find(registerKey).value_or("{}")).value();
    }
    void Save(Call& call) const { call.accounts.SharedDocuments().Keep(registerKey, ToJson(*this)); }

    std::int64_t lastResultId = 0;     // How many battles there have been. Once, their ids were counted too.
    std::vector<std::int64_t> running; // Somebody has come to their rooms. Some have ended since the last was opened.
    std::vector<std::int64_t> vacant;  // Nobody is in their rooms. There may be thousands, so no call reads them all.
    std::vector<std::int64_t> ended;   // The latest that owed somebody their result when the next was opened.
};

std::string KeyOf(std::int64_t resultId) {
    return fmt::format("coop/battle/{}", resultId);
}

std::string KeyOfStages(std::int64_t resultId) {
    return fmt::format("coop/stages/{}", resultId);
}

// Earlier builds kept them among the members' own.
struct WithStages {
    std::vector<CoopStage> members;
};

// Also one whose quest has left the tables.
std::optional<CoopBattle> Read(Call& call, std::int64_t resultId) {
    Documents& documents = call.accounts.SharedDocuments();
    const auto text = documents.Find(KeyOf(resultId));
    if (!text) return std::nullopt;
    CoopBattle battle = FromJson<CoopBattle>(*text).value();
    // The members' stages are written under their own key before `Save` replaces the document with
    // one that lacks them, as `CoopBattle` has no field for them.
    if (text->contains(R"("stage":)")) {
        documents.Keep(KeyOfStages(resultId), ToJson(FromJson<WithStages>(*text)->members));
        battle.Save(call);
    }
    return battle;
}

// A room is named by it, so nobody may foresee it. "multi/create" tells it in 31 bits.
std::int64_t NewResultId(Call& call, std::int64_t battlesBefore) {
    std::mt19937 dice = DiceFor(call, fmt::format("coop/{}", battlesBefore));
    // Rolls again for an id in use, and for 0, which stands for "no battle" in `CoopLog`. The
    // shift drops one of the 32 bits that the generator gives.
    for (;;)
        if (const std::int64_t id = dice() >> 1; id != 0 && !call.accounts.SharedDocuments().Find(KeyOf(id))) return id;
}

// One that the caller was out of before its end, and that has ended since and owes them something.
std::optional<CoopBattle> FindOwing(Call& call) {
    std::vector<std::int64_t>& left = call.player.Area<CoopLog>().left;
    // `place` moves on only past a battle that is kept, since erasing brings the next one to the
    // same place. Undecided battles stay for a later call. Dropped are those that are gone, those
    // without the caller among their members, and decided ones that owe the caller nothing.
    for (std::size_t place = 0; place < left.size();) {
        std::optional<CoopBattle> battle = CoopBattle::Find(call, left[place]);
        const CoopMember* member = battle ? battle->MemberWith(call.player.id) : nullptr;
        if (member) battle->Decide(call);
        if (member && battle->IsInDebtTo(*member, call.now)) return battle;
        if (member && !battle->outcome)
            ++place;
        else
            left.erase(left.begin() + place);
    }
    return std::nullopt;
}

bool OwesSomebody(const Call& call, const CoopBattle& battle) {
    return std::ranges::any_of(battle.members, [&](const CoopMember& member) {
        // Neighbours do not count, nor does anybody who has seen the end, or their battles would
        // be kept for nobody.
        return !member.hasSeenEnd && battle.IsInDebtTo(member, call.now) && !IsNeighbour(call.tables, member.userId);
    });
}

// Those that have ended and owe nothing; in the end the others too, since not everybody comes back.
void ForgetEnded(Call& call, CoopRegister& known) {
    constexpr std::size_t mostKept = 1000;
    constexpr std::size_t vacantSeen = 8; // Each time, in turn.
    const auto forget = [&](std::int64_t resultId) {
        for (const std::string& key : {KeyOf(resultId), KeyOfStages(resultId)})
            call.accounts.SharedDocuments().Drop(key);
    };
    // Takes all running battles and up to eight vacant ones off their lists, then puts back what
    // still runs. Vacant ones return to the end of theirs, so that the next call sees others: 20
    // of them are gone through in three calls.
    std::vector<std::int64_t> seen = std::exchange(known.running, {});
    const auto next = known.vacant.begin() + std::min(known.vacant.size(), vacantSeen);
    seen.insert(seen.end(), known.vacant.begin(), next);
    known.vacant.erase(known.vacant.begin(), next);
    for (const std::int64_t resultId : seen) {
        // `Read` rather than `Find`, which would hide a battle whose quest has left the tables and
        // have it forgotten while members still await their reimbursement.
        const auto battle = Read(call, resultId);
        // A running battle whose room has emptied becomes vacant again here.
        if (battle && battle->IsRunning(call.now))
            (battle->IsVacant() ? known.vacant : known.running).push_back(resultId);
        else if (battle && OwesSomebody(call, *battle))
            known.ended.push_back(resultId);
        else
            forget(resultId);
    }
    // The oldest go first, whatever they still owe. This limit alone takes battles off `ended`,
    // since they are not looked at again.
    while (known.ended.size() > mostKept) {
        forget(known.ended.front());
        known.ended.erase(known.ended.begin());
    }
}

// What was paid for a rise is not to be lost with the program or the line. Once in a battle, or restarts would make all
// rises free.
void PayRiseBack(Call& call, CoopMember& member) {
    constexpr std::int64_t hardlyUsed = 60; // Seconds.
    // A rise 59 seconds ago is paid back, one 60 seconds ago is not. The time is checked first, so
    // a rise that is too old does not use up the one repayment.
    if (call.now - member.roseAt >= hardlyUsed || std::exchange(member.isPaidBack, true)) return;
    // The amounts are set to 0 as they are paid, so that `Reimburse` cannot pay them a second
    // time.
    AddTo(call.player.freeQuartz, std::exchange(member.freePaid, 0));
    AddTo(call.player.paidQuartz, std::exchange(member.boughtPaid, 0));
}

} // namespace

const CoopQuest& CoopQuest::Of(const Tables& tables, int multiBattleId) {
    return RequireRow(All(tables), &CoopQuest::multi_battle_id, multiBattleId);
}

const CoopQuest* CoopQuest::Find(const Tables& tables, int multiBattleId) {
    return FindRow(All(tables), &CoopQuest::multi_battle_id, multiBattleId);
}

const std::vector<CoopQuest>& CoopQuest::All(const Tables& tables) {
    return tables[coopQuests];
}

bool CoopQuest::IsPaidForBy(const Player& player) const {
    const auto* goods = FindRow(player.goods, &api::UserGoods::goods_id, goods_id);
    // Goods that the player has never had count as 0, which is enough for a quest that asks for
    // none.
    return (goods ? goods->number : 0) >= goods_number;
}

// Needs a quest with at least one enemy, since `at(0)` throws on an empty list. The start and end
// times are set for limited quests only, and are those of the week around `now`.
api::MultiBattleList CoopQuest::Describe(const Player& player, std::int64_t now) const {
    api::MultiBattleList offer{.multi_battle_id = multi_battle_id,
                               .name = name,
                               .multi_battle_type = multi_battle_type,
                               .max_join_number = max_join_number,
                               .generation_flag =
                                   std::ranges::count(player.Area<CoopLog>().hostedQuests, multi_battle_id) > 0,
                               .stamina = stamina,
                               .player_rank = player_rank,
                               .boss_enemy_id = enemy_ids.at(0)};
    if (goods_number > 0) offer.lost_goods_list = {{goods_id, goods_number}};
    if (multi_battle_type == CommonConstant::MULTI_BATTLE_TYPE::LIMITED) {
        offer.start_time = Week::At(now).Start();
        offer.end_time = Week::At(now).End();
    }
    return offer;
}

CoopBattle CoopBattle::Open(Call& call, int multiBattleId, const api::MultiRoomConditions& conditions) {
    CoopRegister known = CoopRegister::Read(call);
    // Runs before the new battle is listed, so that it only sorts older ones.
    ForgetEnded(call, known);
    // The fields are set in order, so `roomId` sees the count already raised. The first battle
    // gets 10000 + 37123 = 47123, the second 84246, and the third 31369, as 111369 leaves 21369
    // when divided by 90000.
    const CoopBattle battle{.resultId = NewResultId(call, ++known.lastResultId),
                            .roomId = firstRoomId + int(known.lastResultId * roomIdStride % roomIds),
                            .multiBattleId = multiBattleId,
                            .hostId = call.player.id,
                            .conditions = conditions,
                            .createdAt = call.now};
    known.vacant.push_back(battle.resultId);
    known.Save(call);
    battle.Save(call);
    battle.Occupy(call);
    return battle;
}

void CoopBattle::Occupy(Call& call) const {
    CoopLog& log = call.player.Area<CoopLog>();
    auto former = OfCaller(call);
    // A caller who never set out for the former battle has paid nothing for it. Clearing the id
    // keeps `Begin` from noting it among those that still owe a result.
    if (!former || !former->MemberWith(call.player.id)) log.resultId = 0;
    log.Begin(resultId);
}

std::optional<CoopBattle> CoopBattle::Find(Call& call, std::int64_t resultId) {
    std::optional<CoopBattle> battle = Read(call, resultId);
    if (!battle) return std::nullopt;
    if (LeaveTheFuture(*battle, call.now)) battle->Save(call);
    if (CoopQuest::Find(call.tables, battle->multiBattleId)) return battle;
    // Each member is paid back when they themselves ask for the battle. Taking them off the list
    // afterwards keeps the next look from paying again, and the others stay until their turn.
    if (battle->MemberWith(call.player.id)) {
        battle->Reimburse(call);
        std::erase_if(battle->members, [&](const CoopMember& one) { return one.userId == call.player.id; });
        battle->Save(call);
    }
    return std::nullopt;
}

std::optional<CoopBattle> CoopBattle::OfCaller(Call& call) {
    // With no battle the id is 0, which `NewResultId` never gives out, so nothing is found.
    return Find(call, call.player.Area<CoopLog>().resultId);
}

std::optional<CoopBattle> CoopBattle::AwaitingCaller(Call& call) {
    auto present = OfCaller(call);
    // The current battle counts only once the caller has set out for it. Otherwise one left
    // earlier may still owe them something.
    return present && present->MemberWith(call.player.id) ? std::move(present) : FindOwing(call);
}

std::vector<CoopBattle> CoopBattle::AllRunning(Call& call) {
    std::vector<CoopBattle> battles;
    for (const CoopRegister known = CoopRegister::Read(call); const std::int64_t resultId : known.running)
        if (auto battle = Find(call, resultId); battle && battle->IsRunning(call.now))
            battles.push_back(std::move(*battle));
    return battles;
}

std::vector<CoopStage> CoopBattle::Stages(Call& call) const {
    const auto text = call.accounts.SharedDocuments().Find(KeyOfStages(resultId));
    return FromJson<std::vector<CoopStage>>(text.value_or("[]")).value();
}

// Writes the stages' own document at once, so the battle needs no `Save` for it.
void CoopBattle::AddStage(Call& call, CoopStage stage) const {
    std::vector<CoopStage> stages = Stages(call);
    stages.push_back(std::move(stage));
    call.accounts.SharedDocuments().Keep(KeyOfStages(resultId), ToJson(stages));
}

void CoopBattle::Save(Call& call) const {
    call.accounts.SharedDocuments().Keep(KeyOf(resultId), ToJson(*this));
}

void CoopBattle::NotePresence(Call& call, std::vector<std::int64_t> users, std::vector<std::int64_t> missed) {
    // Marks only those who were not there at the last report, so it has to run before `present` is
    // replaced. With {1, 2} before and {1, 2, 3} now, only 3 is marked. Marking 1 again would undo
    // what `NoteReturn` has cleared while the room still listed them.
    for (const std::int64_t userId : users)
        if (CoopMember* member = std::ranges::count(present, userId) == 0 ? MemberWith(userId) : nullptr)
            member->isInside = true;
    present = std::move(users);
    awaited = std::move(missed);
    // An emptied battle stays under `running` until `ForgetEnded` sorts it anew. Only the register
    // is saved here; saving the battle is left to the caller.
    if (IsVacant()) return;
    CoopRegister known = CoopRegister::Read(call);
    if (std::erase(known.vacant, resultId) == 0) return;
    known.running.push_back(resultId);
    known.Save(call);
}

void CoopBattle::BreakUp(Call& call) {
    isBrokenUp = true;
    Save(call);
}

void CoopBattle::BreakAllOff(Call& call) {
    const CoopRegister known = CoopRegister::Read(call);
    for (const std::vector<std::int64_t>& battles : {known.running, known.vacant})
        for (const std::int64_t resultId : battles) {
            auto battle = Find(call, resultId);
            // Battles that are already over keep how they ended.
            if (!battle || battle->isBrokenUp || battle->outcome) continue;
            // Set first, because `BreakUp` saves the battle.
            battle->isBrokenOff = true;
            battle->BreakUp(call);
        }
}

void CoopBattle::Reimburse(Call& call) {
    // The caller has to be a member, as the pointer is not checked. The battle has to be saved
    // afterwards, or the mark that prevents a second payment is lost.
    CoopMember& member = *MemberWith(call.player.id);
    // The order matters: a rewarded member returns before the mark is set.
    if (member.isRewarded || std::exchange(member.isReimbursed, true)) return;
    call.Owned().AddStamina(member.stamina);
    const Gift& ticket = member.ticket;
    // A ticket that the master no longer knows is not given back.
    if (ticket.number > 0 && IsKnown(call.master, ticket.type, ticket.id)) call.Owned().Receive(ticket);
    // Covers the last rise and all earlier ones, with free and bought Quartz each going back to
    // its own balance. After `PayRiseBack` the last one counts as 0.
    for (const int quartz : {member.freePaid, member.freePaidBefore}) AddTo(call.player.freeQuartz, quartz);
    for (const int quartz : {member.boughtPaid, member.boughtPaidBefore}) AddTo(call.player.paidQuartz, quartz);
}

bool CoopBattle::IsInDebtTo(const CoopMember& member, std::int64_t now) const {
    if (member.isReimbursed) return false; // Nobody has both the price and what it has won.
    // A win holds for rewarded members too, since one who fell early may have the rest to come.
    // Any other end is owed only to those without rewards. Whether the member has seen the end is
    // not asked here.
    return outcome == CommonConstant::MULTI_BATTLE_RESULT::WIN || ((outcome || !IsRunning(now)) && !member.isRewarded);
}

void CoopBattle::Decide(const Call& call) {
    if (outcome) return;
    std::int64_t hpLeft = 0;
    // The quest has to be in the tables, or the call is rejected. An enemy that the master lacks
    // adds no HP.
    for (const int enemyId : CoopQuest::Of(call.tables, multiBattleId).enemy_ids)
        if (const auto* enemy = FindRow(call.master.master_enemy, &api::CacheMasterEnemy::enemy_id, enemyId))
            hpLeft += enemy->hp;
    // Damage that nobody has reported counts as 0. Against enemies of 1000 and 500 HP, 900 and 600
    // make a win, while 900 alone leaves 600.
    for (const CoopMember& member : members) hpLeft -= member.damage.value_or(0);
    // Asked before the time and the flags, so enough damage wins even in a battle that has run out
    // or been broken off.
    if (hpLeft <= 0)
        outcome = CommonConstant::MULTI_BATTLE_RESULT::WIN;
    else if (!isBrokenOff && (!IsRunning(call.now) || std::ranges::all_of(members, &CoopMember::isOut)))
        outcome = CommonConstant::MULTI_BATTLE_RESULT::LOSE;
}

bool CoopBattle::IsRunning(std::int64_t now) const {
    // The time counts anew from the start of the fight. Created at 400 and started at 1000, a
    // battle runs through 1999; had it not started, it would have ended at 1400.
    return !isBrokenUp && !outcome && now < std::max(createdAt, startedAt) + limitSeconds + graceSeconds;
}

void CoopLog::Begin(std::int64_t battle) {
    // Keeps a battle from being both current and left. Going from 5 to 7 notes 5 as left; going
    // back to 5 removes it and notes 7.
    std::erase(left, battle);
    if (resultId != 0 && resultId != battle) left.push_back(resultId);
    resultId = battle;
}

void NoteHomecoming(Call& call) {
    auto battle = CoopBattle::OfCaller(call);
    CoopMember* const member = battle ? battle->MemberWith(call.player.id) : nullptr;
    // Without `isInside` the client may just have started anew, and being home says nothing about
    // the battle.
    if (!member || !member->isInside) return;
    // Set before `Decide`, so that the last member to go home turns an unwon battle into a defeat.
    // `Leave` then keeps it among those whose result is still to be shown.
    member->isOut = true;
    battle->Decide(call);
    battle->Save(call);
    call.player.Area<CoopLog>().Leave();
}

void NoteReturn(Call& call) {
    auto battle = CoopBattle::OfCaller(call);
    CoopMember* const member = battle ? battle->MemberWith(call.player.id) : nullptr;
    // Clearing the mark makes `NoteHomecoming` do nothing until the room reports the player as
    // newly arrived.
    if (!member || !std::exchange(member->isInside, false)) return;
    PayRiseBack(call, *member);
    battle->Save(call);
}

} // namespace orvane::sample
