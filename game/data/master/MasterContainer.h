/*
 * Gives the game one static front to its master tables. Callers ask by key, by column values or
 * for a whole table, and get shared handles to constant rows; the setters take rows by value and
 * file them. There is no object to create or pass around, so all callers see the same tables,
 * which are held in `MasterStore`. A getter can only find what has been stored, so the pack has to
 * be set before the first lookup that counts on a row.
 */
#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "game/data/master/MasterRow.h"
#include "game/server/records/CommonRecords.h"

#include <string_view>

namespace orvane {

// The game's read-only tables, as the first load fetched them from the server. Lists come in table order, which is the
// order in which the keys were first stored. Lookups by key or by numbers take constant time.
class MasterContainer {
public:
    // By key; absent when the table has none.
    static MasterRow<api::CacheMasterBgm> GetBgmMaster(int key);
    static MasterRow<api::CacheMasterBuff> GetBuffMaster(int key);
    // With a key this gives one row. The overload without arguments gives the whole table by
    // reference, so no list is built.
    static MasterRow<api::CacheMasterCharacter> GetCharacterMaster(int key);
    static MasterRow<api::CacheMasterCharacterType> GetCharacterTypeMaster(int key);
    static MasterRow<api::CacheMasterCharacterVoice> GetCharacterVoiceMaster(int key);
    // The key is the schedule's own `character_voice_schedule_id`, not the id of a character or of
    // a voice.
    static MasterRow<api::CacheMasterCharacterVoiceSchedule> GetCharacterVoiceSchedule(int key);
    static MasterRow<api::CacheMasterComment> GetCommentMaster(int key);
    static MasterRow<api::CacheMasterEnemy> GetEnemyMaster(int key);
    static MasterRow<api::CacheMasterGoods> GetGoodsMaster(int key);
    static MasterRow<api::CacheMasterGuardian> GetGuardianMaster(int key);
    static MasterRow<api::CacheMasterGuardianAbility> GetGuardianAbilityMaster(int key);
    static MasterRow<api::CacheMasterItem> GetItemMaster(int key);
    // This table is filed under the column `no`, and so are the loading tips.
    static MasterRow<api::CacheMasterLoadingSynopsis> GetSynopsisMaster(int key);
    static MasterRow<api::CacheMasterMapBg> GetMapBgMaster(int key);
    static MasterRow<api::CacheMasterMapStageBg> GetMapStageBgMaster(int key);
    // An `int` picks this lookup by `map_vignette_id`; a string picks the overload that searches
    // by file name.
    static MasterRow<api::CacheMasterMapVignette> GetMapVignetteMaster(int key);
    static MasterRow<api::CacheMasterMaterial> GetMaterialMaster(int key);
    static MasterRow<api::CacheMasterMedal> GetMedalMaster(int key);
    static MasterRow<api::CacheMasterNovel> GetNovelMaster(int key);
    static MasterRow<api::CacheMasterQuest> GetQuestMaster(int key);
    static MasterRow<api::CacheMasterQuestMission> GetQuestMissionMaster(int key);
    static MasterRow<api::CacheMasterQuestChapter> GetQuestChapterMaster(int key);
    // Leader skills and skills are separate tables with separate keys, so an id taken from one
    // must not be looked up in the other.
    static MasterRow<api::CacheMasterLeaderSkill> GetLeaderSkillMaster(int key);
    static MasterRow<api::CacheMasterSkill> GetSkillMaster(int key);
    static MasterRow<api::CacheMasterSpecialAttack> GetSpecialAttackMaster(int key);
    static MasterRow<api::CacheMasterStamp> GetStampMaster(int key);
    static MasterRow<api::CacheMasterSupportAction> GetSupportActionMaster(int key);
    static MasterRow<api::CacheMasterWeapon> GetWeaponMaster(int key);
    static MasterRow<api::CacheMasterWeaponSkill> GetWeaponSkillMaster(int key);
    static MasterRow<api::CacheMasterWorld> GetWorldMaster(int key);
    static MasterRow<api::CacheMasterYellTreasure> GetYellTreasureMaster(int key);
    // This one also logs an error when there is none.
    static MasterRow<api::CacheMasterTutorial> GetTutorialMaster(int key);

    // Whole tables.
    static const OrderedMap<const api::CacheMasterCharacter>& GetCharacterMaster();
    // Returns a new vector of handles, so the caller may sort or filter it without touching the
    // table. The rows themselves are shared, not copied.
    static MasterRows<api::CacheMasterGradePvp> GetGradePvpMasterList();
    static MasterRows<api::CacheMasterMapVignette> GetMapVignetteMasterList();

    // All rows with these values.
    static MasterRows<api::CacheMasterBuff> GetBuffMasters(int buffGroupId);
    // Gives rows, not an id, whatever the name suggests. A group holds rows for different levels;
    // `GetCharacterGrowthMasterGroupIdAndLevel` narrows it to one.
    static MasterRows<api::CacheMasterCharacterGrowth> GetCharacterGrowthMasterGroupId(int growthGroupId);
    // A list has no absent state: a rarity without rows shows as an empty vector, so test
    // `empty()` and not for null.
    static MasterRows<api::CacheMasterCharacterLimitBreakDefault> GetCharacterLimitBreakDefaultMasterList(int rarity);
    // The extra rows hang on a character, while the default ones hang on a rarity. An id of one
    // kind does not fit the other search.
    static MasterRows<api::CacheMasterCharacterLimitBreakExtra>
    GetCharacterLimitBreakExtraMasterCharacterIdList(int characterId);
    // The pattern id is a plain column that several rows may share. The key of this table is
    // `enemy_ai_id`, which `GetEnemyAiMaster` takes.
    static MasterRows<api::CacheMasterEnemyAi> GetEnemyAiMasterList(int enemyActionPatternId);
    static MasterRows<api::CacheMasterEnemyActionNumber> GetEnemyActionNumberMasterList(int enemyNumberPatternId);
    static MasterRows<api::CacheMasterMultiBattleEnemyAiPattern>
    GetMultiBattleEnemyAiPatternMasters(int enemyAiPatternId);
    // The table is keyed by type and benefit id together, so a type alone names a group of rows.
    // That is why this returns a list.
    static MasterRows<api::CacheMasterMultiBattleYellBenefit> GetMultiBattleYellBenefit(int benefitType);
    static MasterRows<api::CacheMasterGuardianGrowth> GetGuardianGrowthMasterGroupId(int growthGroupId);
    // Searches by the guardian the rows belong to; `GetGuardianLimitBreakMaster` wants the row's
    // own `guardian_limit_id` instead.
    static MasterRows<api::CacheMasterGuardianLimitBreak> GetGuardianLimitBreakMasterList(int guardianId);
    static MasterRows<api::CacheMasterMaterial> GetMaterialMasterList(int effectType);
    // Gives the detail rows of a skill for all its levels mixed in one list. Use
    // `GetSkillDetailMasters` when only one level is wanted, as one level can have several rows
    // too.
    static MasterRows<api::CacheMasterSkillDetail> GetSkillDetailMasterSkillIds(int skillId);
    static MasterRows<api::CacheMasterSkillDetail> GetSkillDetailMasters(int skillId, int level);
    static MasterRows<api::CacheMasterSkillEnhance> GetSkillEnhanceMasterList(int skillId);
    static MasterRows<api::CacheMasterSpecialAttackDetail>
    GetSpecialAttackDetailMasterSpecialAttackIds(int specialAttackId);
    // Both values have to match: with id 7 and level 2, a row of id 7 and level 3 is left out.
    static MasterRows<api::CacheMasterSpecialAttackDetail> GetSpecialAttackDetailMasters(int specialAttackId,
                                                                                         int level);
    static MasterRows<api::CacheMasterSpecialAttackEnhance> GetSpecialAttackEnhanceMasters(int specialAttackId);
    static MasterRows<api::CacheMasterSupportActionDetail> GetSupportActionDetailMasters(int supportActionId);
    static MasterRows<api::CacheMasterWeaponSkillDetail> GetWeaponSkillDetailMasterList(int weaponSkillId);
    static MasterRows<api::CacheMasterYellTreasureGrowth>
    GetYellTreasureGrowthMasterGroupList(int yellTreasureGrowthGroup);
    // Neither value is a key, so many rows can share the pair. Rows of the same group with another
    // rarity are not included.
    static MasterRows<api::CacheMasterRewardYellTreasure>
    GetRewardYellTreasureMasterGroupAndRarityList(int yellTreasureRewardGroup, int yellTreasureRarity);

    // The first row with these values; absent when there is none.
    static MasterRow<api::CacheMasterCharacterGrowth> GetCharacterGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                              int level);
    // If several rows carry the same pair, the one stored earliest wins. With rows (2, 1), (2, 2)
    // and (2, 2) in that order, asking for group 2 and level 2 gives the second row.
    static MasterRow<api::CacheMasterGuardianGrowth> GetGuardianGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                            int level);
    // The indexes of `MasterTable` take whole numbers only, so a text cannot be searched through
    // them and the constant time of the other lookups does not hold here.
    static MasterRow<api::CacheMasterMapVignette> GetMapVignetteMaster(std::string_view fileName);

    // One value of a row; 0 when there is none.
    static std::int64_t GetNeedPointData(int grade);
    // Since 0 stands for "no such row", check for it before passing the result to `GetBgmMaster`
    // as a key.
    static int GetBgmMasterId(int worldId, int bgmType);

    // Ask this first where a character may well have no voices: `GetCharacterVoiceMasters` logs an
    // error in that case.
    static bool HasCharacterVoiceMasters(int characterId);
    // A character's voices; an error is logged when it has none.
    static MasterRows<api::CacheMasterCharacterVoice> GetCharacterVoiceMasters(int characterId);
    // Those that their schedule allows at `gameTime`, a reading of `AppTime::GetNowLocalTime`.
    static MasterRows<api::CacheMasterCharacterVoice> GetCharacterVoiceMasters(int characterId, int situation,
                                                                               DateTime gameTime);
    // The main quest of normal difficulty with the highest id that is open at that server time; else an empty row.
    static MasterRow<api::CacheMasterQuest> GetOpenedEnableQuest(std::int64_t now);
    // The first row of the pattern with `limit_min` < `playerNum` <= `limit_max`.
    static MasterRow<api::CacheMasterMultiBattleEnemyAiPattern> GetMultiBattleEnemyAiPatternMaster(int patternId,
                                                                                                   int playerNum);
    // The tutorials of that type whose options name the scene.
    static MasterRows<api::CacheMasterTutorial> GetTutorialMasters(int type, std::string_view sceneName);

    // What the loading screen shows, picked at random; absent when there is nothing to pick from.
    static MasterRow<api::CacheMasterLoadingTips> GetTipsMasterRandom();
    // Each call picks anew, so two calls can give two different notices. Keep the handle while one
    // notice is on screen, and read all its parts from it.
    static Shared<const api::LoadingInformation> GetLoadingInfo();
    // Takes the list by value; a caller that no longer needs its own can move it in and save the
    // copy.
    static void SetLoadingInfo(std::vector<api::LoadingInformation> notices);

    // Storing. A row replaces the one of its key, in that one's place; nothing is ever removed.
    // Move the pack in: its rows are then taken over without a copy.
    static void SetMasterPack(api::MasterPack pack);
    // Storing `no` 1, then 2, then 1 again leaves two rows in the order 1, 2, with the newer row
    // in first place. A handle fetched before still shows the older one.
    static void SetSynopsisMaster(api::CacheMasterLoadingSynopsis master);
    static void SetTipsMaster(api::CacheMasterLoadingTips master);
    static void SetStampMaster(api::CacheMasterStamp master);

    // No caller yet.
    static MasterRow<api::CacheMasterCharacterGrowth> GetCharacterGrowthMaster(int key);
    // The key is the row's own id. To search by rarity, use
    // `GetCharacterLimitBreakDefaultMasterList`.
    static MasterRow<api::CacheMasterCharacterLimitBreakDefault> GetCharacterLimitBreakDefaultMaster(int key);
    static MasterRow<api::CacheMasterCharacterLimitBreakExtra> GetCharacterLimitBreakExtraMaster(int key);
    static MasterRow<api::CacheMasterCharacterPvpRole> GetCharacterPvpRoleMaster(int key);
    // Takes a 64-bit key, unlike most lookups here, as does `GetSpecialAttackDetailMaster`.
    // Holding such an id in an `int` on the way could cut it off and find the wrong row or none.
    static MasterRow<api::CacheMasterEnemyAi> GetEnemyAiMaster(std::int64_t key);
    static MasterRow<api::CacheMasterEnemyActionNumber> GetEnemyActionNumberMaster(int key);
    static MasterRow<api::CacheMasterGradePvp> GetGradePvpMaster(int key);
    static MasterRow<api::CacheMasterGuardianGrowth> GetGuardianGrowthMaster(int key);
    static MasterRow<api::CacheMasterGuardianLimitBreak> GetGuardianLimitBreakMaster(int key);
    static MasterRow<api::CacheMasterLoadingTips> GetTipsMaster(int key);
    static MasterRow<api::CacheMasterMessageFormat> GetMessageFormatMaster(int key);
    static MasterRow<api::CacheMasterSkillDetail> GetSkillDetailMaster(int key);
    static MasterRow<api::CacheMasterSkillEnhance> GetSkillEnhanceMaster(int key);
    static MasterRow<api::CacheMasterSpecialAttackDetail> GetSpecialAttackDetailMaster(std::int64_t key);
    static MasterRow<api::CacheMasterSpecialAttackEnhance> GetSpecialAttackEnhanceMaster(int key);
    static MasterRow<api::CacheMasterSupportActionDetail> GetSupportActionDetailMaster(int key);
    static MasterRow<api::CacheMasterWeaponSkillDetail> GetWeaponSkillDetailMaster(int key);
    static MasterRow<api::CacheMasterYellTreasureGrowth> GetYellTreasureGrowthMaster(int key);
    static MasterRow<api::CacheMasterRewardYellTreasure> GetRewardYellTreasureMaster(int key);
    static MasterRows<api::CacheMasterMapStageBg> GetMapStageBgMasterList();
    static MasterRows<api::CacheMasterStamp> GetStampMasters();
    // Goes by the quest the missions belong to, whereas `GetQuestMissionMaster` takes the key of a
    // single mission.
    static MasterRows<api::CacheMasterQuestMission> GetQuestMissionMasterList(int questId);
    static MasterRows<api::CacheMasterQuest> GetQuestTimeLimitMaster();
    // The two values together pick the row; a rarity alone can match several, one for each
    // material.
    static MasterRow<api::CacheMasterCharacterLimitBreakDefault>
    GetCharacterLimitBreakDefaultMasterRarityMaterialId(int rarity, int materialId);
    static MasterRow<api::CacheMasterCharacterLimitBreakExtra>
    GetCharacterLimitBreakExtraMasterCharacterIdMaterialId(int characterId, int materialId);
    // A grade is not the key of its table, which is `grade_pvp_id`. This leads from the one to the
    // other, for use with `GetGradePvpMaster`.
    static int GetGradePvpId(int grade);
    // Clearing is setting an empty list, so it depends on `SetLoadingInfo` replacing the old
    // notices and not adding to them.
    static void ClearLoadingInfo() { SetLoadingInfo({}); }
    // These store one row each. Tests fill the tables with them.
    static void SetBgmMaster(api::CacheMasterBgm master);
    // Storing a row drops the search indexes of its table, and the next search by columns builds
    // them again. Store all rows first and search afterwards, rather than taking turns.
    static void SetBuffMaster(api::CacheMasterBuff master);
    static void SetCharacterMaster(api::CacheMasterCharacter master);
    static void SetCharacterGrowthMaster(api::CacheMasterCharacterGrowth master);
    static void SetCharacterLimitBreakDefaultMaster(api::CacheMasterCharacterLimitBreakDefault master);
    static void SetCharacterLimitBreakExtraMaster(api::CacheMasterCharacterLimitBreakExtra master);
    static void SetCharacterTypeMaster(api::CacheMasterCharacterType master);
    static void SetCharacterVoiceMaster(api::CacheMasterCharacterVoice master);
    // The voices by situation and time depend on these rows as well as on the voices, so a test of
    // that search has to fill both tables.
    static void SetCharacterVoiceScheduleMaster(api::CacheMasterCharacterVoiceSchedule master);
    static void SetCharacterPvpRoleMaster(api::CacheMasterCharacterPvpRole master);
    static void SetCommentMaster(api::CacheMasterComment master);
    static void SetEnemyMaster(api::CacheMasterEnemy master);
    static void SetEnemyAiMaster(api::CacheMasterEnemyAi master);
    static void SetEnemyActionNumberMaster(api::CacheMasterEnemyActionNumber master);
    // The lower limit is exclusive and the upper one inclusive, so neighbouring rows share a
    // number: limits 0 and 2 cover 1 to 2 players, and limits 2 and 4 cover 3 to 4. With 2 players
    // only the first row fits.
    static void SetMultiBattleEnemyAiPatternMaster(api::CacheMasterMultiBattleEnemyAiPattern master);
    static void SetGoodsMaster(api::CacheMasterGoods master);
    static void SetGradePvpMaster(api::CacheMasterGradePvp master);
    static void SetGuardianMaster(api::CacheMasterGuardian master);
    static void SetGuardianAbilityMaster(api::CacheMasterGuardianAbility master);
    static void SetGuardianGrowthMaster(api::CacheMasterGuardianGrowth master);
    static void SetGuardianLimitBreakMaster(api::CacheMasterGuardianLimitBreak master);
    static void SetItemMaster(api::CacheMasterItem master);
    static void SetMapBgMaster(api::CacheMasterMapBg master);
    static void SetMapStageBgMaster(api::CacheMasterMapStageBg master);
    static void SetMapVignetteMaster(api::CacheMasterMapVignette master);
    static void SetMaterialMaster(api::CacheMasterMaterial master);
    static void SetMedalMaster(api::CacheMasterMedal master);
    static void SetMessageFormatMaster(api::CacheMasterMessageFormat master);
    // A row is replaced only when type and id both agree. Storing (1, 7) and then (2, 7) leaves
    // two rows.
    static void SetMultiBattleYellBenefit(api::CacheMasterMultiBattleYellBenefit master);
    static void SetNovelMaster(api::CacheMasterNovel master);
    // `GetOpenedEnableQuest` goes by the highest id, so the order in which quests are stored does
    // not change its answer.
    static void SetQuestMaster(api::CacheMasterQuest master);
    static void SetQuestMissionMaster(api::CacheMasterQuestMission master);
    static void SetQuestChapterMaster(api::CacheMasterQuestChapter master);
    static void SetLeaderSkillMaster(api::CacheMasterLeaderSkill master);
    static void SetSkillMaster(api::CacheMasterSkill master);
    // Give each row its own `skill_detail_id`, even for the same skill and level. Two rows that
    // both leave it at 0 count as one, and the later replaces the earlier.
    static void SetSkillDetailMaster(api::CacheMasterSkillDetail master);
    static void SetSkillEnhanceMaster(api::CacheMasterSkillEnhance master);
    static void SetSpecialAttackMaster(api::CacheMasterSpecialAttack master);
    static void SetSpecialAttackDetailMaster(api::CacheMasterSpecialAttackDetail master);
    static void SetSpecialAttackEnhanceMaster(api::CacheMasterSpecialAttackEnhance master);
    static void SetSupportActionMaster(api::CacheMasterSupportAction master);
    static void SetSupportActionDetailMaster(api::CacheMasterSupportActionDetail master);
    static void SetTutorialMaster(api::CacheMasterTutorial master);
    static void SetWeaponMaster(api::CacheMasterWeapon master);
    static void SetWeaponSkillMaster(api::CacheMasterWeaponSkill master);
    static void SetWeaponSkillDetailMaster(api::CacheMasterWeaponSkillDetail master);
    static void SetWorldMaster(api::CacheMasterWorld master);
    static void SetYellTreasureMaster(api::CacheMasterYellTreasure master);
    static void SetYellTreasureGrowthMaster(api::CacheMasterYellTreasureGrowth master);
    // Filed under `yell_treasure_reward_id`; group and rarity may repeat from row to row.
    static void SetRewardYellTreasureMaster(api::CacheMasterRewardYellTreasure master);
};

} // namespace orvane
