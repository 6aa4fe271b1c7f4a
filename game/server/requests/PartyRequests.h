/*
 * Defines the messages for reading and saving a user's parties. Quest and PvP parties are separate
 * record types, so replies carry a member for each, and the `type` in the request says which kind
 * is meant.
 */
#pragma once

#include "game/server/records/UserRecords.h"
#include "game/server/requests/Request.h"

#include <string_view>
#include <vector>

// Reading and saving parties.
namespace orvane::api {

struct PartyGetRequest {
    static constexpr std::string_view path = "party/get";
    struct RequestParam {
        int type = 0; // PARTY_TYPE; 0 = both kinds
        int party_no = 0;
    };
    struct ResponseParam {
        UpdateUser update_user;
        int quest_party_max = 0;
        std::vector<UserPartyQuest> user_party_quest;
        int pvp_party_max = 0;
        std::vector<UserPartyPvp> user_party_pvp;
    };
    RequestParam param;
};

// Saves one party of one kind. Both party members exist in the reply whatever `type` was, so read
// the one that matches the request.
struct PartyUpdateRequest {
    static constexpr std::string_view path = "party/update";
    struct RequestParam {
        int type = 0; // PARTY_TYPE
        int party_no = 0;
        RequestParamPartyMember member;
    };
    struct ResponseParam {
        UpdateUser update_user;
        UserPartyQuest user_party_quest;
        UserPartyPvp user_party_pvp;
    };
    RequestParam param;
};

} // namespace orvane::api
