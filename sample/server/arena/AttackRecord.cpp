/*
 * Stores attacks as shared documents and keeps the two players' histories that point to them.
 * FileRecord writes the document and a line on each side, and drops documents that no history
 * lists any more. The lines are copies of the summary, so FileYell has to change them as well as
 * the document. OwnRecord reads a document back, but just for players whose history lists it.
 */
#include "sample/server/arena/AttackRecord.h"

#include "engine/data/Record.h"
#include "sample/server/Secrets.h"

ORVANE_RECORD(orvane::sample::AttackHistory);

namespace orvane::sample {
namespace {

using Lines = std::vector<AttackSummary>;

std::string KeyOf(const std::string& recordId) {
    return "attack/" + recordId;
}

bool Lists(const Player& player, const std::string& recordId) {
    const AttackHistory& history = player.Area<AttackHistory>();
    return std::ranges::count(history.attacks, recordId, &AttackSummary::id) ||
           std::ranges::count(history.defences, recordId, &AttackSummary::id);
}

std::optional<AttackRecord> Read(Call& call, const std::string& recordId) {
    const std::optional<std::string> text = call.accounts.SharedDocuments().Find(KeyOf(recordId));
    return text ? std::optional(FromJson<AttackRecord>(*text).value()) : std::nullopt;
}

// At the place of its time, since some attacks are told later. Gives the line that no longer fits.
std::optional<AttackSummary> Enter(Lines& lines, const AttackSummary& line) {
    // The list runs from new to old, and the line goes before the first one that is not newer.
    // Among 50, 30 and 10, a second 30 lands ahead of the first.
    lines.insert(std::ranges::find_if(lines, [&](const AttackSummary& other) { return other.time <= line.time; }),
                 line);
    // One line is added at a time, so removing one is enough. In a full list, a line older than
    // all the others is itself the one given back.
    if (std::ssize(lines) <= CommonConstant::PVP_HISTORY_LIMIT_MAX) return std::nullopt;
    AttackSummary oldest = std::move(lines.back());
    lines.pop_back();
    return oldest;
}

// A record is kept as long as one of its two histories names it.
void DropUnlessListed(Call& call, const std::string& recordId, std::int64_t userId, const Player& present) {
    const auto isListedBy = [&](const std::optional<Player>& player) { return player && Lists(*player, recordId); };
    // The present player has changes that are not saved yet, so their history is read from memory;
    // the stored account would still show the old one.
    if (userId == present.id ? !Lists(present, recordId) : !isListedBy(call.accounts.Find(userId)))
        call.accounts.SharedDocuments().Drop(KeyOf(recordId));
}

} // namespace

void FileRecord(Call& call, AttackRecord& record, Player& attacker, Player& defender) {
    // Must come first, as the document's key and both lines use the id.
    record.summary.id = RandomText(16);
    call.accounts.SharedDocuments().Keep(KeyOf(record.summary.id), ToJson(record));

    AttackHistory& defended = defender.Area<AttackHistory>();
    // Both lines are entered before anything is dropped, because the check below looks at the
    // updated histories.
    const auto oldAttack = Enter(attacker.Area<AttackHistory>().attacks, record.summary);
    const auto oldDefence = Enter(defended.defences, record.summary);
    // Capped, since the history cannot list more than that.
    defended.unseenDefences = std::min(defended.unseenDefences + 1, CommonConstant::PVP_HISTORY_LIMIT_MAX);
    if (oldAttack) DropUnlessListed(call, oldAttack->id, oldAttack->defender.userId, defender);
    if (oldDefence) DropUnlessListed(call, oldDefence->id, oldDefence->attacker.userId, attacker);
}

void FileYell(Call& call, const std::string& recordId, int yellType, Player& attacker, Player& defender) {
    for (Lines* lines : {&attacker.Area<AttackHistory>().attacks, &defender.Area<AttackHistory>().defences})
        for (AttackSummary& line : *lines)
            if (line.id == recordId) line.yellType = yellType;
    // The document may be gone already, in which case there is nothing left to mark.
    if (std::optional<AttackRecord> record = Read(call, recordId)) {
        record->summary.yellType = yellType;
        call.accounts.SharedDocuments().Keep(KeyOf(recordId), ToJson(*record));
    }
}

AttackRecord OwnRecord(Call& call, const std::string& recordId) {
    // A record of other players and one that does not exist end in the same error.
    std::optional<AttackRecord> record = Lists(call.player, recordId) ? Read(call, recordId) : std::nullopt;
    Require(record.has_value(), ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH, "この対戦の記録は見つかりません。");
    return std::move(*record);
}

} // namespace orvane::sample
