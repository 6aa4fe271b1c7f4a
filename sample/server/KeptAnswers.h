#pragma once

#include "sample/server/Database.h"

namespace orvane::sample {

// The answers that may not have reached their players, the last one for each player and path.
//
// A client that gets no answer sends its call again with a new request id, so nothing on the wire tells a retry from a
// second purchase. Only the server's own knowledge can: while an answer is undelivered, the same call is its retry.
class KeptAnswers {
public:
    struct Place {
        std::int64_t playerId;
        std::string path;
    };

    explicit KeptAnswers(Database& database);

    void Keep(const Place& place, std::string_view question, std::string_view answer);
    // Nothing unless the kept answer is to this very question.
    std::optional<std::string> Find(const Place& place, std::string_view question);

    void Forget(const Place& place);
    void ForgetAll(std::int64_t playerId);

private:
    Database& database;
};

} // namespace orvane::sample
