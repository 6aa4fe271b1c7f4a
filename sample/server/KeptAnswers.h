#pragma once

#include "sample/server/Database.h"

namespace orvane::sample {

// The latest answers that have changed their players, each with the access token that it brought.
//
// A client takes that token over before it asks for anything else, and sends a call again with the token that it was
// made with. So the same call with the same token is a retry, or was held up on the way while its retry came: it gets
// its answer, and does not run. With a newer token it is a second purchase.
//
// Calls are made side by side, and their answers are read in any order. So each token of a session stays good, until
// the session has had so many new ones that nobody knows any more what it was used for. A path may have been called
// with a token again and again, as by someone who edits faster than the edits are saved: there the latest call counts.
// One that was held up until others had followed its retry would undo them; its request id is lower than the retry's.
class KeptAnswers {
public:
    struct Question {
        std::int64_t playerId;
        std::string_view token, path, content;
        int requestId = 0;
    };

    // After `Accounts`: a session that ends takes its answers along.
    explicit KeptAnswers(Database& database);

    // The player's session must be the token's.
    bool Knows(std::int64_t playerId, std::string_view token);
    // Nothing when the question is to be answered. It is refused when its answer was too long ago to be kept.
    std::optional<std::string> Find(const Question& question);
    // Gives the token that the answer has to bring. It is a new one also when the answer is sent again: the client may
    // have asked the same since with the one that it got first.
    std::string Keep(const Question& question, std::string_view answer);

    // To whom the token with that digest was given.
    std::optional<std::int64_t> FindPlayer(std::string_view tokenDigest);

private:
    void TakeOverUnread();
    int LatestNumber(std::int64_t playerId);

    Database& database;
};

} // namespace orvane::sample
