/*
 * Keeps the player's possessions in two shared services, one for counted items, materials and
 * goods, the other for everything else, and answers lookups from them. Setters file each record by
 * its id. Master data must be loaded before characters, weapons and guardians are stored, since
 * each is checked against its master row first. Parties stay records of ids until someone asks for
 * one; only then are the ids resolved to the characters and the guardian held at that moment.
 */
#include "game/data/user/UserContainer.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/FigureArchive.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/data/items/HeldItems.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/Party.h"
#include "game/data/user/PlayerInfo.h"

#include <algorithm>

namespace orvane {
namespace {

// The parties of one kind.
struct PartyTable {
    void Set(api::UserPartyQuest record) {
        const auto stored = MakeShared<api::UserPartyQuest>(std::move(record));
        // `record` has been moved from by now, so the number is read from the stored object.
        records.Set(stored->party_no, stored);
    }
    // With a limit of five, 7 is kept as 5 and -1 as 0. This bounds only the number that screens
    // ask for; `Set` does not look at it.
    void SetMax(int count) { max = std::clamp(count, 0, CommonConstant::MAP_PARTY_MAX); }

    // The order is that of storing, not of the numbers: parties first stored as 3, 1, 2 are listed
    // as 3, 1, 2.
    std::vector<int> Numbers() const {
        std::vector<int> numbers;
        for (const auto& record : records) numbers.push_back(record->party_no);
        return numbers;
    }

    // Null when no party has this number. The ids are resolved anew on each call, so a character
    // stored again in the meantime appears as its new object, while a party built earlier keeps
    // the old one.
    Shared<Party> Build(int partyNo) const {
        const auto record = records.Find(partyNo);
        if (!record) return nullptr;
        Party party{.partyNumber = partyNo, .guardian = UserContainer::GetGuardian(record->user_guardian_id)};
        for (const auto& member : record->main_member_list)
            party.mainParty.push_back(UserContainer::GetCharacter(member.user_character_id));
        for (const auto& member : record->support_member_list)
            party.subParty.push_back(UserContainer::GetCharacter(member.user_character_id));
        return MakeShared<Party>(std::move(party));
    }

    // By party number, so a record with a number already in use replaces the former one.
    OrderedMap<api::UserPartyQuest> records;
    int max = 0;
};

// All of it is one value, so that `Clear` can forget everything with a single assignment. A field
// added here is cleared along with the rest.
struct Possessions {
    // By user character id.
    OrderedMap<CharacterData> characters;
    std::unordered_map<std::int64_t, std::int64_t> userCharacterIds; // By master id.
    OrderedMap<UserContainer::Voices> voices;                        // By user character id.
    // By user guardian id.
    OrderedMap<GuardianData> guardians;
    // By user guardian ability id.
    OrderedMap<GearAbilityData> guardianAbilities;
    // The inner map is by user weapon id.
    std::unordered_map<std::int64_t, OrderedMap<WeaponData>> weapons; // By owner.
    int weaponUpperLimit = 0;
    PartyTable questParties;
    PartyTable pvpParties;
};

Possessions& Held() {
    return Service<Possessions>();
}

// Counted things live outside `Possessions`, so `Clear` has to empty them separately.
HeldItems& Items() {
    return Service<HeldItems>();
}

// Screens read the master row of all that is held, so a thing without one would close them to the player.
bool IsKnown(const auto& master, std::string_view kind, std::int64_t userThingId, int id) {
    // The kind fills two places, hence the numbered arguments: "weapon", 70 and 5 give "User
    // weapon 70 is left out: there is no weapon 5."
    if (!master) Log::Error("User {0} {1} is left out: there is no {0} {2}.", kind, userThingId, id);
    return master != nullptr;
}

// The weapon names its own owner, and the first weapon of an owner creates that owner's map.
void StoreWeapon(const Shared<WeaponData>& weapon) {
    Held().weapons[weapon->UserId()].Set(weapon->UserWeaponId(), weapon);
}

// Takes a shared character or guardian; null, for an id that is not held, is passed over. The
// number is written into the held object itself, so whoever shares that object sees it. The party
// records are not changed by this.
void SetPartyNo(const auto& member, int partyNo, bool quest) {
    if (member) quest ? member->SetQuestPartyNo(partyNo) : member->SetPvpPartyNo(partyNo);
}

// An id of 0 or less counts as unknown even if a master row was passed with it.
std::string ResourcePath(const auto& master, std::string_view kind, int id) {
    if (id > 0 && master) return master->resource_path;
    Log::Error("Find Not {} Master Id : {}", kind, id);
    return "";
}

} // namespace

// `PlayerInfo` is not part of this, so the id of the player stays as it was until someone sets
// another.
void UserContainer::Clear() {
    Held() = {};
    Items() = {};
    UserGachaContainer::Clear();
}

// Must run once for each answer. Counts are gains here: with 5 of a material held, a record of 3
// leaves 8, and applying it again would leave 11. The replaced kinds would come out the same
// either way.
void UserContainer::SetUpdateUserData(const api::UpdateUser& update) {
    for (const auto& weapon : update.user_weapon_list) SetWeapon(weapon);
    for (const auto& guardian : update.user_guardian_list) SetGuardian(guardian);
    for (const auto& ability : update.user_guardian_ability_list) SetGuardianAbility(ability);
    // Characters follow the weapons, so when a character brings a weapon that the weapon list also
    // named, the character's version is the one that stays.
    for (const auto& character : update.user_character_list) {
        SetCharacter(character);
        // False keeps the voices unlocked earlier and adds the listed ones to them.
        SetUserCharacterVoices(character.user_character_id, character.voice_list, false);
    }
    for (const auto& material : update.user_material_list) Items().materials.Add(material);
    for (const auto& item : update.user_item_list) Items().items.Add(item);
    for (const auto& goods : update.user_goods_list) Items().goods.Add(goods);
}

// Archives

std::string UserContainer::GetCharacterKey(int characterId) {
    return ResourcePath(MasterContainer::GetCharacterMaster(characterId), "Character", characterId);
}

std::string UserContainer::GetCharacterKeyIcon(int characterId) {
    return ArchiveBeside(GetCharacterKey(characterId), "_icon");
}

std::string UserContainer::GetCharacterKeyVoice(int characterId) {
    return ArchiveBeside(GetCharacterKey(characterId), "_voice");
}

std::string UserContainer::GetGuardianKey(int guardianId) {
    return ResourcePath(MasterContainer::GetGuardianMaster(guardianId), "Guardian", guardianId);
}

std::string UserContainer::GetWeaponKey(int weaponId) {
    return ResourcePath(MasterContainer::GetWeaponMaster(weaponId), "Weapon", weaponId);
}

std::string UserContainer::GetCharacterVoiceCueSheetName(std::string_view voicePath) {
    std::string name(voicePath);
    // Slashes and dots are dropped, not replaced: "a/b.c" becomes "abc".
    std::erase_if(name, [](char letter) { return letter == '/' || letter == '.'; });
    return name;
}

// Characters and their voices

void UserContainer::SetCharacter(api::UserCharacter record) {
    const auto master = MasterContainer::GetCharacterMaster(record.character_id);
    if (!IsKnown(master, "character", record.user_character_id, record.character_id)) return;
    // The record is moved into the object here, so the check above must come first and the ids
    // below are read from the object.
    const auto character = MakeShared<CharacterData>(std::move(record));
    Held().characters.Set(character->UserCharacterId(), character);
    // Lets `GetUserCharacterId` answer without a search. There is one entry for each master id,
    // and the character stored last takes it.
    Held().userCharacterIds[character->CharacterId()] = character->UserCharacterId();
    // Replaces a weapon already filed under the same owner and id. A character that returns no
    // weapon leaves the weapons as they are.
    if (const auto weapon = character->GetWeapons(0)) StoreWeapon(weapon);
}

Shared<CharacterData> UserContainer::GetCharacter(std::int64_t userCharacterId) {
    return Held().characters.Find(userCharacterId);
}

// Both ids must match. This goes through the characters one by one, unlike the lookup by user
// character id.
Shared<CharacterData> UserContainer::GetCharacter(std::int64_t userId, std::int64_t characterId) {
    return Held().characters.First([&](const CharacterData& character) {
        return character.CharacterId() == characterId && character.UserData()->user_id == userId;
    });
}

std::vector<Shared<CharacterData>> UserContainer::GetCharacterList() {
    return Held().characters.Values();
}

// Searches the characters instead of asking `GetUserCharacterId`, which would log an error for a
// plain "no".
bool UserContainer::HaveCharacter(std::int64_t characterId) {
    return Held().characters.First([&](const auto& character) { return character.CharacterId() == characterId; }) !=
           nullptr;
}

// The 0 for a missing character is relied on by `SetUserCharacterVoiceData`, which takes it to
// mean that nobody can receive the voice.
std::int64_t UserContainer::GetUserCharacterId(std::int64_t characterId) {
    const auto& ids = Held().userCharacterIds;
    if (const auto found = ids.find(characterId); found != ids.end()) return found->second;
    Log::Error("指定したキャラクタIDを持つユーザキャラクタデータがありません。");
    return 0;
}

void UserContainer::SetCharacterParty(std::int64_t userCharacterId, int partyNo, bool quest) {
    SetPartyNo(GetCharacter(userCharacterId), partyNo, quest);
}

// An empty list still creates the character's entry, so a character without unlocked voices has an
// empty map and `GetCharacterVoices` does not report it as missing. The map is changed in place,
// not rebuilt, so a holder of it sees later unlocks and a clearing too.
void UserContainer::SetUserCharacterVoices(std::int64_t userCharacterId,
                                           const std::vector<api::UserCharacterVoice>& voices, bool isClear) {
    if (!Held().voices.Contains(userCharacterId)) Held().voices.Set(userCharacterId, MakeShared<Voices>());
    const auto unlocked = Held().voices.Find(userCharacterId);
    if (isClear) unlocked->Clear();
    for (const auto& voice : voices)
        unlocked->Set(voice.character_voice_id, MakeShared<const api::UserCharacterVoice>(voice));
}

void UserContainer::SetUserCharacterVoiceData(std::int64_t userCharacterId, api::UserCharacterVoice voice,
                                              bool isClear) {
    SetUserCharacterVoices(userCharacterId, {voice}, isClear);
}

// The voice's master row names its speaker by master id, which is then turned into the user
// character id that voices are filed under. A voice without a master row is dropped silently; one
// whose speaker is not held is dropped after `GetUserCharacterId` has logged it.
void UserContainer::SetUserCharacterVoiceData(api::UserCharacterVoice voice, bool isClear) {
    const auto master = MasterContainer::GetCharacterVoiceMaster(voice.character_voice_id);
    if (!master) return;
    if (const auto speaker = GetUserCharacterId(master->character_id))
        SetUserCharacterVoiceData(speaker, voice, isClear);
}

Shared<const UserContainer::Voices> UserContainer::GetCharacterVoices(std::int64_t userCharacterId) {
    const auto voices = Held().voices.Find(userCharacterId);
    if (!voices) Log::Error("userCharaId:{}と一致するキャラクタのユーザボイスデータがありません。", userCharacterId);
    return voices;
}

Shared<const api::UserCharacterVoice> UserContainer::GetCharacterVoice(std::int64_t userCharacterId,
                                                                       int characterVoiceId) {
    // Reads the map directly, because `GetCharacterVoices` would log its own error for a missing
    // character on top of the one below.
    if (const auto voices = Held().voices.Find(userCharacterId))
        if (auto voice = voices->Find(characterVoiceId)) return voice;
    Log::Error("userCharaId:{}、characterVoiceId:{}と一致するキャラクタのユーザボイスデータがありません。",
               userCharacterId, characterVoiceId);
    return nullptr;
}

// Guardians and their abilities

void UserContainer::SetGuardian(const api::UserGuardian& record) {
    const auto master = MasterContainer::GetGuardianMaster(record.guardian_id);
    if (!IsKnown(master, "guardian", record.user_guardian_id, record.guardian_id)) return;
    Held().guardians.Set(record.user_guardian_id, MakeShared<GuardianData>(record));
}

Shared<GuardianData> UserContainer::GetGuardian(std::int64_t userGuardianId) {
    return Held().guardians.Find(userGuardianId);
}

std::vector<Shared<GuardianData>> UserContainer::GetGuardianList() {
    return Held().guardians.Values();
}

void UserContainer::SetGuardianParty(std::int64_t userGuardianId, int partyNo, bool quest) {
    SetPartyNo(GetGuardian(userGuardianId), partyNo, quest);
}

void UserContainer::SetGuardianAbility(const api::UserGuardianAbility& record) {
    // No master row is asked for here, so an ability is held even if its guardian was left out.
    Held().guardianAbilities.Set(record.user_guardian_ability_id, MakeShared<GearAbilityData>(record));
}

Shared<GearAbilityData> UserContainer::GetGuardianAbility(std::int64_t userGuardianAbilityId) {
    return Held().guardianAbilities.Find(userGuardianAbilityId);
}

// Takes the guardian's master id, while `GetGuardian` takes a user guardian id.
std::vector<Shared<GearAbilityData>> UserContainer::GetGuardianAbilityList(int guardianId) {
    return Held().guardianAbilities.Where([&](const auto& ability) { return ability.GuardianId() == guardianId; });
}

// Weapons

void UserContainer::SetWeapon(api::UserWeapon record) {
    const auto master = MasterContainer::GetWeaponMaster(record.weapon_id);
    if (!IsKnown(master, "weapon", record.user_weapon_id, record.weapon_id)) return;
    // Moves the record, so the check above has to read its ids before this.
    StoreWeapon(MakeShared<WeaponData>(std::move(record)));
}

Shared<WeaponData> UserContainer::GetWeapon(const api::UserWeapon& record) {
    // The index operator adds an empty map for an owner not seen before, so even this lookup can
    // change `weapons`. Do not call it while looping over that map.
    return Held().weapons[record.user_id].Find(record.user_weapon_id);
}

// The given weapon serves only as a key. The result is what is held under its owner and id now,
// which may be a newer object than the one passed in.
Shared<WeaponData> UserContainer::GetWeapon(const WeaponData& weapon) {
    return GetWeapon(*weapon.UserData());
}

std::vector<Shared<WeaponData>> UserContainer::GetWeaponList() {
    // `PlayerInfo` must know the player's id by now. While that is still 0, this lists what is
    // filed under owner 0.
    return Held().weapons[Service<PlayerInfo>().userId].Values();
}

void UserContainer::DeleteWeapon(const api::UserWeapon& record) {
    Held().weapons[record.user_id].Erase(record.user_weapon_id);
}

void UserContainer::DeleteWeapon(const WeaponData& weapon) {
    const auto record = weapon.UserData(); // The store may be the weapon's last holder.
    DeleteWeapon(*record);
}

void UserContainer::DeleteOtherUserWeapon() {
    // Drops the whole map of each other owner. The player's id must be set first, or the player's
    // own weapons would count as another's.
    std::erase_if(Held().weapons, [](const auto& owner) { return owner.first != Service<PlayerInfo>().userId; });
}

int UserContainer::WeaponUpperLimit() {
    return Held().weaponUpperLimit;
}

void UserContainer::SetWeaponUpperLimit(int limit) {
    Held().weaponUpperLimit = limit;
}

// Items, materials and goods

void UserContainer::SetUserItem(const api::UserItem& record) {
    // Overwrites the held record, where `SetUpdateUserData` adds to it: with 5 held, a record of 3
    // leaves 3.
    Items().items.Replace(record);
}

void UserContainer::SetUserMaterial(const api::UserMaterial& record) {
    Items().materials.Replace(record);
}

void UserContainer::SetUserGoods(const api::UserGoods& record) {
    Items().goods.Replace(record);
}

// Nothing is cleared beforehand, so things that the answer does not list keep the counts they had.
void UserContainer::SetItemRequestResponse(const api::ItemGetRequest::ResponseParam& answer) {
    for (const auto& item : answer.user_item) SetUserItem(item);
    for (const auto& material : answer.user_material) SetUserMaterial(material);
    for (const auto& goods : answer.user_goods) SetUserGoods(goods);
}

Shared<api::UserItem> UserContainer::GetUserItem(std::int64_t userItemId) {
    return Items().items.Find(userItemId);
}

Shared<api::UserMaterial> UserContainer::GetUserMaterial(std::int64_t userMaterialId) {
    return Items().materials.Find(userMaterialId);
}

Shared<api::UserGoods> UserContainer::GetUserGoods(std::int64_t userGoodsId) {
    return Items().goods.Find(userGoodsId);
}

// Searches by master id and takes the first match, while `GetUserMaterial` looks up by user
// material id. `CountMaterial` reads its number from here.
Shared<api::UserMaterial> UserContainer::GetUserMaterialId(int materialId) {
    return Items().materials.First([&](const auto& material) { return material.material_id == materialId; });
}

Shared<api::UserGoods> UserContainer::GetUserGoodsId(int goodsId) {
    return Items().goods.First([&](const auto& goods) { return goods.goods_id == goodsId; });
}

std::vector<Shared<api::UserMaterial>> UserContainer::GetUserMaterialList() {
    return Items().materials.Values();
}

std::vector<Shared<api::UserGoods>> UserContainer::GetUserGoodsList() {
    return Items().goods.Values();
}

std::vector<Shared<api::UserMaterial>> UserContainer::GetUserMaterialSelectList(int effectType) {
    return Items().materials.Where([&](const api::UserMaterial& material) {
        const auto master = MasterContainer::GetMaterialMaster(material.material_id);
        // Materials are stored without a check against the master data, so the row can be absent;
        // such a material fits no effect type.
        return master && master->effect_type == effectType;
    });
}

void UserContainer::DeleteUserItem(std::int64_t userItemId) {
    Items().items.Erase(userItemId);
}

// Parties

void UserContainer::ClearParties() {
    // The PvP table is emptied first and then assigned to the quest table. Both maxima fall to 0
    // with the records.
    Held().questParties = Held().pvpParties = {};
}

// Only ids are stored and none is looked up, so parties may arrive before the characters and
// guardians that they name.
void UserContainer::SetParty(api::UserPartyQuest record) {
    Held().questParties.Set(std::move(record));
}

void UserContainer::SetPvpParty(api::UserPartyPvp record) {
    Held().pvpParties.Set(std::move(record));
}

// Gives the record with its ids; `GetParty` gives the characters and the guardian behind them.
Shared<api::UserPartyQuest> UserContainer::GetUserPartyQuest(int partyNo) {
    return Held().questParties.records.Find(partyNo);
}

Shared<api::UserPartyPvp> UserContainer::GetPvpUserPartyQuest(int partyNo) {
    // The PvP table holds `UserPartyQuest` objects, so this relies on the two record types being
    // interchangeable. A PvP record with fields of its own would need its own table.
    return Held().pvpParties.records.Find(partyNo);
}

std::vector<int> UserContainer::GetUserQuestPartyNoList() {
    return Held().questParties.Numbers();
}

std::vector<int> UserContainer::GetPvpUserQuestPartyNoList() {
    return Held().pvpParties.Numbers();
}

Shared<Party> UserContainer::GetParty(int partyNo) {
    return Held().questParties.Build(partyNo);
}

Shared<Party> UserContainer::GetPvpParty(int partyNo) {
    return Held().pvpParties.Build(partyNo);
}

void UserContainer::SetQuestPartyMax(int count) {
    Held().questParties.SetMax(count);
}

void UserContainer::SetPvpPartyMax(int count) {
    Held().pvpParties.SetMax(count);
}

int UserContainer::GetQuestPartyMax() {
    return Held().questParties.max;
}

int UserContainer::GetPvpPartyMax() {
    return Held().pvpParties.max;
}

} // namespace orvane
