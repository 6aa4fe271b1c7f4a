#include "sample/server/KeptAnswers.h"

#include "sample/server/Secrets.h"

namespace orvane::sample {

KeptAnswers::KeptAnswers(Database& database) : database(database) {
    database.Run("CREATE TABLE IF NOT EXISTS kept_answers (player INTEGER, path TEXT, question TEXT, answer TEXT,"
                 " PRIMARY KEY (player, path))");
}

void KeptAnswers::Keep(const Place& place, std::string_view question, std::string_view answer) {
    database.Run("REPLACE INTO kept_answers VALUES (?, ?, ?, ?)",
                 {std::to_string(place.playerId), place.path, Digest(question), answer});
}

std::optional<std::string> KeptAnswers::Find(const Place& place, std::string_view question) {
    const auto row = database.Run("SELECT answer FROM kept_answers WHERE player = ? AND path = ? AND question = ?",
                                  {std::to_string(place.playerId), place.path, Digest(question)});
    return row ? std::optional(row->front()) : std::nullopt;
}

void KeptAnswers::Forget(const Place& place) {
    database.Run("DELETE FROM kept_answers WHERE player = ? AND path = ?",
                 {std::to_string(place.playerId), place.path});
}

void KeptAnswers::ForgetAll(std::int64_t playerId) {
    database.Run("DELETE FROM kept_answers WHERE player = ?", {std::to_string(playerId)});
}

} // namespace orvane::sample
