#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// The game's calls without their transport: it checks a call's envelope, runs its rule in one transaction and wraps the
// answer. One caller at a time.
class GameApi {
public:
    // Throws when the database cannot be had.
    GameApi(Tables tables, const std::filesystem::path& databaseFile, std::int64_t now);

    // Both give the whole JSON answer.
    std::string Answer(std::string_view path, const api::CommonRequest& request, std::int64_t now);
    std::string Decline(std::string_view status, const Rejection& reason, const api::CommonRequest& request,
                        std::int64_t now) const;

    // Changes a player outside of any call.
    void Change(std::int64_t userId, std::int64_t now, const std::function<void(Player&, Possessions)>& change);

    Operation operation;

private:
    void SettleNeighbours(std::int64_t now);
    std::string Run(const Routes::Route& route, const api::CommonRequest& request, std::int64_t now);
    bool IsOutdated(const api::CommonRequest& request) const;
    api::CommonResponse Header(std::string_view status, const api::CommonRequest& request, std::int64_t now) const;

    const Tables tables;
    Database database;
    Accounts accounts{database};
    Routes routes;
};

} // namespace orvane::sample
