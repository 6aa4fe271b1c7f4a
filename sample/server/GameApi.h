#pragma once

#include "game/server/requests/AccountRequests.h"
#include "sample/server/Call.h"
#include "sample/server/KeptAnswers.h"

namespace orvane::sample {

// The game's calls without their transport: it checks a call's envelope, runs its rule in one transaction and wraps the
// answer. One caller at a time.
class GameApi {
public:
    using HandOver = api::AccountMigrationEnforceRequest::RequestParam;

    // Throws when the database cannot be had.
    GameApi(Tables tables, const std::filesystem::path& databaseFile, std::int64_t now);
    // In memory, with the tables and the players of another: to make them costs tests more than most do.
    explicit GameApi(const GameApi& original) : tables(original.tables), database(original.database) {}

    // The whole answer. A call that has a name runs once, however often it comes.
    std::string Answer(std::string_view path, const api::CommonRequest& request, std::int64_t now,
                       std::string_view name = "", HashedPassword password = {});
    // For the password that such a call brings, which the caller hashes while others are served. Empty if there is none
    // to be hashed.
    std::string SaltFor(std::string_view path, std::string_view token, const HandOver& asked, std::int64_t now);
    // The whole answer to a call that is not run.
    std::string Decline(std::string_view status, const Rejection& reason, const api::CommonRequest& request,
                        std::int64_t now) const;

    // Outside of any call: a new player who is bound to that device, and a look at or a change of a player.
    std::int64_t CreatePlayer(std::string_view device, std::int64_t now);
    std::optional<Player> Find(std::int64_t userId) { return accounts.Find(userId); }
    void Change(std::int64_t userId, std::int64_t now, const std::function<void(Player&, Possessions)>& change);
    // Runs a rule without a caller, in one transaction.
    void Transact(std::int64_t now, const std::function<void(Call&)>& work);

    // They never change while the server is live, so any thread may read them.
    const Tables& GetTables() const { return tables; }
    // For tests: as if the server had been started anew with other content.
    void ChangeTables(const std::function<void(Tables&)>& change);

    Operation operation;

private:
    std::string Run(std::string_view path, const api::CommonRequest& request, std::int64_t now, std::string_view name,
                    HashedPassword password);
    Player Caller(const api::CommonRequest& request, std::int64_t now);
    std::string RunOnce(const Route& route, Call& call, const api::CommonRequest& request, bool hasName);
    bool IsOutdated(const api::CommonRequest& request) const;
    api::CommonResponse Header(std::string_view status, const api::CommonRequest& request, std::int64_t now) const;

    Tables tables;
    Database database;
    Accounts accounts{database, tables};
    KeptAnswers keptAnswers{database};
};

} // namespace orvane::sample
