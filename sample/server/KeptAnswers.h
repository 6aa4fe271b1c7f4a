#pragma once

#include "sample/server/Database.h"

namespace orvane::sample {

// The latest answers to calls that do more than read. A client gives each call a name, which its retries keep. So a
// call that is known has come before, or was held up on the way while its retry came: it gets its answer, and does not
// run.
class KeptAnswers {
public:
    // After `Accounts`: a player who is removed takes the answers along.
    explicit KeptAnswers(Database& database);

    // Both take the call's secret. It is not stored, nor with an answer that brings it.

    // Nothing when the call is to be answered. It is refused when its answer was too long ago to be kept.
    std::optional<std::string> Find(std::string_view secret);
    void Keep(std::string_view secret, std::int64_t playerId, std::string_view answer, std::int64_t now);

private:
    Database& database;
};

} // namespace orvane::sample
