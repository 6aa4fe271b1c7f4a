#include "sample/server/KeptAnswers.h"

#include "engine/base/Parsing.h"
#include "sample/server/Rejection.h"
#include "sample/server/Secrets.h"

#include <fmt/format.h>

namespace orvane::sample {
namespace {

// Of a session. The calls under way need an answer; whatever comes later has only to be known.
constexpr int mostKnown = 64, mostKept = 8;

// -1 when it has none that can be read.
int NumberOf(std::string_view token) {
    const std::string_view session = SessionOf(token);
    return session == token ? 0 : ParseNumber<int>(token.substr(session.size() + 1)).value_or(-1);
}

std::string CallOf(const KeptAnswers::Question& question) {
    return fmt::format("{} {}", question.path, NumberOf(question.token));
}

} // namespace

KeptAnswers::KeptAnswers(Database& database) : database(database) {
    Database::Transaction transaction(database); // Another server may be opening the same file.
    database.Run("CREATE TABLE IF NOT EXISTS answers (player INTEGER, number INTEGER, token TEXT, call TEXT,"
                 " content TEXT, answer TEXT, request INTEGER, PRIMARY KEY (player, number))");
    database.Run("CREATE INDEX IF NOT EXISTS answers_by_token ON answers (token)");
    database.Run("CREATE TRIGGER IF NOT EXISTS end_session AFTER UPDATE OF token ON players BEGIN"
                 " DELETE FROM answers WHERE player = OLD.id; END");
    database.Run("CREATE TRIGGER IF NOT EXISTS remove_session AFTER DELETE ON players BEGIN"
                 " DELETE FROM answers WHERE player = OLD.id; END");
    TakeOverUnread();
    transaction.Commit();
}

// Earlier builds kept what had not been read, and gave a session one token.
void KeptAnswers::TakeOverUnread() {
    if (!database.Run("SELECT name FROM sqlite_master WHERE name = 'kept_answers'")) return;
    database.Run("INSERT INTO answers SELECT player, 1 - ROW_NUMBER() OVER (PARTITION BY player), NULL,"
                 " path || ' 0', question, answer, 0 FROM kept_answers");
    database.Run("DROP TRIGGER forget_answers");
    database.Run("DROP TABLE kept_answers");
}

int KeptAnswers::LatestNumber(std::int64_t playerId) {
    return std::stoi(
        database.Run("SELECT IFNULL(MAX(number), 0) FROM answers WHERE player = ?", {std::to_string(playerId)})
            ->front());
}

bool KeptAnswers::Knows(std::int64_t playerId, std::string_view token) {
    const int latest = LatestNumber(playerId), number = NumberOf(token);
    return number >= std::max(0, latest - mostKnown) && number <= latest;
}

std::optional<std::string> KeptAnswers::Find(const Question& question) {
    const auto known = database.Run("SELECT answer FROM answers WHERE player = ?1 AND call = ?2 AND content = ?3"
                                    " AND (request > CAST(?4 AS INTEGER) OR number ="
                                    " (SELECT MAX(number) FROM answers WHERE player = ?1 AND call = ?2))"
                                    " ORDER BY number DESC LIMIT 1",
                                    {std::to_string(question.playerId), CallOf(question), Digest(question.content),
                                     std::to_string(question.requestId)});
    if (!known) return std::nullopt;
    Require(!known->front().empty(), ERROR_CODE::FAILED, "この操作はすでに受け付けています。");
    return known->front();
}

std::string KeptAnswers::Keep(const Question& question, std::string_view answer) {
    const std::string player = std::to_string(question.playerId);
    const int number = LatestNumber(question.playerId) + 1;
    std::string token = fmt::format("{}.{}", SessionOf(question.token), number);
    database.Run("INSERT INTO answers VALUES (?, ?, ?, ?, ?, ?, ?)",
                 {player, std::to_string(number), Digest(token), CallOf(question), Digest(question.content), answer,
                  std::to_string(question.requestId)});
    database.Run("UPDATE answers SET answer = NULL WHERE player = ? AND number = ?",
                 {player, std::to_string(number - mostKept)});
    database.Run("DELETE FROM answers WHERE player = ? AND number <= CAST(? AS INTEGER)",
                 {player, std::to_string(number - mostKnown)});
    return token;
}

std::optional<std::int64_t> KeptAnswers::FindPlayer(std::string_view tokenDigest) {
    const auto row = database.Run("SELECT id FROM players WHERE token = ?1 UNION SELECT player FROM answers"
                                  " WHERE token = ?1",
                                  {tokenDigest});
    return row ? std::optional(std::stoll(row->front())) : std::nullopt;
}

} // namespace orvane::sample
