/*
 * Runs SQL over one SQLite connection and hands rows back as strings. `Run` and `RunAll` prepare a
 * statement, bind its values and fetch rows through `NextRow`, while `Check` turns a failed call
 * into an exception with the connection's latest message. A `Transaction` works on that same
 * connection, so whatever is run on the database meanwhile belongs to it, and SQLite refuses to
 * begin a second one inside it.
 */
#include "sample/server/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

namespace orvane::sample {

namespace {

// Nobody but the server's own user may read it, nor its log. SQLite gives the files that it adds the first one's mode.
void KeepPrivate(const std::filesystem::path& file) {
    // Made before SQLite opens it, so that the file has the narrow mode from the start. O_EXCL
    // leaves an existing file alone; the loop below narrows that one.
    if (const int made = open(file.c_str(), O_CREAT | O_EXCL | O_RDWR | O_CLOEXEC, 0600); made >= 0) close(made);
    using std::filesystem::perms;
    for (const char* part : {"", "-wal", "-shm"}) {
        std::error_code missing;
        std::filesystem::permissions(file.string() + part, perms::owner_read | perms::owner_write, missing);
    }
}

} // namespace

Database::Database(const std::filesystem::path& file) : connection(nullptr, sqlite3_close) {
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
    if (!file.empty()) KeepPrivate(file);
    sqlite3* opened = nullptr;
    const int status = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &opened);
    // SQLite usually gives a handle even when opening fails. It is owned before the check, which
    // reads the message from it and may throw.
    connection.reset(opened);
    Check(status == SQLITE_OK);
    sqlite3_busy_timeout(opened, 2000); // Milliseconds; a backup reads the file meanwhile.

    // With the log a commit outlives a killed process without waiting for the disk.
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
}

Database::Database(const Database& original) : Database(std::filesystem::path()) {
    sqlite3_backup* copying = sqlite3_backup_init(connection.get(), "main", original.connection.get(), "main");
    Check(copying);
    // -1 copies all remaining pages in one step. A lasting error of it is reported by the finish
    // below.
    sqlite3_backup_step(copying, -1);
    Check(sqlite3_backup_finish(copying) == SQLITE_OK);
}

std::optional<Database::Row> Database::Run(const char* statement, std::initializer_list<std::string_view> values) {
    return NextRow(Prepare(statement, values));
}

std::vector<Database::Row> Database::RunAll(const char* statement, std::initializer_list<std::string_view> values) {
    std::vector<Row> rows;
    const Statement prepared = Prepare(statement, values);
    while (auto row = NextRow(prepared)) rows.push_back(std::move(*row));
    return rows;
}

int Database::CountChanges() const {
    return sqlite3_total_changes(connection.get());
}

Database::Statement Database::Prepare(const char* statement, std::initializer_list<std::string_view> values) {
    sqlite3_stmt* made = nullptr;
    Check(sqlite3_prepare_v2(connection.get(), statement, -1, &made, nullptr) == SQLITE_OK);
    // Owned before the binding, so that a failed bind still finalizes it.
    Statement prepared(made, sqlite3_finalize);
    for (int place = 1; const std::string_view value : values)
        Check(sqlite3_bind_text64(made, place++, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8) == SQLITE_OK);
    return prepared;
}

std::optional<Database::Row> Database::NextRow(const Statement& statement) {
    const int status = sqlite3_step(statement.get());
    if (status == SQLITE_DONE) return std::nullopt;
    Check(status == SQLITE_ROW);
    Row row;
    for (int column = 0; column < sqlite3_column_count(statement.get()); ++column) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement.get(), column));
        // NULL becomes an empty text, so callers cannot tell the two apart.
        row.emplace_back(text ? text : "");
    }
    return row;
}

void Database::Check(bool succeeded) const {
    if (!succeeded) throw DatabaseError(std::string("The players' database: ") + sqlite3_errmsg(connection.get()));
}

Database::Transaction::Transaction(Database& database) : database(database) {
    database.Run("BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction() {
    sqlite3* connection = database.connection.get();
    // Autocommit is back on after a commit, and then nothing is left to undo. The plain call
    // ignores errors, since a destructor must not throw.
    if (!sqlite3_get_autocommit(connection)) sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Transaction::Commit() {
    database.Run("COMMIT");
}

void Database::Transaction::Undo() {
    database.Run("ROLLBACK");
    // Begins anew, so that a later `Commit` or the destructor finds an open transaction.
    database.Run("BEGIN IMMEDIATE");
}

} // namespace orvane::sample
