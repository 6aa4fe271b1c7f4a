/*
 * Shows the player's quest and arena parties and saves changes to them. GetParties filters both
 * lists with the same two fields of the request, and SaveParty hands the members to FormParty and
 * returns the party that results.
 */
#include "game/server/requests/PartyRequests.h"
#include "sample/server/Call.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::PARTY_TYPE;

Reply<PartyGetRequest> GetParties(Call& call, const PartyGetRequest& request) {
    // Zero means no restriction in both fields. Type QUEST with party 2 gives that one quest party
    // and an empty arena list, while type 0 with party 2 gives the second party of each kind.
    const auto chosen = [&asked = request.param](int type, const std::vector<UserPartyQuest>& parties) {
        if (asked.type != 0 && asked.type != type) return std::vector<UserPartyQuest>();
        return asked.party_no == 0 ? parties : RowsWith(parties, &UserPartyQuest::party_no, asked.party_no);
    };
    const Player& player = call.player;
    // Both maximums count the player's whole lists, not what the filter has left of them.
    return {.quest_party_max = static_cast<int>(player.questParties.size()),
            .user_party_quest = chosen(PARTY_TYPE::QUEST, player.questParties),
            .pvp_party_max = static_cast<int>(player.pvpParties.size()),
            .user_party_pvp = chosen(PARTY_TYPE::PVP, player.pvpParties)};
}

Reply<PartyUpdateRequest> SaveParty(Call& call, const PartyUpdateRequest& request) {
    const UserPartyQuest& party =
        call.Owned().FormParty(request.param.type, request.param.party_no, request.param.member);
    // The reply has a field for each kind, and only the one that was saved is filled. Anything but
    // QUEST goes into the arena field.
    if (request.param.type == PARTY_TYPE::QUEST) return {.user_party_quest = party};
    return {.user_party_pvp = party};
}

const Routes partyRoutes{Reads(GetParties), SaveParty};

} // namespace
} // namespace orvane::sample
