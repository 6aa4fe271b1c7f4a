#pragma once

#include "engine/base/Services.h"
#include "game/data/master/MasterTable.h"
#include "game/server/records/CommonRecords.h"

namespace orvane {

// What stands behind `MasterContainer`, and is reached only through it: each table with the column that is its key.
struct MasterStore {
    MasterTable<&api::CacheMasterBgm::bgm_id> bgms;
    MasterTable<&api::CacheMasterBuff::buff_id> buffs;
    MasterTable<&api::CacheMasterCharacter::character_id> characters;
    MasterTable<&api::CacheMasterCharacterGrowth::character_growth_id> characterGrowths;
    MasterTable<&api::CacheMasterCharacterLimitBreakDefault::character_limit_break_default_id>
        characterLimitBreakDefaults;
    MasterTable<&api::CacheMasterCharacterLimitBreakExtra::character_limit_break_extra_id> characterLimitBreakExtras;
    MasterTable<&api::CacheMasterCharacterType::character_type_id> characterTypes;
    MasterTable<&api::CacheMasterCharacterVoice::character_voice_id> characterVoices;
    MasterTable<&api::CacheMasterCharacterVoiceSchedule::character_voice_schedule_id> characterVoiceSchedules;
    MasterTable<&api::CacheMasterCharacterPvpRole::character_pvp_role_id> characterPvpRoles;
    MasterTable<&api::CacheMasterComment::comment_id> comments;
    MasterTable<&api::CacheMasterEnemy::enemy_id> enemies;
    MasterTable<&api::CacheMasterEnemyAi::enemy_ai_id> enemyAis;
    MasterTable<&api::CacheMasterEnemyActionNumber::enemy_action_number_id> enemyActionNumbers;
    MasterTable<&api::CacheMasterMultiBattleEnemyAiPattern::multi_battle_enemy_ai_pattern_id>
        multiBattleEnemyAiPatterns;
    MasterTable<&api::CacheMasterGoods::goods_id> goods;
    MasterTable<&api::CacheMasterGradePvp::grade_pvp_id> gradePvps;
    MasterTable<&api::CacheMasterGuardian::guardian_id> guardians;
    MasterTable<&api::CacheMasterGuardianAbility::guardian_ability_id> guardianAbilities;
    MasterTable<&api::CacheMasterGuardianGrowth::guardian_growth_id> guardianGrowths;
    MasterTable<&api::CacheMasterGuardianLimitBreak::guardian_limit_id> guardianLimitBreaks;
    MasterTable<&api::CacheMasterItem::item_id> items;
    MasterTable<&api::CacheMasterLoadingSynopsis::no> loadingSynopses;
    MasterTable<&api::CacheMasterLoadingTips::no> loadingTips;
    MasterTable<&api::CacheMasterMapBg::map_bg_id> mapBgs;
    MasterTable<&api::CacheMasterMapStageBg::map_stage_bg_id> mapStageBgs;
    MasterTable<&api::CacheMasterMapVignette::map_vignette_id> mapVignettes;
    MasterTable<&api::CacheMasterMaterial::material_id> materials;
    MasterTable<&api::CacheMasterMedal::medal_id> medals;
    MasterTable<&api::CacheMasterMessageFormat::message_format_id> messageFormats;
    MasterTable<&api::CacheMasterMultiBattleYellBenefit::benefit_type,
                &api::CacheMasterMultiBattleYellBenefit::multi_battle_yell_benefit_id>
        multiBattleYellBenefits;
    MasterTable<&api::CacheMasterNovel::novel_id> novels;
    MasterTable<&api::CacheMasterQuest::quest_id> quests;
    MasterTable<&api::CacheMasterQuestMission::quest_mission_id> questMissions;
    MasterTable<&api::CacheMasterQuestChapter::quest_chapter_id> questChapters;
    MasterTable<&api::CacheMasterLeaderSkill::leader_skill_id> leaderSkills;
    MasterTable<&api::CacheMasterSkill::skill_id> skills;
    MasterTable<&api::CacheMasterSkillDetail::skill_detail_id> skillDetails;
    MasterTable<&api::CacheMasterSkillEnhance::skill_enhance_id> skillEnhances;
    MasterTable<&api::CacheMasterSpecialAttack::special_attack_id> specialAttacks;
    MasterTable<&api::CacheMasterSpecialAttackDetail::special_attack_detail_id> specialAttackDetails;
    MasterTable<&api::CacheMasterSpecialAttackEnhance::special_attack_enhance_id> specialAttackEnhances;
    MasterTable<&api::CacheMasterStamp::stamp_id> stamps;
    MasterTable<&api::CacheMasterSupportAction::support_action_id> supportActions;
    MasterTable<&api::CacheMasterSupportActionDetail::support_action_detail_id> supportActionDetails;
    MasterTable<&api::CacheMasterTutorial::tutorial_id> tutorials;
    MasterTable<&api::CacheMasterWeapon::weapon_id> weapons;
    MasterTable<&api::CacheMasterWeaponSkill::weapon_skill_id> weaponSkills;
    MasterTable<&api::CacheMasterWeaponSkillDetail::weapon_skill_detail_id> weaponSkillDetails;
    MasterTable<&api::CacheMasterWorld::world_id> worlds;
    MasterTable<&api::CacheMasterYellTreasure::yell_treasure_id> yellTreasures;
    MasterTable<&api::CacheMasterYellTreasureGrowth::yell_treasure_growth_id> yellTreasureGrowths;
    MasterTable<&api::CacheMasterRewardYellTreasure::yell_treasure_reward_id> rewardYellTreasures;

    std::vector<api::LoadingInformation> loadingNotices;
};

} // namespace orvane
