/*
 * Saves one party of a player and brings the others of its type into line with it. `FormParty`
 * builds the new party, hands those who left it to the parties that lost somebody to it, dissolves
 * parties without main members and then writes the party numbers back to characters and guardians.
 * `CloseRanks` strips the parties of what the player has no more and sends the first one through
 * `FormParty`, so that the same rules apply.
 */
#include "sample/server/PartyForming.h"

#include "sample/server/Rejection.h"
#include "sample/server/Rows.h"

namespace orvane::sample {

namespace {

using namespace api;
using CommonConstant::PARTY_TYPE;
using Members = std::vector<UserPartyMember>;

// Positions count through both lists: 0 to 2 are the main members, 3 to 5 the support.
constexpr int mainSlots = CommonConstant::PARTY_MAIN_CHARACTER_MAX;
constexpr int allSlots = mainSlots + CommonConstant::PARTY_SUPPORT_CHARACTER_MAX;

bool Has(const UserPartyQuest& party, std::int64_t id) {
    return FindRow(party.main_member_list, &UserPartyMember::user_character_id, id) ||
           FindRow(party.support_member_list, &UserPartyMember::user_character_id, id);
}

// Works from the ids alone and rejects one that is given twice or that the player does not own. A
// 0 leaves a gap: with 0, 7 and 9 as main members, 7 gets position 1 and 9 position 2, then 7
// moves to 0 as the leader.
UserPartyQuest Gather(const Player& player, int number, const PartyMember& members) {
    UserPartyQuest party{.user_id = player.id, .party_no = number, .user_guardian_id = members.user_guardian_id};
    const std::array ids{members.main1_user_character_id,    members.main2_user_character_id,
                         members.main3_user_character_id,    members.support1_user_character_id,
                         members.support2_user_character_id, members.support3_user_character_id};
    for (int position = 0; position < std::ssize(ids); ++position) {
        if (ids[position] == 0) continue;
        RequireSense(!Has(party, ids[position]));
        const UserCharacter& character =
            RequireRow(player.characters, &UserCharacter::user_character_id, ids[position]);
        Members& list = position < mainSlots ? party.main_member_list : party.support_member_list;
        list.push_back({.user_character_id = character.user_character_id,
                        .character_id = character.character_id,
                        .position = position});
    }
    // Maps take only parties with a leader, and other players' matching builds this player's map.
    if (!party.main_member_list.empty()) party.main_member_list.front().position = 0;
    if (members.user_guardian_id != 0)
        party.guardian_id =
            RequireRow(player.guardians, &UserGuardian::user_guardian_id, members.user_guardian_id).guardian_id;
    return party;
}

// Main members come first in the result, so they are the first to get a place elsewhere.
Members Leavers(const UserPartyQuest& before, const UserPartyQuest& formed) {
    Members leavers = before.main_member_list;
    leavers.insert(leavers.end(), before.support_member_list.begin(), before.support_member_list.end());
    std::erase_if(leavers, [&](const UserPartyMember& member) { return Has(formed, member.user_character_id); });
    return leavers;
}

// Puts the next leaver in the place of each member that the formed party has taken, and closes the
// place when none is left. If B went from A, B, C and X has left, the list becomes A, X, C;
// without X it is A, C at 0 and 1. `leavers` shrinks across the calls, so nobody is placed twice.
void Exchange(Members& list, int firstPosition, const UserPartyQuest& formed, Members& leavers) {
    Members kept;
    for (const UserPartyMember& member : list) {
        if (!Has(formed, member.user_character_id)) {
            kept.push_back(member);
        } else if (!leavers.empty()) {
            kept.push_back(leavers.front());
            leavers.erase(leavers.begin());
        }
    }
    list.clear();
    for (const UserPartyMember& member : kept)
        list.push_back({.user_character_id = member.user_character_id,
                        .character_id = member.character_id,
                        .position = firstPosition + static_cast<int>(list.size())});
}

// Whoever is in none of the parties gets the number 0.
void NumberMembers(Player& player, const std::vector<UserPartyQuest>& parties, bool isQuest) {
    const auto setNumber = [&](auto& member, const auto& standsIn) {
        const auto party = std::ranges::find_if(parties, standsIn);
        (isQuest ? member.quest_party_no : member.pvp_party_no) = party == parties.end() ? 0 : party->party_no;
    };
    for (UserCharacter& character : player.characters)
        setNumber(character, [&](const UserPartyQuest& party) { return Has(party, character.user_character_id); });
    for (UserGuardian& guardian : player.guardians)
        setNumber(guardian,
                  [&](const UserPartyQuest& party) { return party.user_guardian_id == guardian.user_guardian_id; });
}

// Goes by position, so gaps come out as 0. A position beyond the last slot makes `at` throw.
PartyMember MembersOf(const UserPartyQuest& party) {
    std::vector<std::int64_t> ids(allSlots);
    for (const Members* list : {&party.main_member_list, &party.support_member_list})
        for (const UserPartyMember& member : *list) ids.at(member.position) = member.user_character_id;
    return PartyWith(std::move(ids), party.user_guardian_id);
}

void DropLeavers(const Player& player, UserPartyQuest& party) {
    const auto hasLeft = [&](const UserPartyMember& member) {
        return !FindRow(player.characters, &UserCharacter::user_character_id, member.user_character_id);
    };
    std::erase_if(party.main_member_list, hasLeft);
    std::erase_if(party.support_member_list, hasLeft);
    if (!party.main_member_list.empty()) party.main_member_list.front().position = 0;
    if (!FindRow(player.guardians, &UserGuardian::user_guardian_id, party.user_guardian_id))
        party.user_guardian_id = party.guardian_id = 0;
}

} // namespace

void CloseRanks(Player& player) {
    for (const int type : {PARTY_TYPE::QUEST, PARTY_TYPE::PVP}) {
        auto& parties = type == PARTY_TYPE::QUEST ? player.questParties : player.pvpParties;
        for (UserPartyQuest& party : parties) DropLeavers(player, party);
        if (parties.empty() || player.characters.empty()) continue;
        PartyMember first = MembersOf(parties.front());
        // `FormParty` refuses to leave party 1 without a leader, so the player's first character
        // steps in. The old support goes with the rest, as that character may be among it and
        // `Gather` rejects doubles.
        if (parties.front().main_member_list.empty()) first = {player.characters.front().user_character_id};
        FormParty(player, type, parties.front().party_no, first);
    }
}

PartyMember PartyWith(std::vector<std::int64_t> characterIds, std::int64_t guardianId) {
    // Fills up with 0 and cuts off whatever comes after the sixth.
    characterIds.resize(allSlots);
    return {.main1_user_character_id = characterIds[0],
            .main2_user_character_id = characterIds[1],
            .main3_user_character_id = characterIds[2],
            .support1_user_character_id = characterIds[3],
            .support2_user_character_id = characterIds[4],
            .support3_user_character_id = characterIds[5],
            .user_guardian_id = guardianId};
}

const UserPartyQuest& FormParty(Player& player, int type, int number, const PartyMember& members) {
    RequireSense(type == PARTY_TYPE::QUEST || type == PARTY_TYPE::PVP);
    auto& parties = type == PARTY_TYPE::QUEST ? player.questParties : player.pvpParties;
    UserPartyQuest& saved = RequireRow(parties, &UserPartyQuest::party_no, number);
    // `Gather` is done before the exchange starts, so an id that it rejects leaves the saved party
    // as it was.
    const UserPartyQuest before = std::exchange(saved, Gather(player, number, members));

    Members leavers = Leavers(before, saved);
    for (UserPartyQuest& other : parties) {
        if (&other == &saved) continue;
        Exchange(other.main_member_list, 0, saved, leavers);
        Exchange(other.support_member_list, mainSlots, saved, leavers);
        // Guardians swap as well: if this party had 5 and takes 8 from another, the other gets 5,
        // or none if there was none.
        if (saved.user_guardian_id != 0 && other.user_guardian_id == saved.user_guardian_id) {
            other.user_guardian_id = before.user_guardian_id;
            other.guardian_id = before.guardian_id;
        }
    }

    // Must come before `NumberMembers`, so that the support and guardian of a dissolved party lose
    // its number. The party itself stays in the list, empty.
    for (UserPartyQuest& party : parties) {
        if (!party.main_member_list.empty()) continue;
        Require(party.party_no != 1, ERROR_CODE::FAILED, "パーティ1のリーダーを外すことはできません。");
        party = {.user_id = player.id, .party_no = party.party_no};
    }
    NumberMembers(player, parties, type == PARTY_TYPE::QUEST);
    return saved;
}

} // namespace orvane::sample
