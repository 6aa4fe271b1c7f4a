/*
 * Enters the party editor and exchanges the leaders of two parties. The exchange sends
 * party/update while the editor stays usable, so the walk waits for the line to fall quiet between
 * its picks. Afterwards the check reads the parties from the server, where no character may stand
 * in two places, whichever of the updates got through.
 */
#include "tests/journeys/party/Parties.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

void ExchangeLeaders(Journey&) {
    Tap("Order2");
    // Puts 1052 into the first frame; the second pick puts 1011 there instead, and its question is
    // answered with yes.
    PickMember("CharacterFrame1", 1052);
    RunUntil(LineIsQuiet()); // The editor goes on at once, but the dialog of a failure would take the next tap.
    PickMember("CharacterFrame1", 1011);
    AnswerWith("はい");
}

// Gathers the main members of all quest parties into one list. Sorting brings equal ids side by
// side, which adjacent_find needs: 7, 9, 7 becomes 7, 7, 9 and fails.
void NobodyStandsTwice(Journey& journey) {
    std::vector<std::int64_t> ids;
    for (const auto& party : journey.OnServer().questParties)
        for (const auto& member : party.main_member_list) ids.push_back(member.user_character_id);
    std::ranges::sort(ids);
    EXPECT_EQ(std::ranges::adjacent_find(ids), ids.end());
    // Without this, parties that had lost their members would pass the search for duplicates.
    EXPECT_FALSE(journey.OnServer().questParties.at(0).main_member_list.empty());
}

const Errands partyErrands{{.name = "EnterThePartyEditor",
                            .walk = [](Journey&) { JumpTo("PartyScene"); },
                            .asks = {"character/get", "guardian/get", "weapon/get", "item/get"}},
                           {.name = "ExchangeLeaders",
                            .start = {.scene = "PartyScene", .prepare = PrepareForParties},
                            .walk = ExchangeLeaders,
                            .asks = {"party/update"},
                            .endsTheClient = true,
                            .check = NobodyStandsTwice}};

} // namespace

} // namespace orvane::test
