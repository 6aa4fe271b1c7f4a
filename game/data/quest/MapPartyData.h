#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/MapRecords.h"

#include <span>

namespace orvane {

class CharacterData;
class GuardianData;

// Who takes part in the run that `MapShareData` carries, and how they stand. A `Shared` party, player or member is a
// part of the stored map: changing it changes the map. What is not there is absent, 0 or empty, also while no map is
// stored. "Own" is the player who is logged in.
class MapPartyData {
public:
    using UserId = std::int64_t;

    // ---- Who takes part: the own parties' members, the helper, and an opponent's defenders

    static const std::vector<api::UserCharacter>& GetCharacterList();
    static const std::vector<api::UserGuardian>& GetGuardianList();
    static Shared<api::UserCharacter> GetUserCharacter(UserId userId, std::int64_t userCharacterId);
    static Shared<api::HelperUserCharacter> GetQuestHelper();

    // The same as models. `SetMapData` builds them, the guardians only for an opponent's map.
    static void SetCharacters(std::span<const api::UserCharacter> records);
    static void SetPvPGuardians(std::span<const api::UserGuardian> records);
    static Shared<CharacterData> GetCharacterData(UserId userId, std::int64_t userCharacterId);
    static Shared<GuardianData> GetPvPGuardianData(UserId userId, std::int64_t userGuardianId);

    // ---- Parties. A sortied one has been placed on the map; a living one has HP.

    static Shared<api::MapPlayer> GetMyPlayer();
    static const std::vector<api::SortieParty>& GetUserPartyList(UserId userId);
    static std::vector<api::SortieParty> GetMapSortiePartyList(UserId userId);
    static Shared<api::SortieParty> GetUserParty(UserId userId, int partyNo);
    static int GetPartyNoFromIndex(UserId userId, int index);
    static Shared<const api::PartyCharacter> GetPartyLeader(const api::SortieParty& party);

    // Of the own parties.
    static int GetSortieCount();
    static bool IsFirstMap();     // None has been placed yet.
    static bool HasSortieParty(); // One that was placed lives.
    // As many have fallen as there are, or as may be placed.
    static bool IsExtermination();
    // Each takes its HP, its stage and whether it is placed from the entry with its number, if there is one.
    static void SetPartyList(std::span<const api::SortieParty> parties);

    // ---- What the own parties share

    static int GetInvincibleTime(); // Milliseconds.
    static void SetInvincibleTime(int milliseconds);
    static api::GearGauge GetGearGauge();
    static void SetGearGauge(const api::GearGauge& gauge);
    static int GetGuardianExp();
    static int GetGuardianExpMax(); // 1000 without a gauge.

    // ---- No caller yet

    static Shared<api::UserGuardian> GetUserGuardian(UserId userId, std::int64_t userGuardianId);
    static const std::vector<api::MapPlayer>& GetPlayerList();
    static Shared<const api::PartyCharacter> GetUserPartyLeader(UserId userId, int partyNo);
    static Shared<const api::PartyGuardian> GetPartyUserGuardian(const api::SortieParty& party);
};

} // namespace orvane
