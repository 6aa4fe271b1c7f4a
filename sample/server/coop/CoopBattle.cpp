#include "sample/server/coop/CoopBattle.h"

#include "engine/data/Record.h"

#include <fmt/format.h>

ORVANE_RECORD(orvane::sample::CoopLog);

namespace orvane::sample {
namespace {

constexpr std::string_view registerKey = "coop/register";
constexpr std::int64_t week = 7 * 24 * 60 * 60;
constexpr int firstRoomId = 10000, roomIds = 90000;
constexpr int roomIdStride = 37'123; // Shares no factor with `roomIds`, so an id comes again only after all others.
// Clients start their clocks after loading, and at the end of the gathering they still have to set out.
constexpr int graceSeconds = 60;

const Table<CoopQuest> coopQuests("coop_quest");

struct CoopRegister {
    static CoopRegister Read(Call& call) {
        return FromJson<CoopRegister>(call.accounts.SharedDocuments().Find(registerKey).value_or("{}")).value();
    }

    std::int64_t lastResultId = 0;
    std::vector<std::int64_t> running; // And those that have ended since the last was opened.
};

std::string KeyOf(std::int64_t resultId) {
    return fmt::format("coop/battle/{}", resultId);
}

} // namespace

const CoopQuest& CoopQuest::Of(const Tables& tables, int multiBattleId) {
    return RowWith(All(tables), &CoopQuest::multi_battle_id, multiBattleId);
}

const std::vector<CoopQuest>& CoopQuest::All(const Tables& tables) {
    return tables[coopQuests];
}

bool CoopQuest::IsPaidForBy(const Player& player) const {
    const auto* goods = FindRow(player.goods, &api::UserGoods::goods_id, goods_id);
    return (goods ? goods->number : 0) >= goods_number;
}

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
        offer.start_time = now - now % week;
        offer.end_time = offer.start_time + week;
    }
    return offer;
}

CoopBattle CoopBattle::Open(Call& call, int multiBattleId, const api::MultiRoomConditions& conditions) {
    CoopRegister known{.lastResultId = CoopRegister::Read(call).lastResultId + 1};
    for (const CoopBattle& other : AllRunning(call)) known.running.push_back(other.resultId);
    known.running.push_back(known.lastResultId);
    call.accounts.SharedDocuments().Keep(registerKey, ToJson(known));

    const CoopBattle battle{.resultId = known.lastResultId,
                            .roomId = firstRoomId + int(known.lastResultId * roomIdStride % roomIds),
                            .multiBattleId = multiBattleId,
                            .hostId = call.player.id,
                            .conditions = conditions,
                            .createdAt = call.now};
    battle.Save(call);
    return battle;
}

std::optional<CoopBattle> CoopBattle::Find(Call& call, std::int64_t resultId) {
    const auto text = call.accounts.SharedDocuments().Find(KeyOf(resultId));
    if (!text) return std::nullopt;
    return FromJson<CoopBattle>(*text).value();
}

std::optional<CoopBattle> CoopBattle::OfCaller(Call& call) {
    return Find(call, call.player.Area<CoopLog>().resultId);
}

std::vector<CoopBattle> CoopBattle::AllRunning(Call& call) {
    std::vector<CoopBattle> battles;
    for (const CoopRegister known = CoopRegister::Read(call); const std::int64_t resultId : known.running)
        if (auto battle = Find(call, resultId); battle && battle->IsRunning(call.now))
            battles.push_back(std::move(*battle));
    return battles;
}

void CoopBattle::Save(Call& call) const {
    call.accounts.SharedDocuments().Keep(KeyOf(resultId), ToJson(*this));
}

bool CoopBattle::IsRunning(std::int64_t now) const {
    return !isBrokenUp && !outcome && now < std::max(createdAt, startedAt) + limitSeconds + graceSeconds;
}

} // namespace orvane::sample
