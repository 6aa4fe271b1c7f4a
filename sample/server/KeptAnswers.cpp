#include "sample/server/KeptAnswers.h"

#include "sample/server/Rejection.h"
#include "sample/server/Secrets.h"

namespace orvane::sample {

KeptAnswers::KeptAnswers(Database& database) : database(database) {
    Database::Transaction transaction(database); // Another server may be opening the same file.
    for (const char* statement :
         {"CREATE TABLE IF NOT EXISTS calls (player INTEGER, number INTEGER, time INTEGER, secret TEXT UNIQUE,"
          " answer TEXT, PRIMARY KEY (player, number)) WITHOUT ROWID", // Or the room of answers that go stays empty.
          "CREATE TRIGGER IF NOT EXISTS forget_calls AFTER DELETE ON players BEGIN"
          " DELETE FROM calls WHERE player = OLD.id; END",
          // Of earlier builds, whose calls had no names. Each had some of these.
          "DROP TRIGGER IF EXISTS forget_answers", "DROP TRIGGER IF EXISTS end_session",
          "DROP TRIGGER IF EXISTS remove_session", "DROP TABLE IF EXISTS kept_answers", "DROP TABLE IF EXISTS answers"})
        database.Run(statement);
    transaction.Commit();
}

std::optional<std::string> KeptAnswers::Find(std::string_view secret) {
    const auto known =
        database.Run("SELECT REPLACE(answer, CHAR(1), ?) FROM calls WHERE secret = ?", {secret, Digest(secret)});
    if (!known) return std::nullopt;
    Require(!known->front().empty(), ERROR_CODE::FAILED, "この操作はすでに受け付けています。");
    return known->front();
}

// A retry comes before the player does anything else, be it tomorrow: only the three other calls that were under way
// may have run since. What the line has held up comes within minutes, whatever was done since, and has only to be
// known. Of what is too old for that the two oldest go, so that a call takes no longer the more there are.
void KeptAnswers::Keep(std::string_view secret, std::int64_t playerId, std::string_view answer, std::int64_t now) {
    const std::string player = std::to_string(playerId), time = std::to_string(now);
    const std::string number = database
                                   .Run("INSERT INTO calls SELECT ?1, IFNULL(MAX(number), 0) + 1, ?2, ?3,"
                                        " REPLACE(?4, ?5, CHAR(1)) FROM calls WHERE player = ?1 RETURNING number",
                                        {player, time, Digest(secret), answer, secret})
                                   ->front();
    database.Run("UPDATE calls SET answer = NULL WHERE player = ? AND number = ? - 8", {player, number});
    database.Run(
        "DELETE FROM calls WHERE player = ?1 AND number < (SELECT MIN(number) + 2 FROM calls WHERE player = ?1)"
        " AND (number <= ?2 - 8 AND ABS(time - ?3) > 60 * 60 OR number <= ?2 - 4000)",
        {player, number, time});
}

} // namespace orvane::sample
