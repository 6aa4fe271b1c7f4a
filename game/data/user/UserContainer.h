#pragma once

#include "engine/base/OrderedMap.h"
#include "game/server/requests/ItemRequests.h"

#include <string_view>

namespace orvane {

class CharacterData;
class GearAbilityData;
class GuardianData;
class WeaponData;
struct Party;

// The client's one copy of what the player owns. The first load fills it, and each screen writes back what its own
// calls changed.
//
// Storing a record builds a new object in the place of the old one, which stays readable, and unchanged, for whoever
// holds it. A character, weapon or guardian that the master data does not know is logged and left out. Lists come in
// the order in which the ids were first stored. What is not held is absent.
class UserContainer {
public:
    using Voices = OrderedMap<const api::UserCharacterVoice>; // By `character_voice_id`.

    // Forgets all possessions, the gacha's too. A first load begins with it, so that nothing of a former account stays.
    static void Clear();
    // Applies an answer's `update_user`: it replaces weapons, guardians with their abilities and characters, ADDS to
    // the counts of materials, items and goods, and removes nothing.
    static void SetUpdateUserData(const api::UpdateUser& update);

    // The archives of a master id. An unknown id is logged and gives an empty text.
    static std::string GetCharacterKey(int characterId);
    static std::string GetCharacterKeyIcon(int characterId);
    static std::string GetCharacterKeyVoice(int characterId);
    static std::string GetGuardianKey(int guardianId);
    static std::string GetWeaponKey(int weaponId);
    static std::string GetCharacterVoiceCueSheetName(std::string_view voicePath);

    // Characters. Storing one stores its weapon too.
    static void SetCharacter(api::UserCharacter record);
    static Shared<CharacterData> GetCharacter(std::int64_t userCharacterId);
    static Shared<CharacterData> GetCharacter(std::int64_t userId, std::int64_t characterId);
    static std::vector<Shared<CharacterData>> GetCharacterList();
    static bool HaveCharacter(std::int64_t characterId);
    // Logs an error and gives 0 when the player has no such character.
    static std::int64_t GetUserCharacterId(std::int64_t characterId);
    static void SetCharacterParty(std::int64_t userCharacterId, int partyNo, bool quest);

    // Unlocked voices. `isClear` first forgets the character's others. Asking for what is not there logs an error.
    static void SetUserCharacterVoices(std::int64_t userCharacterId, const std::vector<api::UserCharacterVoice>& voices,
                                       bool isClear);
    static void SetUserCharacterVoiceData(std::int64_t userCharacterId, api::UserCharacterVoice voice, bool isClear);
    // Files a rewarded voice under the character that speaks it.
    static void SetUserCharacterVoiceData(api::UserCharacterVoice voice, bool isClear);
    static Shared<const Voices> GetCharacterVoices(std::int64_t userCharacterId);

    // Guardians and the gear abilities that they have learned.
    static void SetGuardian(const api::UserGuardian& record);
    static Shared<GuardianData> GetGuardian(std::int64_t userGuardianId);
    static std::vector<Shared<GuardianData>> GetGuardianList();
    static void SetGuardianParty(std::int64_t userGuardianId, int partyNo, bool quest);
    static void SetGuardianAbility(const api::UserGuardianAbility& record);
    static std::vector<Shared<GearAbilityData>> GetGuardianAbilityList(int guardianId);

    // Weapons are filed by owner and id. Other players' can be held and found, but the list has only the player's own.
    static void SetWeapon(api::UserWeapon record);
    static Shared<WeaponData> GetWeapon(const api::UserWeapon& record);
    static Shared<WeaponData> GetWeapon(const WeaponData& weapon);
    static std::vector<Shared<WeaponData>> GetWeaponList();
    static void DeleteWeapon(const api::UserWeapon& record);
    static void DeleteWeapon(const WeaponData& weapon);
    static void DeleteOtherUserWeapon();
    static int WeaponUpperLimit();
    static void SetWeaponUpperLimit(int limit);

    // Items, materials and goods. Here a record's `number` is the whole count.
    static void SetUserItem(const api::UserItem& record);
    static void SetUserMaterial(const api::UserMaterial& record);
    static void SetUserGoods(const api::UserGoods& record);
    static void SetItemRequestResponse(const api::ItemGetRequest::ResponseParam& answer);
    // By master id.
    static Shared<api::UserGoods> GetUserGoodsId(int goodsId);
    static std::vector<Shared<api::UserMaterial>> GetUserMaterialList();
    static std::vector<Shared<api::UserGoods>> GetUserGoodsList();
    // The held materials of one `CommonConstant::MATERIAL_EFFECT_TYPE`.
    static std::vector<Shared<api::UserMaterial>> GetUserMaterialSelectList(int effectType);

    // Parties. Those for quests and those for PvP are numbered apart, each from 1.
    static void ClearParties();
    static void SetParty(api::UserPartyQuest record);
    static void SetPvpParty(api::UserPartyPvp record);
    static Shared<api::UserPartyQuest> GetUserPartyQuest(int partyNo);
    static std::vector<int> GetUserQuestPartyNoList();
    static std::vector<int> GetPvpUserQuestPartyNoList();
    // A new party with one entry for each member that the record lists; absent entries are members no longer held.
    static Shared<Party> GetParty(int partyNo);
    static Shared<Party> GetPvpParty(int partyNo);
    // How many parties the player may form; never more than the five that screens have room for.
    static void SetQuestPartyMax(int count);
    static void SetPvpPartyMax(int count);
    static int GetQuestPartyMax();
    static int GetPvpPartyMax();

    // No caller yet.
    static Shared<const api::UserCharacterVoice> GetCharacterVoice(std::int64_t userCharacterId, int characterVoiceId);
    static Shared<GearAbilityData> GetGuardianAbility(std::int64_t userGuardianAbilityId);
    static Shared<api::UserItem> GetUserItem(std::int64_t userItemId);
    static Shared<api::UserMaterial> GetUserMaterial(std::int64_t userMaterialId);
    static Shared<api::UserGoods> GetUserGoods(std::int64_t userGoodsId);
    static Shared<api::UserMaterial> GetUserMaterialId(int materialId);
    static void DeleteUserItem(std::int64_t userItemId);
    static Shared<api::UserPartyPvp> GetPvpUserPartyQuest(int partyNo);
};

} // namespace orvane
