#pragma once

#include "sample/server/Database.h"

namespace orvane::sample {

// Texts by their keys: what belongs to several players, or is too big to be read with a player in every call.
class Documents {
public:
    explicit Documents(Database& database);

    void Keep(std::string_view key, std::string_view text);
    std::optional<std::string> Find(std::string_view key);
    void Drop(std::string_view key);

private:
    Database& database;
};

} // namespace orvane::sample
