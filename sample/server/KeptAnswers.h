#pragma once

#include "sample/server/Database.h"

#include <map>

namespace orvane::sample {

// The answers that may not have reached their players, the last one for each player and path.
//
// A client that gets no answer sends its call again with a new request id, so nothing on the wire tells a retry from a
// second purchase. Only the server's own knowledge can: while an answer is undelivered, the same call is its retry.
//
// A line that was down may also bring the first call after its retry. Its request id tells, and it must not run.
class KeptAnswers {
public:
    struct Place {
        std::int64_t playerId;
        std::string path;

        auto operator<=>(const Place&) const = default;
    };

    // After `Accounts`: a player who is removed takes theirs along.
    explicit KeptAnswers(Database& database);

    // A request id of 0 is unknown.
    void Keep(const Place& place, std::string_view question, int requestId, std::string_view answer);
    // Nothing unless the kept answer is to this very question.
    std::optional<std::string> Find(const Place& place, std::string_view question, int requestId);
    // Whether the last question that was answered there was the same, and was sent no earlier.
    bool IsOvertaken(const Place& place, std::string_view question, int requestId) const;

    void Forget(const Place& place);
    void ForgetAll(std::int64_t playerId);

private:
    struct Call {
        std::size_t question = 0; // Its hash.
        int requestId = 0;
    };

    Call& LatestAt(const Place& place);

    Database& database;
    // Of this run: no line outlives the server. When there are too many, the older half is forgotten.
    std::map<Place, Call> latest, before;
};

} // namespace orvane::sample
