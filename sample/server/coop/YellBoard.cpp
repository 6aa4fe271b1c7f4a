/*
 * Keeps the shared list of calls for yells, stored as one JSON document, and counts their answers.
 * A board is built for one request: it loads the list, drops what has run out and adds the
 * neighbours' own calls, which follow from the time alone. `Post` and `Answer` change the list and
 * save it whole, while `YellsFor` and `OpenPleas` only read. Neighbours' answers are worked out
 * from a call's age and not stored.
 */
#include "sample/server/coop/YellBoard.h"

#include "engine/data/Record.h"
#include "sample/server/Call.h"

namespace orvane::sample {
namespace {

constexpr char document[] = "yell_board";
constexpr std::int64_t pleaSeconds = 30 * 60;
constexpr std::size_t mostOffered = 30;

// A neighbour answers every few seconds, up to so many of them.
constexpr std::int64_t secondsAnAnswer = 4;
constexpr std::int64_t mostAnswers = 24;

// The neighbours' own calls are of battles that nobody can enter, whose ids lie above all real ones.
constexpr std::int64_t secondsAPlea = 5 * 60;
constexpr std::int64_t firstFarBattle = std::int64_t{1} << 32;
constexpr std::int64_t mostAskingNeighbours = 11;
constexpr int typeCount = 4;

} // namespace

YellBoard::YellBoard(Call& call) : call(call) {
    // A document that can't be read counts as an empty list.
    if (const auto text = call.accounts.SharedDocuments().Find(document))
        pleas = FromJson<std::vector<Plea>>(*text).value_or(std::vector<Plea>());
    if (LeaveTheFuture(pleas, call.now)) Save();
    // A call is gone at exactly 30 minutes. The stored copy loses it at the next `Save`.
    std::erase_if(pleas, [&](const Plea& plea) { return plea.time + pleaSeconds <= call.now; });
    AddNeighboursPleas();
}

void YellBoard::AddNeighboursPleas() {
    const std::int64_t askers = std::min(mostAskingNeighbours, call.tables.lastNeighbour); // Players have the next ids.
    // Also keeps the remainder below from dividing by zero.
    if (askers == 0) return;
    // Goes back from the present turn through those less than 30 minutes old. At 10000 these are
    // turns 33 to 28, begun at 9900 to 8400; with 11 askers, turn 33 falls to neighbour 1 with
    // type 2.
    for (std::int64_t turn = call.now / secondsAPlea; turn * secondsAPlea + pleaSeconds > call.now; --turn) {
        // `Save` writes these calls too, so one that came back from the document, perhaps with
        // answers, must not be added twice.
        if (FindRow(pleas, &Plea::battleId, firstFarBattle + turn)) continue;
        const std::int64_t askerId = 1 + turn % askers;
        if (const auto asker = call.accounts.FindCard(askerId))
            pleas.push_back({.battleId = firstFarBattle + turn,
                             .type = 1 + static_cast<int>(turn % typeCount),
                             .time = turn * secondsAPlea,
                             .askerName = asker->name,
                             .passedOver = {askerId}});
    }
}

void YellBoard::Post(std::int64_t battleId, int type, std::vector<std::int64_t> members) {
    RequireSense(type >= 1 && type <= typeCount);
    // The first call keeps its time and its answers; a repeated one would otherwise start the
    // count anew.
    if (std::ranges::any_of(pleas, [&](const Plea& plea) { return plea.battleId == battleId && plea.type == type; }))
        return;
    pleas.push_back({.battleId = battleId,
                     .type = type,
                     .time = call.now,
                     .askerName = call.player.name,
                     .passedOver = std::move(members)});
    Save();
}

std::vector<api::MultiYell> YellBoard::YellsFor(std::int64_t battleId) const {
    std::vector<api::MultiYell> yells;
    for (const Plea& plea : pleas)
        if (plea.battleId == battleId) yells.push_back({plea.type, YellsOf(plea)});
    return yells;
}

std::vector<api::MultiSupportRequest> YellBoard::OpenPleas() const {
    std::vector<const Plea*> open;
    for (const Plea& plea : pleas)
        if (IsOpen(plea)) open.push_back(&plea);
    std::ranges::stable_sort(open, std::greater(), [](const Plea* plea) { return plea->time; });

    // What a host's earlier battles asked for comes last: two players alone could fill the list.
    std::vector<api::MultiSupportRequest> offered, earlier;
    std::map<std::int64_t, std::int64_t> latestBattles; // By their hosts.
    for (const Plea* plea : open) {
        const std::int64_t host = plea->passedOver.empty() ? 0 : plea->passedOver.front();
        // The list is sorted newest first, so the first battle met for a host is their latest. If
        // host 7 asked in battle 49 and then in 50, all calls of 50 go to `offered` and those of
        // 49 to `earlier`.
        const bool isLatest = latestBattles.try_emplace(host, plea->battleId).first->second == plea->battleId;
        (isLatest ? offered : earlier)
            .push_back({.yell_type = plea->type,
                        .yell_number = YellsOf(*plea),
                        .support_request_time = static_cast<int>(plea->time),
                        .multi_battle_result_id = plea->battleId,
                        .user_name = plea->askerName});
    }
    std::ranges::copy(earlier, std::back_inserter(offered));
    if (offered.size() > mostOffered) offered.resize(mostOffered);
    return offered;
}

void YellBoard::Answer(std::int64_t battleId, int type) {
    // Finds nothing when the call has run out, and also when the caller is a member or has
    // answered before.
    const auto plea = std::ranges::find_if(
        pleas, [&](const Plea& each) { return each.battleId == battleId && each.type == type && IsOpen(each); });
    Require(plea != pleas.end(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "このエールの依頼は終了しました。");
    // Closes the call to this player, so that each can answer it once.
    plea->passedOver.push_back(call.player.id);
    ++plea->answers;
    Save();
}

int YellBoard::YellsOf(const Plea& plea) const {
    // Spreads the neighbours' total between 16 and 24, always the same for one call. Battle 100
    // with type 2 gives 102 % 9 = 3, so 21: after 60 seconds 15 have answered, and from 84 on all
    // 21.
    const std::int64_t willing = mostAnswers - (plea.battleId + plea.type) % 9;
    return plea.answers +
           static_cast<int>(std::clamp<std::int64_t>((call.now - plea.time) / secondsAnAnswer, 0, willing));
}

bool YellBoard::IsOpen(const Plea& plea) const {
    return std::ranges::count(plea.passedOver, call.player.id) == 0;
}

void YellBoard::Save() const {
    call.accounts.SharedDocuments().Keep(document, ToJson(pleas));
}

// Goes through `OpenPleas`, so the badge matches the list that the player would see and stops at
// 30.
int SupportRequestCount(Call& call) {
    return static_cast<int>(YellBoard(call).OpenPleas().size());
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::YellBoard::Plea);
