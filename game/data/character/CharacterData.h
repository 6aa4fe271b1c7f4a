#pragma once

#include "engine/base/Numbers.h"
#include "game/data/character/CharacterSkillData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/server/CommonConstant.h"

#include <map>

namespace orvane {

// The one object through which screens and battles know a character. It is one of four kinds:
//  - a player's character, this player's or another's: a record joined with its master row;
//  - a master row alone, at level 1, as for a draw result or a reward;
//  - an enemy, which has no skills, special attacks, leader skill, support action or weapon;
//  - empty, the marker of an empty party slot.
// It is built once. When the server changes a character, `UserContainer` builds a new one; holders of the old one see
// the old state until they fetch it again. An accessor without a default throws when what it reads is absent.
class CharacterData {
public:
    static constexpr int skillSlots = 3;

    CharacterData() = default;
    explicit CharacterData(api::UserCharacter record);
    explicit CharacterData(MasterRow<api::CacheMasterCharacter> row);
    explicit CharacterData(MasterRow<api::CacheMasterEnemy> row) : enemy(std::move(row)) {}

    // What it is made of. Replacing one rebuilds nothing.
    const Shared<api::UserCharacter>& UserData() const { return user; }
    const MasterRow<api::CacheMasterCharacter>& MasterData() const { return master; }
    void SetUserData(Shared<api::UserCharacter> record) { user = std::move(record); }

    // Every kind answers these.
    int CharacterId() const { return master ? master->character_id : 0; }
    std::int64_t UserCharacterId() const { return user ? user->user_character_id : 0; }
    int Level() const { return enemy ? enemy->level : user ? user->level : 1; }
    int Exp() const { return user ? user->exp : 0; }
    int UpperCount() const { return user ? user->upper_count : 0; } // Limit breaks done.
    int LeaderSkillId() const { return master ? master->leader_skill_id : 0; }
    int ActionPatternId() const { return enemy ? enemy->enemy_action_pattern_id : 0; }
    int NumberPatternId() const { return enemy ? enemy->enemy_number_pattern_id : 0; }

    // The level values: the base plus the growth of the current level, without limit breaks, skills or weapon. Battles
    // start from these; what screens show comes from `CharacterStatusCalculator`.
    int Hp() const { return IsEmpty() ? 0 : GetHp(Level(), BaseHp()); }
    int Attack() const { return IsEmpty() ? 0 : GetAttack(Level(), BaseAttack()); }
    int Defense() const { return IsEmpty() ? 0 : GetDefense(Level(), BaseDefense()); }
    int Speed() const { return IsEmpty() ? 0 : GetSpeed(Level(), BaseSpeed()); }
    int GetTotal() const { return ClampToInt(std::int64_t{Attack()} + Hp() + Speed()); }
    // The same at any level. An enemy has its own values, whatever the arguments.
    int GetHp(int level, int base) const { return enemy ? enemy->hp : Sum(base, Growth(level)->add_hp); }
    int GetAttack(int level, int base) const { return enemy ? enemy->attack : Sum(base, Growth(level)->add_attack); }
    int GetDefense(int level, int base) const { return enemy ? enemy->defense : Sum(base, Growth(level)->add_defense); }
    int GetSpeed(int level, int base) const { return enemy ? enemy->speed : Sum(base, Growth(level)->add_speed); }
    // The total experience at which that level is reached.
    int GetLevelUpNeedExp(int level) const { return Growth(level)->required_exp; }
    // Of a bare record, with limit breaks and the weapon's own attack, but without any skill.
    static int GetUserCharacterAttack(const api::UserCharacter& record);

    // Of the enemy's row, or else of the master row.
    const std::string& Name() const { return enemy ? enemy->name : master->name; }
    const std::string& ResourcePath() const { return enemy ? enemy->resource_path : master->resource_path; }
    int Attribute() const { return enemy ? enemy->attribute : master->attribute; }
    int AttributeSub() const { return enemy ? enemy->attribute_sub : master->attribute_sub; }
    int WeaponCategory() const { return enemy ? enemy->weapon_category : master->weapon_category; }
    int BaseHp() const { return enemy ? enemy->hp : master->hp; }
    int BaseAttack() const { return enemy ? enemy->attack : master->attack; }
    int BaseDefense() const { return enemy ? enemy->defense : master->defense; }
    int BaseSpeed() const { return enemy ? enemy->speed : master->speed; }

    // Of the master row: who it is.
    int No() const { return master->no; }
    const std::string& NickName() const { return master->nickname; }

    // Of the master row: where it starts and how far it can grow.
    int Rarity() const { return master->rarity; }
    int DefaultSupportActionId() const { return master->support_action_id; }
    int LevelMax() const { return master->level_max; }
    int UpperLimit() const { return master->upper_limit; } // How many limit breaks are possible.
    int GrowthGroupId() const { return master->growth_group_id; }
    MasterRows<api::CacheMasterCharacterGrowth> GrowthGroup() const;

    // Of the player's record. A party number is 0 outside of all parties.
    int HelperFlag() const { return user->helper_flag; }
    bool NewFlag() const { return user->new_flag == 1; }
    void SetNewFlag(int flag) { user->new_flag = flag; }
    int QuestPartyNo() const { return user->quest_party_no; }
    int PvpPartyNo() const { return user->pvp_party_no; }
    void SetQuestPartyNo(int partyNo) { user->quest_party_no = partyNo; }
    void SetPvpPartyNo(int partyNo) { user->pvp_party_no = partyNo; }

    // Skills and special attacks; absent where it has none. Slots count from 0. The setters also write into the
    // player's record, so that a character rebuilt from it keeps the change.
    Shared<const CharacterSkillData> GetCharacterSkill(int slot) const;
    // A slot beyond the last adds one.
    void SetCharacterSkill(const api::UserSkill& record, int slot);
    Shared<const SpecialAttackData> GetSpecialAttack(CommonConstant::BATTLE_MODE mode) const;
    // Slots 0 to 3 are the modes accel, charge, shield and bullet time. A plain `int` is a slot, never a mode.
    Shared<const SpecialAttackData> GetSpecialAttack(int slot) const;
    void SetSpecialAttack(const api::UserSpecialAttack& record);

    const Shared<const LeaderSkillData>& LeaderSkill() const { return leaderSkill; }
    // The one that the player's record names, or else the master row's; absent when the master data knows neither.
    const Shared<const SupportActionData>& SupportAction() const { return supportAction; }
    int SupportActionId() const { return supportAction ? supportAction->SupportActionId() : DefaultSupportActionId(); }
    void SetSupportAction(int supportActionId);

    // A character has one weapon slot, number 0, which may be empty; an enemy has none.
    const std::vector<Shared<WeaponData>>& GetWeapons() const { return weapons; }
    Shared<WeaponData> GetWeapons(int slot) const;
    void SetWeapons(int slot, Shared<WeaponData> weapon);

    // Notes that screens and battles keep here.
    void SetCueSheetName(std::string name) { voiceCueSheet = std::move(name); }
    int AiPatternId() const { return aiPatternId; }
    void SetAiPatternId(int id) { aiPatternId = id; }

    // No caller yet.
    const MasterRow<api::CacheMasterEnemy>& EnemyMaster() const { return enemy; }
    void SetMasterData(MasterRow<api::CacheMasterCharacter> row) { master = std::move(row); }
    int EnemyId() const { return enemy ? enemy->enemy_id : -1; }
    int FriendShip() const { return user ? user->friendship : 0; }
    int GetBulletModeAttack() const { return master ? master->mode_of_bullet_time : 1; }
    static int GetUserCharacterHp(const api::UserCharacter& record); // As `GetUserCharacterAttack`.
    const std::string& NameEn() const { return enemy ? enemy->name_en : master->name_en; }
    const std::string& NameReading() const { return enemy ? enemy->name_reading : master->name_reading; }
    const std::string& NicknameEn() const { return master->nickname_en; }
    const std::string& NicknameReading() const { return master->nickname_reading; }
    const std::string& ShortName() const { return master->short_name; }
    const std::string& ShortNameEn() const { return master->short_name_en; }
    const std::string& ShortNameReading() const { return master->short_name_reading; }
    const std::string& MessageJson() const { return master->message_json; }
    bool DemonFlag() const { return master->demon_flag == 1; }
    int DefaultLevel() const { return master->level; }
    int DefaultExp() const { return master->exp; }
    int DefaultFriendShip() const { return master->friendship; }
    int DefaultLeaderSkillId() const { return master->leader_skill_id; }
    int MaxAttack() const { return master->attack_max; }
    int MaxSpeed() const { return master->speed_max; }
    int WeaponAvailable() const { return master->weapon_available; }
    int SkillEquipNumber() const { return master->skill_equip_number; }
    int ModeOfBulletTime() const { return master->mode_of_bullet_time; }
    const std::string& SupportCorrectionAbilityJson() const { return master->support_correction_ability_json; }
    const std::vector<api::UserCharacterVoice>& VoiceList() const { return user->voice_list; }
    void AddUserCharacterVoices(std::vector<api::UserCharacterVoice> voices);
    const std::string& GetCueSheetName() const { return voiceCueSheet; }

    int CharacterTypeId() const { return enemy ? enemy->enemy_type_id : master->character_type_id; }
    MasterRow<api::CacheMasterCharacterType> CharacterType() const;
    int MaxHp() const { return enemy ? enemy->hp : master->hp_max; }
    int WorldId() const { return master->world_id; }
    std::string WorldName() const;
    const std::string& FlavorText() const { return master->flavor_text; }
    const std::string& Illustrator() const { return master->illustrator; }
    const std::string& VoiceActor() const { return master->voice_actor; }
    // Drops the record and the master row.
    void SetEmptyCharacterData();
    // When the player got it.
    DateTime GetDateTime() const { return getDatetime; }
    // Second names.
    const Shared<api::UserCharacter>& GetUserCharacter() const { return user; }
    int GetLevel() const { return Level(); }
    int GetAttack() const { return Attack(); }
    int GetDefense() const { return Defense(); }

private:
    static int Sum(std::int64_t base, int growth) { return ClampToInt(base + growth); }

    bool IsEmpty() const { return !master && !enemy; }
    MasterRow<api::CacheMasterCharacterGrowth> Growth(int level) const;
    void TakeAbilitiesFromMaster();

    Shared<api::UserCharacter> user;
    MasterRow<api::CacheMasterCharacter> master;
    MasterRow<api::CacheMasterEnemy> enemy;
    DateTime getDatetime;
    Shared<const LeaderSkillData> leaderSkill;
    Shared<const SupportActionData> supportAction;
    std::map<int, Shared<const SpecialAttackData>> specialAttacks; // By mode.
    std::vector<Shared<const CharacterSkillData>> skills;
    std::vector<Shared<WeaponData>> weapons;
    int aiPatternId = 0;
    std::string voiceCueSheet;
};

} // namespace orvane
