/*
 * Keeps master rows in tables that can be searched by key or by other columns. A row comes in
 * through `Set` or `SetAll`, and both end in `Store`, which files it under its key and drops the
 * indexes. `Where` and `First` turn the wanted values into one number and let `Places` look up the
 * positions of the matching rows, building the index if it is not there. The indexes hold
 * positions and not rows, so they are valid only as long as the table stays unchanged.
 */
#pragma once

#include "engine/base/OrderedMap.h"
#include "engine/base/Services.h"
#include "game/data/master/MasterRow.h"
#include "game/server/records/CommonRecords.h"

#include <span>

namespace orvane {

// Only declared, as it is used inside `decltype` and never called. It draws the row type out of a
// pointer to a column, so a table need not name its row type separately.
template <class Row, class Value> Row RowOfColumn(Value Row::*);

// One table of master rows, filed under one or two key columns. Battles and sort orders ask the same questions all the
// time, so a search by other columns builds an index at its first use, which serves until the table changes.
template <auto KeyColumn, auto... SecondKeyColumn> class MasterTable {
public:
    using Row = decltype(RowOfColumn(KeyColumn));

    // Gives the row an allocation of its own, unlike `SetAll`.
    void Set(Row row) { Store(MakeShared<const Row>(std::move(row))); }
    // The rows stay where they were read, in one block that lives as long as any of them is held.
    void SetAll(std::vector<Row> list) {
        // The vector is constant from here on, so its elements never move and pointers to them
        // stay good.
        const auto block = std::make_shared<const std::vector<Row>>(std::move(list));
        // The block's size is the most this list can add: rows with equal keys share one place.
        rows.Reserve(block->size());
        // Each handle points at its row but shares ownership of the whole block, so no row is
        // copied. The price is that one handle still held keeps all rows of the block in memory,
        // even replaced ones.
        for (const Row& row : *block) Store(std::shared_ptr<const Row>(block, &row));
    }

    const OrderedMap<const Row>& Rows() const { return rows; }
    // For a table with two key columns, `key` has to be the joined number that `Join` makes, not
    // one of the two columns.
    MasterRow<Row> Find(std::int64_t key) const { return rows.Find(key); }

    // The rows whose one or two `Columns` have these values, in table order.
    template <auto... Columns> MasterRows<Row> Where(auto... values) {
        // Values go in the same order as `Columns`. The result holds its own handles, so it stays
        // good when the table changes later.
        MasterRows<Row> found;
        for (const std::size_t place : Places<Columns...>(Join(values...))) found.push_back(rows.Values()[place]);
        return found;
    }
    // The earliest match in table order, or null. It shares the index of a `Where` with the same
    // columns, and builds no list of rows.
    template <auto... Columns> MasterRow<Row> First(auto... values) {
        const auto places = Places<Columns...>(Join(values...));
        return places.empty() ? nullptr : rows.Values()[places.front()];
    }

private:
    using Index = std::unordered_map<std::int64_t, std::vector<std::size_t>>;

    static std::int64_t Join(std::int64_t value) { return value; }
    // Packs two 32-bit values into one number without overlap: (1, 2) gives 4294967298. The cast
    // to unsigned keeps a negative `low` out of the upper half: (1, -1) gives 8589934591, whereas
    // a sign-extended -1 would overwrite `high` and make all such pairs equal.
    static std::int64_t Join(int high, int low) { return std::int64_t{high} << 32 | static_cast<std::uint32_t>(low); }

    void Store(MasterRow<Row> row) {
        // Worked out before the call below, because the row is moved away there.
        const std::int64_t key = Join((*row).*KeyColumn, (*row).*SecondKeyColumn...);
        rows.Set(key, std::move(row));
        // Even a replacement that keeps its place can change the other columns, so an old index
        // could list the row under its former values. In a long `SetAll`, only the first row finds
        // anything to clear.
        if (!indexes.empty()) indexes.clear();
    }

    // The span points into an index, so use it up before the next `Store`. This may add an index,
    // which is why `Where` and `First` are not const while `Find` is.
    template <auto... Columns> std::span<const std::size_t> Places(std::int64_t value) {
        static constexpr char theseColumns = 0; // Its address tells this index from the others.
        // There is one such address for each list of columns in the order given, so the same two
        // columns swapped make a second index.
        const auto [entry, isNew] = indexes.try_emplace(&theseColumns);
        Index& index = entry->second;
        // Positions are added in rising order, which gives `Where` its table order and makes the
        // front one the answer of `First`.
        if (isNew)
            for (std::size_t place = 0; const auto& row : rows) index[Join((*row).*Columns...)].push_back(place++);
        // `find` and not `[]`, so that asking for unknown values does not leave empty entries
        // behind.
        const auto found = index.find(value);
        if (found == index.end()) return {};
        return found->second;
    }

    OrderedMap<const Row> rows;
    // Filled on demand by `Places` and emptied by `Store`; the key of an entry is the address of
    // `theseColumns`.
    std::unordered_map<const void*, Index> indexes;
};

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
    // This table and the next have `no` as their key, so a number identifies a row only within its
    // own table.
    MasterTable<&api::CacheMasterLoadingSynopsis::no> loadingSynopses;
    MasterTable<&api::CacheMasterLoadingTips::no> loadingTips;
    MasterTable<&api::CacheMasterMapBg::map_bg_id> mapBgs;
    MasterTable<&api::CacheMasterMapStageBg::map_stage_bg_id> mapStageBgs;
    MasterTable<&api::CacheMasterMapVignette::map_vignette_id> mapVignettes;
    MasterTable<&api::CacheMasterMaterial::material_id> materials;
    MasterTable<&api::CacheMasterMedal::medal_id> medals;
    MasterTable<&api::CacheMasterMessageFormat::message_format_id> messageFormats;
    // The only table here with two key columns. Type 2 and id 5 are filed under 2 * 4294967296 + 5
    // = 8589934597, so the same id can occur once under each type.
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

    // A plain list and not a table: it has no key, so equal notices are not merged.
    std::vector<api::LoadingInformation> loadingNotices;
};

} // namespace orvane
