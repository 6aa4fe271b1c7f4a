/*
 * Searches by way of the screen's own controls, but writes followers straight into the server's
 * records.
 */
#include "tests/journeys/friends/Friends.h"

namespace orvane::test {

void SearchFor(Journey& journey, std::int64_t userId) {
    Tap("TabPanel/Search/OffButton");
    // The field takes a player's key, not the numeric id, hence the look-up.
    FillIn("IdInputField", journey.Server().PlayerWith(userId).key);
    Tap("SearchButton");
}

void GainFollowers(Journey& journey, int count) {
    const std::int64_t followed = journey.OnServer().id;
    // Replaces the whole follow list of each player, so earlier follows are lost.
    for (int id = 1; id <= count; ++id)
        journey.Server().Change(id, [&](sample::Player& other, sample::Possessions) { other.follows = {followed}; });
}

} // namespace orvane::test
