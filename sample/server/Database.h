#pragma once

#include <cstdint>
#include <filesystem>
#include <initializer_list>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace orvane::sample {

struct DatabaseError : std::runtime_error {
    using runtime_error::runtime_error;
};

// An SQLite file. Every error of it is thrown as a `DatabaseError`.
class Database {
public:
    using Row = std::vector<std::string>;

    // In memory when the path is empty.
    explicit Database(const std::filesystem::path& file);
    // In memory, with all that the original holds.
    Database(const Database& original);

    // Runs one statement with the values bound to its "?"s, and gives the first row of its result.
    std::optional<Row> Run(const char* statement, std::initializer_list<std::string_view> values = {});
    // The same, with all its rows.
    std::vector<Row> RunAll(const char* statement, std::initializer_list<std::string_view> values = {});
    // Of rows, since it was opened. Those count, too, that were written as they were.
    int CountChanges() const;

    // What is run while this lives is undone, unless it is committed.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;

        void Commit();
        // It goes on from where it began.
        void Undo();

    private:
        Database& database;
    };

private:
    using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

    // The values must outlive it.
    Statement Prepare(const char* statement, std::initializer_list<std::string_view> values);
    // Nothing after the last one.
    std::optional<Row> NextRow(const Statement& statement);
    void Check(bool succeeded) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection;
};

} // namespace orvane::sample
