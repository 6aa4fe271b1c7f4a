/*
 * Puts the caller's quest parties, and a helper, on a map. The map holds the characters and
 * guardians themselves in lists of its own, while the slots of a party carry the ids that refer to
 * them. BringParties gathers the parties into one side; for each, Muster fills the slots through
 * Enlist and works out the HP.
 */
#include "sample/server/maps/MapParties.h"

#include "sample/server/CharacterStats.h"
#include "sample/server/maps/MapRun.h"

namespace orvane::sample {
namespace {

using namespace api;
using CommonConstant::PARTY_MAIN_CHARACTER_MAX;

constexpr int guardianGaugeMax = 3000;

// Gives the sum of their HP.
int Enlist(Call& call, Map& map, const std::vector<UserPartyMember>& members, std::vector<PartyCharacter>& slots) {
    int hp = 0;
    for (const UserPartyMember& member : members) {
        // The reference points into character_list, so do not use it once another character has
        // been added there.
        const UserCharacter& character = map.character_list.emplace_back(call.Owned().Equipped(
            RequireRow(call.player.characters, &UserCharacter::user_character_id, member.user_character_id)));
        slots.push_back({.slot_no = member.position % PARTY_MAIN_CHARACTER_MAX + 1,
                         .user_id = call.player.id,
                         .user_character_id = character.user_character_id,
                         .character_id = character.character_id});
        hp += StatsOf(call.master, character).hp;
    }
    return hp;
}

SortieParty Muster(Call& call, Map& map, const UserPartyQuest& formed) {
    SortieParty party{.party_no = formed.party_no};
    const int mainHp = Enlist(call, map, formed.main_member_list, party.main_character_list);
    const int supportHp = Enlist(call, map, formed.support_member_list, party.support_character_list);
    // Both values start equal, so a party sets out at full HP. A main HP of 5000 and a support
    // share of 400 make 5400.
    party.hp_total = party.hp_max_total = mainHp + SupportShare(supportHp);

    // A party without a guardian goes out all the same, with an empty guardian_list.
    if (const auto* guardian =
            FindRow(call.player.guardians, &UserGuardian::user_guardian_id, formed.user_guardian_id)) {
        map.guardian_list.push_back(*guardian);
        party.guardian_list.push_back({.slot_no = 1,
                                       .user_id = call.player.id,
                                       .user_guardian_id = guardian->user_guardian_id,
                                       .guardian_id = guardian->guardian_id});
    }
    return party;
}

} // namespace

MapPlayer& BringParties(Call& call, Map& map, const std::vector<UserPartyQuest>& parties) {
    MapPlayer side{.user_id = call.player.id,
                   .guardian_gauge = {.max = guardianGaugeMax},
                   .gear_gauge = {.max = CommonConstant::GEAR_GAUGE_MAX}};
    // A party with nobody at position 0 stays behind. If that leaves none, Muster has not run, so
    // the map is still unchanged when the call is rejected below.
    for (const UserPartyQuest& party : parties)
        if (FindRow(party.main_member_list, &UserPartyMember::position, 0))
            side.party_list.push_back(Muster(call, map, party));
    Require(!side.party_list.empty(), ERROR_CODE::FAILED,
            "出撃できるパーティがありません。\nパーティを編成してください。");
    return *map.player_list.insert(map.player_list.begin(), std::move(side));
}

// The helper is entered three times: as a helper, as a character, and in slot 1 of the player's
// side. The slot is given only ids, so the character itself has to be in character_list. No
// party's HP total changes.
void BringHelper(Map& map, const HelperUserCharacter& helper, const UserCharacter& character) {
    map.helper_list.push_back(helper);
    map.character_list.push_back(character);
    OwnSide(map).helper_list.push_back({.slot_no = 1,
                                        .user_id = helper.user_id,
                                        .user_character_id = helper.user_character_id,
                                        .character_id = helper.character_id});
}

} // namespace orvane::sample
