// Storing and the plain lookups. Those that decide something are in MasterChoices.cpp.

#include "game/data/master/MasterContainer.h"

#include "engine/base/Log.h"
#include "game/data/master/MasterStore.h"
#include "game/server/CommonConstant.h"

namespace orvane {
namespace {

MasterStore& Tables() {
    return Service<MasterStore>();
}

} // namespace

MasterRow<api::CacheMasterBgm> MasterContainer::GetBgmMaster(int key) {
    return Tables().bgms.Find(key);
}

MasterRow<api::CacheMasterBuff> MasterContainer::GetBuffMaster(int key) {
    return Tables().buffs.Find(key);
}

MasterRow<api::CacheMasterCharacter> MasterContainer::GetCharacterMaster(int key) {
    return Tables().characters.Find(key);
}

MasterRow<api::CacheMasterCharacterGrowth> MasterContainer::GetCharacterGrowthMaster(int key) {
    return Tables().characterGrowths.Find(key);
}

MasterRow<api::CacheMasterCharacterLimitBreakDefault> MasterContainer::GetCharacterLimitBreakDefaultMaster(int key) {
    return Tables().characterLimitBreakDefaults.Find(key);
}

MasterRow<api::CacheMasterCharacterLimitBreakExtra> MasterContainer::GetCharacterLimitBreakExtraMaster(int key) {
    return Tables().characterLimitBreakExtras.Find(key);
}

MasterRow<api::CacheMasterCharacterType> MasterContainer::GetCharacterTypeMaster(int key) {
    return Tables().characterTypes.Find(key);
}

MasterRow<api::CacheMasterCharacterVoice> MasterContainer::GetCharacterVoiceMaster(int key) {
    return Tables().characterVoices.Find(key);
}

MasterRow<api::CacheMasterCharacterVoiceSchedule> MasterContainer::GetCharacterVoiceSchedule(int key) {
    return Tables().characterVoiceSchedules.Find(key);
}

MasterRow<api::CacheMasterCharacterPvpRole> MasterContainer::GetCharacterPvpRoleMaster(int key) {
    return Tables().characterPvpRoles.Find(key);
}

MasterRow<api::CacheMasterComment> MasterContainer::GetCommentMaster(int key) {
    return Tables().comments.Find(key);
}

MasterRow<api::CacheMasterEnemy> MasterContainer::GetEnemyMaster(int key) {
    return Tables().enemies.Find(key);
}

MasterRow<api::CacheMasterEnemyAi> MasterContainer::GetEnemyAiMaster(std::int64_t key) {
    return Tables().enemyAis.Find(key);
}

MasterRow<api::CacheMasterEnemyActionNumber> MasterContainer::GetEnemyActionNumberMaster(int key) {
    return Tables().enemyActionNumbers.Find(key);
}

MasterRow<api::CacheMasterGoods> MasterContainer::GetGoodsMaster(int key) {
    return Tables().goods.Find(key);
}

MasterRow<api::CacheMasterGradePvp> MasterContainer::GetGradePvpMaster(int key) {
    return Tables().gradePvps.Find(key);
}

MasterRow<api::CacheMasterGuardian> MasterContainer::GetGuardianMaster(int key) {
    return Tables().guardians.Find(key);
}

MasterRow<api::CacheMasterGuardianAbility> MasterContainer::GetGuardianAbilityMaster(int key) {
    return Tables().guardianAbilities.Find(key);
}

MasterRow<api::CacheMasterGuardianGrowth> MasterContainer::GetGuardianGrowthMaster(int key) {
    return Tables().guardianGrowths.Find(key);
}

MasterRow<api::CacheMasterGuardianLimitBreak> MasterContainer::GetGuardianLimitBreakMaster(int key) {
    return Tables().guardianLimitBreaks.Find(key);
}

MasterRow<api::CacheMasterItem> MasterContainer::GetItemMaster(int key) {
    return Tables().items.Find(key);
}

MasterRow<api::CacheMasterLoadingSynopsis> MasterContainer::GetSynopsisMaster(int key) {
    return Tables().loadingSynopses.Find(key);
}

MasterRow<api::CacheMasterLoadingTips> MasterContainer::GetTipsMaster(int key) {
    return Tables().loadingTips.Find(key);
}

MasterRow<api::CacheMasterMapBg> MasterContainer::GetMapBgMaster(int key) {
    return Tables().mapBgs.Find(key);
}

MasterRow<api::CacheMasterMapStageBg> MasterContainer::GetMapStageBgMaster(int key) {
    return Tables().mapStageBgs.Find(key);
}

MasterRow<api::CacheMasterMapVignette> MasterContainer::GetMapVignetteMaster(int key) {
    return Tables().mapVignettes.Find(key);
}

MasterRow<api::CacheMasterMaterial> MasterContainer::GetMaterialMaster(int key) {
    return Tables().materials.Find(key);
}

MasterRow<api::CacheMasterMedal> MasterContainer::GetMedalMaster(int key) {
    return Tables().medals.Find(key);
}

MasterRow<api::CacheMasterMessageFormat> MasterContainer::GetMessageFormatMaster(int key) {
    return Tables().messageFormats.Find(key);
}

MasterRow<api::CacheMasterNovel> MasterContainer::GetNovelMaster(int key) {
    return Tables().novels.Find(key);
}

MasterRow<api::CacheMasterQuest> MasterContainer::GetQuestMaster(int key) {
    return Tables().quests.Find(key);
}

MasterRow<api::CacheMasterQuestMission> MasterContainer::GetQuestMissionMaster(int key) {
    return Tables().questMissions.Find(key);
}

MasterRow<api::CacheMasterQuestChapter> MasterContainer::GetQuestChapterMaster(int key) {
    return Tables().questChapters.Find(key);
}

MasterRow<api::CacheMasterLeaderSkill> MasterContainer::GetLeaderSkillMaster(int key) {
    return Tables().leaderSkills.Find(key);
}

MasterRow<api::CacheMasterSkill> MasterContainer::GetSkillMaster(int key) {
    return Tables().skills.Find(key);
}

MasterRow<api::CacheMasterSkillDetail> MasterContainer::GetSkillDetailMaster(int key) {
    return Tables().skillDetails.Find(key);
}

MasterRow<api::CacheMasterSkillEnhance> MasterContainer::GetSkillEnhanceMaster(int key) {
    return Tables().skillEnhances.Find(key);
}

MasterRow<api::CacheMasterSpecialAttack> MasterContainer::GetSpecialAttackMaster(int key) {
    return Tables().specialAttacks.Find(key);
}

MasterRow<api::CacheMasterSpecialAttackDetail> MasterContainer::GetSpecialAttackDetailMaster(std::int64_t key) {
    return Tables().specialAttackDetails.Find(key);
}

MasterRow<api::CacheMasterSpecialAttackEnhance> MasterContainer::GetSpecialAttackEnhanceMaster(int key) {
    return Tables().specialAttackEnhances.Find(key);
}

MasterRow<api::CacheMasterStamp> MasterContainer::GetStampMaster(int key) {
    return Tables().stamps.Find(key);
}

MasterRow<api::CacheMasterSupportAction> MasterContainer::GetSupportActionMaster(int key) {
    return Tables().supportActions.Find(key);
}

MasterRow<api::CacheMasterSupportActionDetail> MasterContainer::GetSupportActionDetailMaster(int key) {
    return Tables().supportActionDetails.Find(key);
}

MasterRow<api::CacheMasterWeapon> MasterContainer::GetWeaponMaster(int key) {
    return Tables().weapons.Find(key);
}

MasterRow<api::CacheMasterWeaponSkill> MasterContainer::GetWeaponSkillMaster(int key) {
    return Tables().weaponSkills.Find(key);
}

MasterRow<api::CacheMasterWeaponSkillDetail> MasterContainer::GetWeaponSkillDetailMaster(int key) {
    return Tables().weaponSkillDetails.Find(key);
}

MasterRow<api::CacheMasterWorld> MasterContainer::GetWorldMaster(int key) {
    return Tables().worlds.Find(key);
}

MasterRow<api::CacheMasterYellTreasure> MasterContainer::GetYellTreasureMaster(int key) {
    return Tables().yellTreasures.Find(key);
}

MasterRow<api::CacheMasterYellTreasureGrowth> MasterContainer::GetYellTreasureGrowthMaster(int key) {
    return Tables().yellTreasureGrowths.Find(key);
}

MasterRow<api::CacheMasterRewardYellTreasure> MasterContainer::GetRewardYellTreasureMaster(int key) {
    return Tables().rewardYellTreasures.Find(key);
}

MasterRow<api::CacheMasterTutorial> MasterContainer::GetTutorialMaster(int key) {
    auto row = Tables().tutorials.Find(key);
    if (!row) Log::Error("チュートリアルマスタにないkeyが指定されました。");
    return row;
}

const OrderedMap<const api::CacheMasterCharacter>& MasterContainer::GetCharacterMaster() {
    return Tables().characters.Rows();
}

MasterRows<api::CacheMasterGradePvp> MasterContainer::GetGradePvpMasterList() {
    return Tables().gradePvps.Rows().Values();
}

MasterRows<api::CacheMasterMapStageBg> MasterContainer::GetMapStageBgMasterList() {
    return Tables().mapStageBgs.Rows().Values();
}

MasterRows<api::CacheMasterMapVignette> MasterContainer::GetMapVignetteMasterList() {
    return Tables().mapVignettes.Rows().Values();
}

MasterRows<api::CacheMasterStamp> MasterContainer::GetStampMasters() {
    return Tables().stamps.Rows().Values();
}

MasterRows<api::CacheMasterBuff> MasterContainer::GetBuffMasters(int buffGroupId) {
    return Tables().buffs.Where<&api::CacheMasterBuff::buff_group_id>(buffGroupId);
}

MasterRows<api::CacheMasterCharacterGrowth> MasterContainer::GetCharacterGrowthMasterGroupId(int growthGroupId) {
    return Tables().characterGrowths.Where<&api::CacheMasterCharacterGrowth::growth_group_id>(growthGroupId);
}

MasterRows<api::CacheMasterCharacterLimitBreakDefault>
MasterContainer::GetCharacterLimitBreakDefaultMasterList(int rarity) {
    return Tables().characterLimitBreakDefaults.Where<&api::CacheMasterCharacterLimitBreakDefault::rarity>(rarity);
}

MasterRows<api::CacheMasterCharacterLimitBreakExtra>
MasterContainer::GetCharacterLimitBreakExtraMasterCharacterIdList(int characterId) {
    return Tables().characterLimitBreakExtras.Where<&api::CacheMasterCharacterLimitBreakExtra::character_id>(
        characterId);
}

MasterRows<api::CacheMasterEnemyAi> MasterContainer::GetEnemyAiMasterList(int enemyActionPatternId) {
    return Tables().enemyAis.Where<&api::CacheMasterEnemyAi::enemy_action_pattern_id>(enemyActionPatternId);
}

MasterRows<api::CacheMasterEnemyActionNumber>
MasterContainer::GetEnemyActionNumberMasterList(int enemyNumberPatternId) {
    return Tables().enemyActionNumbers.Where<&api::CacheMasterEnemyActionNumber::enemy_number_pattern_id>(
        enemyNumberPatternId);
}

MasterRows<api::CacheMasterMultiBattleEnemyAiPattern>
MasterContainer::GetMultiBattleEnemyAiPatternMasters(int enemyAiPatternId) {
    return Tables().multiBattleEnemyAiPatterns.Where<&api::CacheMasterMultiBattleEnemyAiPattern::enemy_ai_pattern_id>(
        enemyAiPatternId);
}

MasterRows<api::CacheMasterMultiBattleYellBenefit> MasterContainer::GetMultiBattleYellBenefit(int benefitType) {
    return Tables().multiBattleYellBenefits.Where<&api::CacheMasterMultiBattleYellBenefit::benefit_type>(benefitType);
}

MasterRows<api::CacheMasterGuardianGrowth> MasterContainer::GetGuardianGrowthMasterGroupId(int growthGroupId) {
    return Tables().guardianGrowths.Where<&api::CacheMasterGuardianGrowth::growth_group_id>(growthGroupId);
}

MasterRows<api::CacheMasterGuardianLimitBreak> MasterContainer::GetGuardianLimitBreakMasterList(int guardianId) {
    return Tables().guardianLimitBreaks.Where<&api::CacheMasterGuardianLimitBreak::guardian_id>(guardianId);
}

MasterRows<api::CacheMasterMaterial> MasterContainer::GetMaterialMasterList(int effectType) {
    return Tables().materials.Where<&api::CacheMasterMaterial::effect_type>(effectType);
}

MasterRows<api::CacheMasterQuestMission> MasterContainer::GetQuestMissionMasterList(int questId) {
    return Tables().questMissions.Where<&api::CacheMasterQuestMission::quest_id>(questId);
}

MasterRows<api::CacheMasterSkillDetail> MasterContainer::GetSkillDetailMasterSkillIds(int skillId) {
    return Tables().skillDetails.Where<&api::CacheMasterSkillDetail::skill_id>(skillId);
}

MasterRows<api::CacheMasterSkillDetail> MasterContainer::GetSkillDetailMasters(int skillId, int level) {
    using Row = api::CacheMasterSkillDetail;
    return Tables().skillDetails.Where<&Row::skill_id, &Row::level>(skillId, level);
}

MasterRows<api::CacheMasterSkillEnhance> MasterContainer::GetSkillEnhanceMasterList(int skillId) {
    return Tables().skillEnhances.Where<&api::CacheMasterSkillEnhance::skill_id>(skillId);
}

MasterRows<api::CacheMasterSpecialAttackDetail>
MasterContainer::GetSpecialAttackDetailMasterSpecialAttackIds(int specialAttackId) {
    return Tables().specialAttackDetails.Where<&api::CacheMasterSpecialAttackDetail::special_attack_id>(
        specialAttackId);
}

MasterRows<api::CacheMasterSpecialAttackDetail> MasterContainer::GetSpecialAttackDetailMasters(int specialAttackId,
                                                                                               int level) {
    using Row = api::CacheMasterSpecialAttackDetail;
    return Tables().specialAttackDetails.Where<&Row::special_attack_id, &Row::level>(specialAttackId, level);
}

MasterRows<api::CacheMasterSpecialAttackEnhance> MasterContainer::GetSpecialAttackEnhanceMasters(int specialAttackId) {
    return Tables().specialAttackEnhances.Where<&api::CacheMasterSpecialAttackEnhance::special_attack_id>(
        specialAttackId);
}

MasterRows<api::CacheMasterSupportActionDetail> MasterContainer::GetSupportActionDetailMasters(int supportActionId) {
    return Tables().supportActionDetails.Where<&api::CacheMasterSupportActionDetail::support_action_id>(
        supportActionId);
}

MasterRows<api::CacheMasterWeaponSkillDetail> MasterContainer::GetWeaponSkillDetailMasterList(int weaponSkillId) {
    return Tables().weaponSkillDetails.Where<&api::CacheMasterWeaponSkillDetail::weapon_skill_id>(weaponSkillId);
}

MasterRows<api::CacheMasterYellTreasureGrowth>
MasterContainer::GetYellTreasureGrowthMasterGroupList(int yellTreasureGrowthGroup) {
    return Tables().yellTreasureGrowths.Where<&api::CacheMasterYellTreasureGrowth::yell_treasure_growth_group>(
        yellTreasureGrowthGroup);
}

MasterRows<api::CacheMasterRewardYellTreasure>
MasterContainer::GetRewardYellTreasureMasterGroupAndRarityList(int yellTreasureRewardGroup, int yellTreasureRarity) {
    using Row = api::CacheMasterRewardYellTreasure;
    return Tables().rewardYellTreasures.Where<&Row::yell_treasure_reward_group, &Row::yell_treasure_rarity>(
        yellTreasureRewardGroup, yellTreasureRarity);
}

MasterRows<api::CacheMasterQuest> MasterContainer::GetQuestTimeLimitMaster() {
    return Tables().quests.Where<&api::CacheMasterQuest::quest_type>(CommonConstant::QUEST_TYPE::TIME_LIMIT);
}

MasterRow<api::CacheMasterCharacterGrowth> MasterContainer::GetCharacterGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                                    int level) {
    using Row = api::CacheMasterCharacterGrowth;
    return Tables().characterGrowths.First<&Row::growth_group_id, &Row::level>(growthGroupId, level);
}

MasterRow<api::CacheMasterCharacterLimitBreakDefault>
MasterContainer::GetCharacterLimitBreakDefaultMasterRarityMaterialId(int rarity, int materialId) {
    using Row = api::CacheMasterCharacterLimitBreakDefault;
    return Tables().characterLimitBreakDefaults.First<&Row::rarity, &Row::material_id>(rarity, materialId);
}

MasterRow<api::CacheMasterCharacterLimitBreakExtra>
MasterContainer::GetCharacterLimitBreakExtraMasterCharacterIdMaterialId(int characterId, int materialId) {
    using Row = api::CacheMasterCharacterLimitBreakExtra;
    return Tables().characterLimitBreakExtras.First<&Row::character_id, &Row::material_id>(characterId, materialId);
}

MasterRow<api::CacheMasterGuardianGrowth> MasterContainer::GetGuardianGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                                  int level) {
    using Row = api::CacheMasterGuardianGrowth;
    return Tables().guardianGrowths.First<&Row::growth_group_id, &Row::level>(growthGroupId, level);
}

MasterRow<api::CacheMasterMapVignette> MasterContainer::GetMapVignetteMaster(std::string_view fileName) {
    return Tables().mapVignettes.Rows().First([&](const auto& row) { return row.file_name == fileName; });
}

std::int64_t MasterContainer::GetNeedPointData(int grade) {
    const auto row = Tables().gradePvps.First<&api::CacheMasterGradePvp::grade>(grade);
    return row ? row->grade_point : 0;
}

int MasterContainer::GetGradePvpId(int grade) {
    const auto row = Tables().gradePvps.First<&api::CacheMasterGradePvp::grade>(grade);
    return row ? row->grade_pvp_id : 0;
}

int MasterContainer::GetBgmMasterId(int worldId, int bgmType) {
    using Row = api::CacheMasterBgm;
    const auto rows = Tables().bgms.Where<&Row::world_id, &Row::bgm_type>(worldId, bgmType);
    return rows.empty() ? 0 : rows.back()->bgm_id;
}

void MasterContainer::SetMasterPack(api::MasterPack pack) {
    MasterStore& tables = Tables();
    tables.bgms.SetAll(std::move(pack.master_bgm));
    tables.buffs.SetAll(std::move(pack.master_buff));
    tables.characters.SetAll(std::move(pack.master_character));
    tables.characterGrowths.SetAll(std::move(pack.master_character_growth));
    tables.characterLimitBreakDefaults.SetAll(std::move(pack.master_character_limit_break_default));
    tables.characterLimitBreakExtras.SetAll(std::move(pack.master_character_limit_break_extra));
    tables.characterPvpRoles.SetAll(std::move(pack.master_character_pvp_role));
    tables.characterTypes.SetAll(std::move(pack.master_character_type));
    tables.characterVoices.SetAll(std::move(pack.master_character_voice));
    tables.characterVoiceSchedules.SetAll(std::move(pack.master_character_voice_schedule));
    tables.comments.SetAll(std::move(pack.master_comment));
    tables.enemies.SetAll(std::move(pack.master_enemy));
    tables.enemyActionNumbers.SetAll(std::move(pack.master_enemy_action_number));
    tables.enemyAis.SetAll(std::move(pack.master_enemy_ai));
    tables.goods.SetAll(std::move(pack.master_goods));
    tables.gradePvps.SetAll(std::move(pack.master_grade_pvp));
    tables.guardians.SetAll(std::move(pack.master_guardian));
    tables.guardianAbilities.SetAll(std::move(pack.master_guardian_ability));
    tables.guardianGrowths.SetAll(std::move(pack.master_guardian_growth));
    tables.guardianLimitBreaks.SetAll(std::move(pack.master_guardian_limit_break));
    tables.items.SetAll(std::move(pack.master_item));
    tables.leaderSkills.SetAll(std::move(pack.master_leader_skill));
    tables.mapBgs.SetAll(std::move(pack.master_map_bg));
    tables.mapStageBgs.SetAll(std::move(pack.master_map_stage_bg));
    tables.mapVignettes.SetAll(std::move(pack.master_map_vignette));
    tables.materials.SetAll(std::move(pack.master_material));
    tables.medals.SetAll(std::move(pack.master_medal));
    tables.messageFormats.SetAll(std::move(pack.master_message_format));
    tables.multiBattleEnemyAiPatterns.SetAll(std::move(pack.master_multi_battle_enemy_ai_pattern));
    tables.multiBattleYellBenefits.SetAll(std::move(pack.master_multi_battle_yell_benefit));
    tables.novels.SetAll(std::move(pack.master_novel));
    tables.quests.SetAll(std::move(pack.master_quest));
    tables.questChapters.SetAll(std::move(pack.master_quest_chapter));
    tables.questMissions.SetAll(std::move(pack.master_quest_mission));
    tables.rewardYellTreasures.SetAll(std::move(pack.master_reward_yell_treasure));
    tables.skills.SetAll(std::move(pack.master_skill));
    tables.skillDetails.SetAll(std::move(pack.master_skill_detail));
    tables.skillEnhances.SetAll(std::move(pack.master_skill_enhance));
    tables.specialAttacks.SetAll(std::move(pack.master_special_attack));
    tables.specialAttackDetails.SetAll(std::move(pack.master_special_attack_detail));
    tables.specialAttackEnhances.SetAll(std::move(pack.master_special_attack_enhance));
    tables.stamps.SetAll(std::move(pack.master_stamp));
    tables.supportActions.SetAll(std::move(pack.master_support_action));
    tables.supportActionDetails.SetAll(std::move(pack.master_support_action_detail));
    tables.tutorials.SetAll(std::move(pack.master_tutorial));
    tables.weapons.SetAll(std::move(pack.master_weapon));
    tables.weaponSkills.SetAll(std::move(pack.master_weapon_skill));
    tables.weaponSkillDetails.SetAll(std::move(pack.master_weapon_skill_detail));
    tables.worlds.SetAll(std::move(pack.master_world));
    tables.yellTreasures.SetAll(std::move(pack.master_yell_treasure));
    tables.yellTreasureGrowths.SetAll(std::move(pack.master_yell_treasure_growth));
}

void MasterContainer::SetBgmMaster(api::CacheMasterBgm master) {
    Tables().bgms.Set(std::move(master));
}

void MasterContainer::SetBuffMaster(api::CacheMasterBuff master) {
    Tables().buffs.Set(std::move(master));
}

void MasterContainer::SetCharacterMaster(api::CacheMasterCharacter master) {
    Tables().characters.Set(std::move(master));
}

void MasterContainer::SetCharacterGrowthMaster(api::CacheMasterCharacterGrowth master) {
    Tables().characterGrowths.Set(std::move(master));
}

void MasterContainer::SetCharacterLimitBreakDefaultMaster(api::CacheMasterCharacterLimitBreakDefault master) {
    Tables().characterLimitBreakDefaults.Set(std::move(master));
}

void MasterContainer::SetCharacterLimitBreakExtraMaster(api::CacheMasterCharacterLimitBreakExtra master) {
    Tables().characterLimitBreakExtras.Set(std::move(master));
}

void MasterContainer::SetCharacterTypeMaster(api::CacheMasterCharacterType master) {
    Tables().characterTypes.Set(std::move(master));
}

void MasterContainer::SetCharacterVoiceMaster(api::CacheMasterCharacterVoice master) {
    Tables().characterVoices.Set(std::move(master));
}

void MasterContainer::SetCharacterVoiceScheduleMaster(api::CacheMasterCharacterVoiceSchedule master) {
    Tables().characterVoiceSchedules.Set(std::move(master));
}

void MasterContainer::SetCharacterPvpRoleMaster(api::CacheMasterCharacterPvpRole master) {
    Tables().characterPvpRoles.Set(std::move(master));
}

void MasterContainer::SetCommentMaster(api::CacheMasterComment master) {
    Tables().comments.Set(std::move(master));
}

void MasterContainer::SetEnemyMaster(api::CacheMasterEnemy master) {
    Tables().enemies.Set(std::move(master));
}

void MasterContainer::SetEnemyAiMaster(api::CacheMasterEnemyAi master) {
    Tables().enemyAis.Set(std::move(master));
}

void MasterContainer::SetEnemyActionNumberMaster(api::CacheMasterEnemyActionNumber master) {
    Tables().enemyActionNumbers.Set(std::move(master));
}

void MasterContainer::SetMultiBattleEnemyAiPatternMaster(api::CacheMasterMultiBattleEnemyAiPattern master) {
    Tables().multiBattleEnemyAiPatterns.Set(std::move(master));
}

void MasterContainer::SetGoodsMaster(api::CacheMasterGoods master) {
    Tables().goods.Set(std::move(master));
}

void MasterContainer::SetGradePvpMaster(api::CacheMasterGradePvp master) {
    Tables().gradePvps.Set(std::move(master));
}

void MasterContainer::SetGuardianMaster(api::CacheMasterGuardian master) {
    Tables().guardians.Set(std::move(master));
}

void MasterContainer::SetGuardianAbilityMaster(api::CacheMasterGuardianAbility master) {
    Tables().guardianAbilities.Set(std::move(master));
}

void MasterContainer::SetGuardianGrowthMaster(api::CacheMasterGuardianGrowth master) {
    Tables().guardianGrowths.Set(std::move(master));
}

void MasterContainer::SetGuardianLimitBreakMaster(api::CacheMasterGuardianLimitBreak master) {
    Tables().guardianLimitBreaks.Set(std::move(master));
}

void MasterContainer::SetItemMaster(api::CacheMasterItem master) {
    Tables().items.Set(std::move(master));
}

void MasterContainer::SetSynopsisMaster(api::CacheMasterLoadingSynopsis master) {
    Tables().loadingSynopses.Set(std::move(master));
}

void MasterContainer::SetTipsMaster(api::CacheMasterLoadingTips master) {
    Tables().loadingTips.Set(std::move(master));
}

void MasterContainer::SetMapBgMaster(api::CacheMasterMapBg master) {
    Tables().mapBgs.Set(std::move(master));
}

void MasterContainer::SetMapStageBgMaster(api::CacheMasterMapStageBg master) {
    Tables().mapStageBgs.Set(std::move(master));
}

void MasterContainer::SetMapVignetteMaster(api::CacheMasterMapVignette master) {
    Tables().mapVignettes.Set(std::move(master));
}

void MasterContainer::SetMaterialMaster(api::CacheMasterMaterial master) {
    Tables().materials.Set(std::move(master));
}

void MasterContainer::SetMedalMaster(api::CacheMasterMedal master) {
    Tables().medals.Set(std::move(master));
}

void MasterContainer::SetMessageFormatMaster(api::CacheMasterMessageFormat master) {
    Tables().messageFormats.Set(std::move(master));
}

void MasterContainer::SetMultiBattleYellBenefit(api::CacheMasterMultiBattleYellBenefit master) {
    Tables().multiBattleYellBenefits.Set(std::move(master));
}

void MasterContainer::SetNovelMaster(api::CacheMasterNovel master) {
    Tables().novels.Set(std::move(master));
}

void MasterContainer::SetQuestMaster(api::CacheMasterQuest master) {
    Tables().quests.Set(std::move(master));
}

void MasterContainer::SetQuestMissionMaster(api::CacheMasterQuestMission master) {
    Tables().questMissions.Set(std::move(master));
}

void MasterContainer::SetQuestChapterMaster(api::CacheMasterQuestChapter master) {
    Tables().questChapters.Set(std::move(master));
}

void MasterContainer::SetLeaderSkillMaster(api::CacheMasterLeaderSkill master) {
    Tables().leaderSkills.Set(std::move(master));
}

void MasterContainer::SetSkillMaster(api::CacheMasterSkill master) {
    Tables().skills.Set(std::move(master));
}

void MasterContainer::SetSkillDetailMaster(api::CacheMasterSkillDetail master) {
    Tables().skillDetails.Set(std::move(master));
}

void MasterContainer::SetSkillEnhanceMaster(api::CacheMasterSkillEnhance master) {
    Tables().skillEnhances.Set(std::move(master));
}

void MasterContainer::SetSpecialAttackMaster(api::CacheMasterSpecialAttack master) {
    Tables().specialAttacks.Set(std::move(master));
}

void MasterContainer::SetSpecialAttackDetailMaster(api::CacheMasterSpecialAttackDetail master) {
    Tables().specialAttackDetails.Set(std::move(master));
}

void MasterContainer::SetSpecialAttackEnhanceMaster(api::CacheMasterSpecialAttackEnhance master) {
    Tables().specialAttackEnhances.Set(std::move(master));
}

void MasterContainer::SetStampMaster(api::CacheMasterStamp master) {
    Tables().stamps.Set(std::move(master));
}

void MasterContainer::SetSupportActionMaster(api::CacheMasterSupportAction master) {
    Tables().supportActions.Set(std::move(master));
}

void MasterContainer::SetSupportActionDetailMaster(api::CacheMasterSupportActionDetail master) {
    Tables().supportActionDetails.Set(std::move(master));
}

void MasterContainer::SetTutorialMaster(api::CacheMasterTutorial master) {
    Tables().tutorials.Set(std::move(master));
}

void MasterContainer::SetWeaponMaster(api::CacheMasterWeapon master) {
    Tables().weapons.Set(std::move(master));
}

void MasterContainer::SetWeaponSkillMaster(api::CacheMasterWeaponSkill master) {
    Tables().weaponSkills.Set(std::move(master));
}

void MasterContainer::SetWeaponSkillDetailMaster(api::CacheMasterWeaponSkillDetail master) {
    Tables().weaponSkillDetails.Set(std::move(master));
}

void MasterContainer::SetWorldMaster(api::CacheMasterWorld master) {
    Tables().worlds.Set(std::move(master));
}

void MasterContainer::SetYellTreasureMaster(api::CacheMasterYellTreasure master) {
    Tables().yellTreasures.Set(std::move(master));
}

void MasterContainer::SetYellTreasureGrowthMaster(api::CacheMasterYellTreasureGrowth master) {
    Tables().yellTreasureGrowths.Set(std::move(master));
}

void MasterContainer::SetRewardYellTreasureMaster(api::CacheMasterRewardYellTreasure master) {
    Tables().rewardYellTreasures.Set(std::move(master));
}

} // namespace orvane
