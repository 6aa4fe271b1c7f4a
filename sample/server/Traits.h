#pragma once

#include "sample/server/Database.h"
#include "sample/server/Player.h"

#include <limits>
#include <string_view>

namespace orvane::sample {

// A number of each player's, or several, by which others find them without reading everybody's record. It stands beside
// the rules that ask for it, and nobody else has to know of it:
//
//     const Trait follows("follows", [](const Player& player) { return player.follows; });
//     for (const Bearer& follower : call.accounts.Traits().Lowest(follows, {player.id, player.id})) ...
//
// One that comes to say something else needs another name. Then the next start of the server notes it for everybody.
class Trait {
public:
    using Values = std::vector<std::int64_t>;

    Trait(std::string_view name, Values (*valuesOf)(const Player&));
    Trait(const Trait&) = delete;

private:
    friend class TraitIndex;

    std::string_view name;
    Values (*valuesOf)(const Player&);
};

// A player with a value of the trait that was asked for.
struct Bearer {
    std::int64_t playerId = 0;
    std::int64_t value = 0;
};

struct ValueRange {
    std::int64_t least = std::numeric_limits<std::int64_t>::min();
    std::int64_t most = std::numeric_limits<std::int64_t>::max();
};

// Every player's traits, in order.
class TraitIndex {
public:
    static constexpr int all = -1;

    explicit TraitIndex(Database& database);

    // In the order of their values; players with the same value in that of their ids.
    std::vector<Bearer> Lowest(const Trait& trait, ValueRange values = {}, int count = all) const;
    std::vector<Bearer> Highest(const Trait& trait, ValueRange values = {}, int count = all) const;
    std::optional<std::int64_t> ValueOf(const Trait& trait, std::int64_t playerId) const;

    // Writes what has changed, and nothing else.
    void Note(const Player& player);
    void Forget(std::string_view playerId);
    // Tells the traits that there are from those of another build.
    static std::string Names();

private:
    std::vector<Bearer> Find(const char* order, const Trait& trait, ValueRange values, int count) const;

    Database& database;
};

} // namespace orvane::sample
