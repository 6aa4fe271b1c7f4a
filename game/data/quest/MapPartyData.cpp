/*
 * Answers who takes part in the stored map by searching the records of
 * `MapShareData::CurrentMap()` on each call. Parties are reached through their player, and the own
 * player through the user id in `GlobalMemoryData`; if that player is missing, getters fall back
 * to a default and setters do nothing. Characters and guardians also exist as models, held apart
 * from the map in `HandOver<Models>()`. `SetCharacters` and `SetPvPGuardians` have to build these
 * before the model getters can find any.
 */
#include "game/data/quest/MapPartyData.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"

#include <map>

namespace orvane {

namespace {

using namespace api;

// The owner is part of the key, so equal record ids of two users do not collide.
template <class Model> using ModelsByOwnerAndId = std::map<std::pair<std::int64_t, std::int64_t>, Shared<Model>>;

struct Models {
    ModelsByOwnerAndId<CharacterData> characters;
    ModelsByOwnerAndId<GuardianData> guardians;
};

// The result is a copy that outlives the map. It is const because a change to it would not reach
// the map.
template <class Record> Shared<const Record> CopyOfFirst(const std::vector<Record>& records, const auto& test) {
    const auto found = std::ranges::find_if(records, test);
    return found == records.end() ? nullptr : MakeShared<const Record>(*found);
}

template <class Model>
Shared<Model> FindModel(const ModelsByOwnerAndId<Model>& models, std::int64_t owner, std::int64_t id) {
    const auto found = models.find({owner, id});
    return found == models.end() ? nullptr : found->second;
}

Shared<MapPlayer> FindPlayer(std::int64_t userId) {
    return MapShareData::FindInMap(MapShareData::CurrentMap().player_list,
                                   [&](const MapPlayer& player) { return player.user_id == userId; });
}

std::int64_t OwnId() {
    return GlobalMemoryData::Player().userId;
}

// Without an own player on the map the list is empty and the count is 0.
int CountOwnParties(const auto& test) {
    return static_cast<int>(std::ranges::count_if(MapPartyData::GetUserPartyList(OwnId()), test));
}

} // namespace

// Who takes part

const std::vector<UserCharacter>& MapPartyData::GetCharacterList() {
    return MapShareData::CurrentMap().character_list;
}

const std::vector<UserGuardian>& MapPartyData::GetGuardianList() {
    return MapShareData::CurrentMap().guardian_list;
}

Shared<UserCharacter> MapPartyData::GetUserCharacter(UserId userId, std::int64_t userCharacterId) {
    return MapShareData::FindInMap(MapShareData::CurrentMap().character_list, [&](const UserCharacter& character) {
        return character.user_id == userId && character.user_character_id == userCharacterId;
    });
}

Shared<UserGuardian> MapPartyData::GetUserGuardian(UserId userId, std::int64_t userGuardianId) {
    return MapShareData::FindInMap(MapShareData::CurrentMap().guardian_list, [&](const UserGuardian& guardian) {
        return guardian.user_id == userId && guardian.user_guardian_id == userGuardianId;
    });
}

Shared<HelperUserCharacter> MapPartyData::GetQuestHelper() {
    const Shared<MapPlayer> player = GetMyPlayer();
    if (!player || player->helper_list.empty()) return nullptr;
    // Only the first entry counts. It merely names the helper by owner and character; the full
    // record is in the map's own `helper_list`.
    const PartyHelper& lent = player->helper_list.front();
    return MapShareData::FindInMap(MapShareData::CurrentMap().helper_list, [&](const HelperUserCharacter& helper) {
        return helper.user_id == lent.user_id && helper.user_character_id == lent.user_character_id;
    });
}

// Replaces all models of the former map. A record without a character master gets no model, so
// `GetCharacterData` can return null for someone who is in `GetCharacterList`. Of two records with
// the same key the first stays, as `try_emplace` does not overwrite.
void MapPartyData::SetCharacters(std::span<const UserCharacter> records) {
    HandOver<Models>().characters.clear();
    for (const UserCharacter& record : records)
        if (MasterContainer::GetCharacterMaster(record.character_id))
            HandOver<Models>().characters.try_emplace({record.user_id, record.user_character_id},
                                                      MakeShared<CharacterData>(record));
}

// Unlike characters, guardians get a model without a look at the master data.
void MapPartyData::SetPvPGuardians(std::span<const UserGuardian> records) {
    HandOver<Models>().guardians.clear();
    for (const UserGuardian& record : records)
        HandOver<Models>().guardians.try_emplace({record.user_id, record.user_guardian_id},
                                                 MakeShared<GuardianData>(record));
}

Shared<CharacterData> MapPartyData::GetCharacterData(UserId userId, std::int64_t userCharacterId) {
    return FindModel(HandOver<Models>().characters, userId, userCharacterId);
}

Shared<GuardianData> MapPartyData::GetPvPGuardianData(UserId userId, std::int64_t userGuardianId) {
    return FindModel(HandOver<Models>().guardians, userId, userGuardianId);
}

// Parties

const std::vector<MapPlayer>& MapPartyData::GetPlayerList() {
    return MapShareData::CurrentMap().player_list;
}

Shared<MapPlayer> MapPartyData::GetMyPlayer() {
    return FindPlayer(OwnId());
}

// The reference leads into the stored map, or to one shared empty list for an unknown user. Do not
// keep it beyond `MapShareData::Initialize` or the next `SetMapData`, which let go of the map.
const std::vector<SortieParty>& MapPartyData::GetUserPartyList(UserId userId) {
    static const std::vector<SortieParty> none;
    const Shared<MapPlayer> player = FindPlayer(userId);
    return player ? player->party_list : none;
}

// Filters a copy, so the map keeps its unplaced parties, and changes to the result do not reach
// it.
std::vector<SortieParty> MapPartyData::GetMapSortiePartyList(UserId userId) {
    std::vector<SortieParty> parties = GetUserPartyList(userId);
    std::erase_if(parties, [](const SortieParty& party) { return !party.sortie_flag; });
    return parties;
}

Shared<SortieParty> MapPartyData::GetUserParty(UserId userId, int partyNo) {
    const Shared<MapPlayer> player = FindPlayer(userId);
    if (!player) return nullptr;
    return MapShareData::FindInMap(player->party_list,
                                   [&](const SortieParty& party) { return party.party_no == partyNo; });
}

// `index` is a place in the list, while the number comes from the record found there. 0 means that
// there is no such place.
int MapPartyData::GetPartyNoFromIndex(UserId userId, int index) {
    const std::vector<SortieParty>& parties = GetUserPartyList(userId);
    return index >= 0 && index < std::ssize(parties) ? parties[index].party_no : 0;
}

// The leader is whoever has slot number 1, wherever the entry stands in the list; slots count from
// 1 here, unlike in `PartyData`. An id of 0 in that slot gives null.
Shared<const PartyCharacter> MapPartyData::GetPartyLeader(const SortieParty& party) {
    return CopyOfFirst(party.main_character_list,
                       [](const PartyCharacter& member) { return member.slot_no == 1 && member.character_id > 0; });
}

Shared<const PartyCharacter> MapPartyData::GetUserPartyLeader(UserId userId, int partyNo) {
    const Shared<SortieParty> party = GetUserParty(userId, partyNo);
    return party ? GetPartyLeader(*party) : nullptr;
}

// Entries with an id of 0 are passed over, so the guardian need not be the first entry.
Shared<const PartyGuardian> MapPartyData::GetPartyUserGuardian(const SortieParty& party) {
    return CopyOfFirst(party.guardian_list, [](const PartyGuardian& entry) { return entry.user_guardian_id > 0; });
}

int MapPartyData::GetSortieCount() {
    return CountOwnParties([](const SortieParty& party) { return party.sortie_flag; });
}

bool MapPartyData::IsFirstMap() {
    return GetSortieCount() == 0;
}

bool MapPartyData::HasSortieParty() {
    return CountOwnParties([](const SortieParty& party) { return party.sortie_flag && party.hp_total > 0; }) > 0;
}

// A party without HP counts as fallen whether it was placed or not. With five parties and three
// allowed on the map, the third fallen one makes this true; with two parties the second one does.
// An empty party list gives true as well, as 0 >= 0.
bool MapPartyData::IsExtermination() {
    const int fallen = CountOwnParties([](const SortieParty& party) { return party.hp_total < 1; });
    return fallen >= std::ssize(GetUserPartyList(OwnId())) || fallen >= MapShareData::GetSortieMaxCount();
}

// Writes into the stored parties through the `Shared` that `GetUserParty` returns. Their members
// and guardians stay, and an entry with an unknown number is skipped.
void MapPartyData::SetPartyList(std::span<const SortieParty> parties) {
    for (const SortieParty& given : parties) {
        const Shared<SortieParty> own = GetUserParty(OwnId(), given.party_no);
        if (!own) continue;
        own->hp_total = given.hp_total;
        own->current_stage_id = given.current_stage_id;
        own->sortie_flag = given.sortie_flag;
    }
}

// What the own parties share

int MapPartyData::GetInvincibleTime() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->invincible_time : 0;
}

void MapPartyData::SetInvincibleTime(int milliseconds) {
    if (const Shared<MapPlayer> player = GetMyPlayer()) player->invincible_time = milliseconds;
}

// This is a copy; a changed gauge has to go back through `SetGearGauge`.
GearGauge MapPartyData::GetGearGauge() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->gear_gauge : GearGauge();
}

void MapPartyData::SetGearGauge(const GearGauge& gauge) {
    if (const Shared<MapPlayer> player = GetMyPlayer()) player->gear_gauge = gauge;
}

int MapPartyData::GetGuardianExp() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->guardian_gauge.num : 0;
}

// The result is above 0 in every case, so it can serve as a divisor: a missing player and a
// maximum of 0 both give 1000.
int MapPartyData::GetGuardianExpMax() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player && player->guardian_gauge.max > 0 ? player->guardian_gauge.max : 1000;
}

} // namespace orvane
