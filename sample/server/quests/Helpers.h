#pragma once

#include "sample/server/Call.h"

namespace orvane::sample {

// A character that another player lends for a quest.
struct LentHelper {
    api::HelperUserCharacter helper;
    api::UserCharacter character; // With its weapon.
};

// The character that its owner has registered as the helper, or else the favourite.
const api::UserCharacter& HelperOf(const Player& owner);

// That of each player whom the caller follows, and of each neighbour.
std::vector<LentHelper> OfferedHelpers(Call& call);

} // namespace orvane::sample
