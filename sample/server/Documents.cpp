/*
 * Keeps one text for each key in a table that the constructor makes if need be; it begins no
 * transaction itself, so its writes stand or fall with the one its caller has open.
 */
#include "sample/server/Documents.h"

namespace orvane::sample {

Documents::Documents(Database& database) : database(database) {
    database.Run("CREATE TABLE IF NOT EXISTS documents (key TEXT PRIMARY KEY, text TEXT)");
}

void Documents::Keep(std::string_view key, std::string_view text) {
    database.Run("REPLACE INTO documents VALUES (?, ?)", {key, text});
}

std::optional<std::string> Documents::Find(std::string_view key) {
    const auto row = database.Run("SELECT text FROM documents WHERE key = ?", {key});
    return row ? std::optional(row->front()) : std::nullopt;
}

void Documents::Drop(std::string_view key) {
    database.Run("DELETE FROM documents WHERE key = ?", {key});
}

} // namespace orvane::sample
