#include "sample/server/KeptAnswers.h"

#include "sample/server/Secrets.h"

namespace orvane::sample {
namespace {

constexpr std::hash<std::string_view> hashOf{};

} // namespace

KeptAnswers::KeptAnswers(Database& database) : database(database) {
    database.Run("CREATE TABLE IF NOT EXISTS kept_answers (player INTEGER, path TEXT, question TEXT, answer TEXT,"
                 " PRIMARY KEY (player, path))");
    database.Run("CREATE TRIGGER IF NOT EXISTS forget_answers AFTER DELETE ON players BEGIN"
                 " DELETE FROM kept_answers WHERE player = OLD.id; END");
}

void KeptAnswers::Keep(const Place& place, std::string_view question, int requestId, std::string_view answer) {
    database.Run("REPLACE INTO kept_answers VALUES (?, ?, ?, ?)",
                 {std::to_string(place.playerId), place.path, Digest(question), answer});
    LatestAt(place) = {hashOf(question), requestId};
}

std::optional<std::string> KeptAnswers::Find(const Place& place, std::string_view question, int requestId) {
    const auto row = database.Run("SELECT answer FROM kept_answers WHERE player = ? AND path = ? AND question = ?",
                                  {std::to_string(place.playerId), place.path, Digest(question)});
    if (!row) return std::nullopt;
    Call& known = LatestAt(place);
    known = {hashOf(question), std::max(known.requestId, requestId)};
    return row->front();
}

KeptAnswers::Call& KeptAnswers::LatestAt(const Place& place) {
    constexpr std::size_t most = 20'000;
    if (latest.size() >= most) before = std::exchange(latest, {});
    if (auto known = before.extract(place)) latest.insert(std::move(known));
    return latest[place];
}

bool KeptAnswers::IsOvertaken(const Place& place, std::string_view question, int requestId) const {
    const auto isKnownIn = [&](const std::map<Place, Call>& calls) {
        const auto known = calls.find(place);
        return known != calls.end() && known->second.question == hashOf(question) &&
               requestId <= known->second.requestId;
    };
    return requestId != 0 && (isKnownIn(latest) || isKnownIn(before));
}

void KeptAnswers::Forget(const Place& place) {
    database.Run("DELETE FROM kept_answers WHERE player = ? AND path = ?",
                 {std::to_string(place.playerId), place.path});
}

void KeptAnswers::ForgetAll(std::int64_t playerId) {
    database.Run("DELETE FROM kept_answers WHERE player = ?", {std::to_string(playerId)});
    for (auto* calls : {&latest, &before})
        calls->erase(calls->lower_bound({playerId, ""}), calls->lower_bound({playerId + 1, ""}));
}

} // namespace orvane::sample
