// Storing and the plain lookups. Those that decide something are in MasterChoices.cpp.

#include "game/data/master/MasterContainer.h"

#include "engine/base/Log.h"
#include "game/data/master/MasterStore.h"
#include "game/server/CommonConstant.h"

namespace orvane {

using namespace api;

namespace {

// The class keeps its rows in this one service, which the methods in MasterChoices.cpp use too, so
// a stored row is seen by the lookups of both.
MasterStore& Tables() {
    return Service<MasterStore>();
}

} // namespace

// The lookup by key and the setter of each table that has nothing special about either.
#define TABLE(Name, table)                                                                                             \
    MasterRow<CacheMaster##Name> MasterContainer::Get##Name##Master(int key) {                                         \
        return Tables().table.Find(key);                                                                               \
    }                                                                                                                  \
    void MasterContainer::Set##Name##Master(CacheMaster##Name row) {                                                   \
        Tables().table.Set(std::move(row));                                                                            \
    }

// `TABLE(Bgm, bgms)` defines `GetBgmMaster` and `SetBgmMaster` on the store's `bgms`. The first
// word has to fit the `CacheMaster` record and the methods declared in the class, the second the
// member of `MasterStore`. Tables with a 64-bit key, a name that does not follow the pattern, a
// logged miss or no lookup by key are written out further down.
TABLE(Bgm, bgms)
TABLE(Buff, buffs)
TABLE(Character, characters)
TABLE(CharacterGrowth, characterGrowths)
TABLE(CharacterLimitBreakDefault, characterLimitBreakDefaults)
TABLE(CharacterLimitBreakExtra, characterLimitBreakExtras)
TABLE(CharacterType, characterTypes)
TABLE(CharacterVoice, characterVoices)
TABLE(CharacterPvpRole, characterPvpRoles)
TABLE(Comment, comments)
TABLE(Enemy, enemies)
TABLE(EnemyActionNumber, enemyActionNumbers)
TABLE(Goods, goods)
TABLE(GradePvp, gradePvps)
TABLE(Guardian, guardians)
TABLE(GuardianAbility, guardianAbilities)
TABLE(GuardianGrowth, guardianGrowths)
TABLE(GuardianLimitBreak, guardianLimitBreaks)
TABLE(Item, items)
TABLE(MapBg, mapBgs)
TABLE(MapStageBg, mapStageBgs)
TABLE(MapVignette, mapVignettes)
TABLE(Material, materials)
TABLE(Medal, medals)
TABLE(MessageFormat, messageFormats)
TABLE(Novel, novels)
TABLE(Quest, quests)
TABLE(QuestMission, questMissions)
TABLE(QuestChapter, questChapters)
TABLE(LeaderSkill, leaderSkills)
TABLE(Skill, skills)
TABLE(SkillDetail, skillDetails)
TABLE(SkillEnhance, skillEnhances)
TABLE(SpecialAttack, specialAttacks)
TABLE(SpecialAttackEnhance, specialAttackEnhances)
TABLE(Stamp, stamps)
TABLE(SupportAction, supportActions)
TABLE(SupportActionDetail, supportActionDetails)
TABLE(Weapon, weapons)
TABLE(WeaponSkill, weaponSkills)
TABLE(WeaponSkillDetail, weaponSkillDetails)
TABLE(World, worlds)
TABLE(YellTreasure, yellTreasures)
TABLE(YellTreasureGrowth, yellTreasureGrowths)
TABLE(RewardYellTreasure, rewardYellTreasures)

#undef TABLE

MasterRow<CacheMasterCharacterVoiceSchedule> MasterContainer::GetCharacterVoiceSchedule(int key) {
    // The name lacks the `Master` that the macro would add, so this stands apart. `MayPlay` leaves
    // a voice out when nothing is found here.
    return Tables().characterVoiceSchedules.Find(key);
}

MasterRow<CacheMasterEnemyAi> MasterContainer::GetEnemyAiMaster(std::int64_t key) {
    // The key is 64 bits wide; the macro's `int` would cut off larger ones.
    return Tables().enemyAis.Find(key);
}

MasterRow<CacheMasterLoadingSynopsis> MasterContainer::GetSynopsisMaster(int key) {
    // The record is a `LoadingSynopsis` while the methods say `Synopsis`, which the macro cannot
    // express. `SetMasterPack` does not fill this table; `SetSynopsisMaster` does, one row at a
    // time.
    return Tables().loadingSynopses.Find(key);
}

MasterRow<CacheMasterLoadingTips> MasterContainer::GetTipsMaster(int key) {
    return Tables().loadingTips.Find(key);
}

MasterRow<CacheMasterSpecialAttackDetail> MasterContainer::GetSpecialAttackDetailMaster(std::int64_t key) {
    return Tables().specialAttackDetails.Find(key);
}

MasterRow<CacheMasterTutorial> MasterContainer::GetTutorialMaster(int key) {
    auto row = Tables().tutorials.Find(key);
    // A miss is logged but still returned as null, so the caller has to check for it. The other
    // lookups by key in here log nothing themselves.
    if (!row) Log::Error("チュートリアルマスタにないkeyが指定されました。");
    return row;
}

// Whole tables, then the rows with certain values

const OrderedMap<const CacheMasterCharacter>& MasterContainer::GetCharacterMaster() {
    // Refers to the table's own rows instead of a copied list, so a loop over it should not store
    // characters meanwhile. The overload with a key, which the macro defines, finds a single one.
    return Tables().characters.Rows();
}

MasterRows<CacheMasterGradePvp> MasterContainer::GetGradePvpMasterList() {
    // The list belongs to the caller, who may sort or shorten it without changing the table; the
    // rows in it are shared and constant.
    return Tables().gradePvps.Rows().Values();
}

MasterRows<CacheMasterMapStageBg> MasterContainer::GetMapStageBgMasterList() {
    return Tables().mapStageBgs.Rows().Values();
}

MasterRows<CacheMasterMapVignette> MasterContainer::GetMapVignetteMasterList() {
    return Tables().mapVignettes.Rows().Values();
}

MasterRows<CacheMasterStamp> MasterContainer::GetStampMasters() {
    return Tables().stamps.Rows().Values();
}

MasterRows<CacheMasterBuff> MasterContainer::GetBuffMasters(int buffGroupId) {
    // Matches the group and not the buff's key: several buffs may share a group, where
    // `GetBuffMaster` finds one by its key.
    return Tables().buffs.Where<&CacheMasterBuff::buff_group_id>(buffGroupId);
}

MasterRows<CacheMasterCharacterGrowth> MasterContainer::GetCharacterGrowthMasterGroupId(int growthGroupId) {
    return Tables().characterGrowths.Where<&CacheMasterCharacterGrowth::growth_group_id>(growthGroupId);
}

MasterRows<CacheMasterCharacterLimitBreakDefault> MasterContainer::GetCharacterLimitBreakDefaultMasterList(int rarity) {
    // `LimitBreakCosts` falls back to these for a character without rows of its own.
    return Tables().characterLimitBreakDefaults.Where<&CacheMasterCharacterLimitBreakDefault::rarity>(rarity);
}

MasterRows<CacheMasterCharacterLimitBreakExtra>
MasterContainer::GetCharacterLimitBreakExtraMasterCharacterIdList(int characterId) {
    // An empty list is an ordinary answer: it makes `LimitBreakCosts` go by the rarity. Once a
    // single row is stored for a character, the rarity's rows no longer count for it.
    return Tables().characterLimitBreakExtras.Where<&CacheMasterCharacterLimitBreakExtra::character_id>(characterId);
}

MasterRows<CacheMasterEnemyAi> MasterContainer::GetEnemyAiMasterList(int enemyActionPatternId) {
    return Tables().enemyAis.Where<&CacheMasterEnemyAi::enemy_action_pattern_id>(enemyActionPatternId);
}

MasterRows<CacheMasterEnemyActionNumber> MasterContainer::GetEnemyActionNumberMasterList(int enemyNumberPatternId) {
    // The number pattern is another column than the action pattern of `GetEnemyAiMasterList`, so
    // the ids of one do not fit the other.
    return Tables().enemyActionNumbers.Where<&CacheMasterEnemyActionNumber::enemy_number_pattern_id>(
        enemyNumberPatternId);
}

MasterRows<CacheMasterMultiBattleEnemyAiPattern>
MasterContainer::GetMultiBattleEnemyAiPatternMasters(int enemyAiPatternId) {
    // `GetMultiBattleEnemyAiPatternMaster` takes the first of these rows whose limits fit the
    // number of players, so their order decides where limits overlap.
    return Tables().multiBattleEnemyAiPatterns.Where<&CacheMasterMultiBattleEnemyAiPattern::enemy_ai_pattern_id>(
        enemyAiPatternId);
}

MasterRows<CacheMasterMultiBattleYellBenefit> MasterContainer::GetMultiBattleYellBenefit(int benefitType) {
    return Tables().multiBattleYellBenefits.Where<&CacheMasterMultiBattleYellBenefit::benefit_type>(benefitType);
}

MasterRows<CacheMasterGuardianGrowth> MasterContainer::GetGuardianGrowthMasterGroupId(int growthGroupId) {
    return Tables().guardianGrowths.Where<&CacheMasterGuardianGrowth::growth_group_id>(growthGroupId);
}

MasterRows<CacheMasterGuardianLimitBreak> MasterContainer::GetGuardianLimitBreakMasterList(int guardianId) {
    // `GuardianLimitBreakPlan` walks these rows in the order given here and stops at the first
    // that it cannot pay for, so they need to come with rising `upper_number`.
    return Tables().guardianLimitBreaks.Where<&CacheMasterGuardianLimitBreak::guardian_id>(guardianId);
}

MasterRows<CacheMasterMaterial> MasterContainer::GetMaterialMasterList(int effectType) {
    return Tables().materials.Where<&CacheMasterMaterial::effect_type>(effectType);
}

MasterRows<CacheMasterQuestMission> MasterContainer::GetQuestMissionMasterList(int questId) {
    return Tables().questMissions.Where<&CacheMasterQuestMission::quest_id>(questId);
}

MasterRows<CacheMasterSkillDetail> MasterContainer::GetSkillDetailMasterSkillIds(int skillId) {
    return Tables().skillDetails.Where<&CacheMasterSkillDetail::skill_id>(skillId);
}

MasterRows<CacheMasterSkillDetail> MasterContainer::GetSkillDetailMasters(int skillId, int level) {
    using Row = CacheMasterSkillDetail;
    // Both columns have to match. A level may have more than one detail, so the result is a list
    // and not a single row.
    return Tables().skillDetails.Where<&Row::skill_id, &Row::level>(skillId, level);
}

MasterRows<CacheMasterSkillEnhance> MasterContainer::GetSkillEnhanceMasterList(int skillId) {
    return Tables().skillEnhances.Where<&CacheMasterSkillEnhance::skill_id>(skillId);
}

MasterRows<CacheMasterSpecialAttackDetail>
MasterContainer::GetSpecialAttackDetailMasterSpecialAttackIds(int specialAttackId) {
    return Tables().specialAttackDetails.Where<&CacheMasterSpecialAttackDetail::special_attack_id>(specialAttackId);
}

MasterRows<CacheMasterSpecialAttackDetail> MasterContainer::GetSpecialAttackDetailMasters(int specialAttackId,
                                                                                          int level) {
    using Row = CacheMasterSpecialAttackDetail;
    // A level without details gives an empty list, not the details of the nearest lower level.
    return Tables().specialAttackDetails.Where<&Row::special_attack_id, &Row::level>(specialAttackId, level);
}

MasterRows<CacheMasterSpecialAttackEnhance> MasterContainer::GetSpecialAttackEnhanceMasters(int specialAttackId) {
    return Tables().specialAttackEnhances.Where<&CacheMasterSpecialAttackEnhance::special_attack_id>(specialAttackId);
}

MasterRows<CacheMasterSupportActionDetail> MasterContainer::GetSupportActionDetailMasters(int supportActionId) {
    return Tables().supportActionDetails.Where<&CacheMasterSupportActionDetail::support_action_id>(supportActionId);
}

MasterRows<CacheMasterWeaponSkillDetail> MasterContainer::GetWeaponSkillDetailMasterList(int weaponSkillId) {
    return Tables().weaponSkillDetails.Where<&CacheMasterWeaponSkillDetail::weapon_skill_id>(weaponSkillId);
}

MasterRows<CacheMasterYellTreasureGrowth>
MasterContainer::GetYellTreasureGrowthMasterGroupList(int yellTreasureGrowthGroup) {
    // Unlike for characters and guardians, there is no lookup by group and level in here, so a
    // caller picks the level's row from this list.
    return Tables().yellTreasureGrowths.Where<&CacheMasterYellTreasureGrowth::yell_treasure_growth_group>(
        yellTreasureGrowthGroup);
}

MasterRows<CacheMasterRewardYellTreasure>
MasterContainer::GetRewardYellTreasureMasterGroupAndRarityList(int yellTreasureRewardGroup, int yellTreasureRarity) {
    using Row = CacheMasterRewardYellTreasure;
    // Group and rarity have to match together; a group without rewards of that rarity gives an
    // empty list.
    return Tables().rewardYellTreasures.Where<&Row::yell_treasure_reward_group, &Row::yell_treasure_rarity>(
        yellTreasureRewardGroup, yellTreasureRarity);
}

MasterRows<CacheMasterQuest> MasterContainer::GetQuestTimeLimitMaster() {
    // Goes by the type alone, so quests that are not open yet or already over are included.
    // `GetOpenedEnableQuest` shows how `start` and `end` are compared with the time.
    return Tables().quests.Where<&CacheMasterQuest::quest_type>(CommonConstant::QUEST_TYPE::TIME_LIMIT);
}

MasterRow<CacheMasterCharacterGrowth> MasterContainer::GetCharacterGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                               int level) {
    using Row = CacheMasterCharacterGrowth;
    // Null where the group has no row for the level, such as one past its highest.
    return Tables().characterGrowths.First<&Row::growth_group_id, &Row::level>(growthGroupId, level);
}

MasterRow<CacheMasterCharacterLimitBreakDefault>
MasterContainer::GetCharacterLimitBreakDefaultMasterRarityMaterialId(int rarity, int materialId) {
    using Row = CacheMasterCharacterLimitBreakDefault;
    // Tells what paying with one certain material costs; null means that the rarity has no such
    // way to pay. Rows of the character's own come first in `LimitBreakCosts`, and this lookup
    // knows nothing of them.
    return Tables().characterLimitBreakDefaults.First<&Row::rarity, &Row::material_id>(rarity, materialId);
}

MasterRow<CacheMasterCharacterLimitBreakExtra>
MasterContainer::GetCharacterLimitBreakExtraMasterCharacterIdMaterialId(int characterId, int materialId) {
    using Row = CacheMasterCharacterLimitBreakExtra;
    // Null can mean two things: the character has no rows of its own and goes by its rarity, or it
    // has some, but none for this material. The list by character id tells them apart.
    return Tables().characterLimitBreakExtras.First<&Row::character_id, &Row::material_id>(characterId, materialId);
}

MasterRow<CacheMasterGuardianGrowth> MasterContainer::GetGuardianGrowthMasterGroupIdAndLevel(int growthGroupId,
                                                                                             int level) {
    using Row = CacheMasterGuardianGrowth;
    return Tables().guardianGrowths.First<&Row::growth_group_id, &Row::level>(growthGroupId, level);
}

MasterRow<CacheMasterMapVignette> MasterContainer::GetMapVignetteMaster(std::string_view fileName) {
    // A file name is not the table's key, so it takes a search through the rows. It has to match
    // exactly, upper and lower case included, and the first match wins.
    return Tables().mapVignettes.Rows().First([&](const auto& row) { return row.file_name == fileName; });
}

// Single values

std::int64_t MasterContainer::GetNeedPointData(int grade) {
    // Searches by the grade, which is a plain column here. An unknown grade gives 0, the same as a
    // row that asks for no points.
    const auto row = Tables().gradePvps.First<&CacheMasterGradePvp::grade>(grade);
    return row ? row->grade_point : 0;
}

int MasterContainer::GetGradePvpId(int grade) {
    const auto row = Tables().gradePvps.First<&CacheMasterGradePvp::grade>(grade);
    return row ? row->grade_pvp_id : 0;
}

int MasterContainer::GetBgmMasterId(int worldId, int bgmType) {
    using Row = CacheMasterBgm;
    // The last match wins, where lookups through `First` take the first one: with ids 3 and 8 for
    // the same world and type, in that order, the answer is 8. 0 means that there is none.
    const auto rows = Tables().bgms.Where<&Row::world_id, &Row::bgm_type>(worldId, bgmType);
    return rows.empty() ? 0 : rows.back()->bgm_id;
}

// Storing

void MasterContainer::SetMasterPack(MasterPack pack) {
    // The pack comes by value and its lists are moved out one after another, which spares copying
    // large tables. Tables and lists are paired by hand, so a list added to the pack needs a line
    // here to be stored. Loading tips, synopses and notices are not touched; they have setters of
    // their own.
    MasterStore& tables = Tables();
    tables.bgms.SetAll(std::move(pack.master_bgm));
    tables.buffs.SetAll(std::move(pack.master_buff));
    tables.characters.SetAll(std::move(pack.master_character));
    tables.characterGrowths.SetAll(std::move(pack.master_character_growth));
    tables.characterLimitBreakDefaults.SetAll(std::move(pack.master_character_limit_break_default));
    tables.characterLimitBreakExtras.SetAll(std::move(pack.master_character_limit_break_extra));
    tables.characterPvpRoles.SetAll(std::move(pack.master_character_pvp_role));
    tables.characterTypes.SetAll(std::move(pack.master_character_type));
    // Voices name their schedules by id, so these two lists have to fit together: `MayPlay` drops
    // a voice whose schedule is missing.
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
    // The script options stay JSON text here. `GetTutorialMasters` parses them at each call, so an
    // unreadable one shows up there as a missing tutorial.
    tables.tutorials.SetAll(std::move(pack.master_tutorial));
    tables.weapons.SetAll(std::move(pack.master_weapon));
    tables.weaponSkills.SetAll(std::move(pack.master_weapon_skill));
    tables.weaponSkillDetails.SetAll(std::move(pack.master_weapon_skill_detail));
    tables.worlds.SetAll(std::move(pack.master_world));
    tables.yellTreasures.SetAll(std::move(pack.master_yell_treasure));
    tables.yellTreasureGrowths.SetAll(std::move(pack.master_yell_treasure_growth));
}

void MasterContainer::SetCharacterVoiceScheduleMaster(CacheMasterCharacterVoiceSchedule master) {
    Tables().characterVoiceSchedules.Set(std::move(master));
}

void MasterContainer::SetEnemyAiMaster(CacheMasterEnemyAi master) {
    Tables().enemyAis.Set(std::move(master));
}

// Stands outside the macro because the getter of that name takes a pattern and a number of players
// instead of a key.
void MasterContainer::SetMultiBattleEnemyAiPatternMaster(CacheMasterMultiBattleEnemyAiPattern master) {
    Tables().multiBattleEnemyAiPatterns.Set(std::move(master));
}

// Together with `SetTipsMaster` this fills what `SetMasterPack` leaves alone, so a new pack does
// not bring new synopses or tips.
void MasterContainer::SetSynopsisMaster(CacheMasterLoadingSynopsis master) {
    Tables().loadingSynopses.Set(std::move(master));
}

// A tip stored here also joins the draw of `GetTipsMasterRandom`.
void MasterContainer::SetTipsMaster(CacheMasterLoadingTips master) {
    Tables().loadingTips.Set(std::move(master));
}

// Named without `Master`, like its getter, which lists rows by benefit type; the macro fits
// neither.
void MasterContainer::SetMultiBattleYellBenefit(CacheMasterMultiBattleYellBenefit master) {
    Tables().multiBattleYellBenefits.Set(std::move(master));
}

void MasterContainer::SetSpecialAttackDetailMaster(CacheMasterSpecialAttackDetail master) {
    Tables().specialAttackDetails.Set(std::move(master));
}

void MasterContainer::SetTutorialMaster(CacheMasterTutorial master) {
    Tables().tutorials.Set(std::move(master));
}

} // namespace orvane
