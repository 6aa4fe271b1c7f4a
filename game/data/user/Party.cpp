/*
 * Lays the members of a party record out as one flat list of fixed length.
 */
#include "game/data/user/Party.h"

#include "game/server/CommonConstant.h"

namespace orvane {

std::vector<api::UserPartyMember> Party::GetPartyQuestMemberList(const api::UserPartyQuest& record) {
    std::vector<api::UserPartyMember> members = record.main_member_list;
    // Padding before the append fixes where support members start: with two main members and a
    // maximum of three, index 2 is blank and support begins at 3.
    members.resize(CommonConstant::PARTY_MAIN_CHARACTER_MAX);
    members.insert(members.end(), record.support_member_list.begin(), record.support_member_list.end());
    members.resize(CommonConstant::PARTY_MAIN_CHARACTER_MAX + CommonConstant::PARTY_SUPPORT_CHARACTER_MAX);
    return members;
}

std::vector<api::UserPartyMember> Party::GetPartyPvpMemberList(const api::UserPartyPvp& record) {
    return GetPartyQuestMemberList(record);
}

} // namespace orvane
