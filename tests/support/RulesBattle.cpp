/*
 * Turns a BattlePlan into a running battle. StageOf has a shared Scribe write master and user rows
 * for the fighters and returns a stage that refers to them by id. The constructor hands this to
 * BattleContainer, listens for hits and lets BattleSetup::Build make the units before the run
 * starts. From then on time moves by whole frames through Step, which Run repeats, and landed hits
 * gather in `hits` until TakeValues empties it.
 */
#include "tests/support/RulesBattle.h"

#include "engine/base/Random.h"
#include "engine/base/Services.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"

#include <fmt/ranges.h>

#include <cmath>
#include <ostream>

namespace orvane::test {
namespace {

using Masters = MasterContainer;

constexpr int firstDebuffCode = 500;

// Writes the rows of one plan. Ids run on from battle to battle, so that a test may have several.
class Scribe {
public:
    api::PartyCharacter Character(const TestFighter& fighter, std::int64_t userId, int slotNo) {
        // One id serves the character and its single rows in the other tables, from leader skill
        // to weapon, so they can link to each other directly. Specials, buff groups and detail
        // rows draw ids of their own.
        const int id = NewId();
        std::vector<int> specials;
        // The mode goes into the row of each special, so the character needs only the list of ids;
        // without specials that list is "[]".
        for (const auto& [mode, special] : fighter.specials)
            specials.push_back(Special(special, Gear::ModeToCommon(mode)));
        Masters::SetLeaderSkillMaster({.leader_skill_id = id,
                                       .target_type = fighter.leaderTarget,
                                       .target_attribute = fighter.leaderAttribute,
                                       .buff_group_id = Group(fighter.leaderSkill)});
        Masters::SetSkillMaster({.skill_id = id});
        Masters::SetSkillDetailMaster(
            {.skill_detail_id = id, .skill_id = id, .level = 1, .buff_group_id = Group(fighter.skill)});
        Masters::SetWeaponMaster({.weapon_id = id, .attack = fighter.weaponAttack});
        Masters::SetSupportActionMaster({.support_action_id = id, .cooldown_count = fighter.cooldown});
        for (const TestRow& row : fighter.support) {
            auto detail = Detail<api::CacheMasterSupportActionDetail>(row);
            detail.support_action_id = id;
            Masters::SetSupportActionDetailMaster(detail);
        }
        Masters::SetCharacterGrowthMaster({.character_growth_id = id, .growth_group_id = id, .level = 1});
        Masters::SetCharacterMaster({.character_id = id,
                                     .name = "Hero",
                                     .rarity = fighter.rarity,
                                     .growth_group_id = id,
                                     .attribute = static_cast<int>(fighter.element),
                                     .hp = fighter.hp,
                                     .attack = fighter.attack,
                                     .defense = fighter.defense,
                                     .speed = fighter.speed,
                                     .support_action_id = id,
                                     .leader_skill_id = id,
                                     .special_attack_id_json = fmt::format("[{}]", fmt::join(specials, ","))});
        // The party entry returned below holds ids only; level, skill and weapon stand in this
        // row.
        UserContainer::SetCharacter({.user_character_id = id,
                                     .user_id = userId,
                                     .character_id = id,
                                     .level = 1,
                                     .skills = {{.slot_number = 1, .skill_id = id, .level = 1}},
                                     .weapon = {.user_weapon_id = id, .user_id = userId, .weapon_id = id}});
        return {.slot_no = slotNo, .user_id = userId, .user_character_id = id, .character_id = id};
    }

    api::BattleEnemy Enemy(const TestFighter& fighter, int slotNo) {
        const int id = NewId();
        // A single action row is written, so the enemy has one candidate to choose: its special,
        // or special_attack_id 0 with an empty motion path.
        Masters::SetEnemyAiMaster({.enemy_ai_id = id,
                                   .enemy_action_pattern_id = id,
                                   .motion_path = fighter.enemySpecial ? fighter.enemySpecial->motion : "",
                                   .hp_upper = 1000,
                                   .hp_lower = -1,
                                   .rate = 1,
                                   .special_attack_id = fighter.enemySpecial ? Special(*fighter.enemySpecial, 1) : 0});
        Masters::SetEnemyActionNumberMaster({.enemy_action_number_id = id,
                                             .enemy_number_pattern_id = id,
                                             .hp_upper = 1000,
                                             .hp_lower = -1,
                                             .action_number = fighter.actionsATurn,
                                             .rate = 1});
        Masters::SetEnemyMaster({.enemy_id = id,
                                 .name = "Enemy",
                                 .attribute = static_cast<int>(fighter.element),
                                 .hp = fighter.hp,
                                 .attack = fighter.attack,
                                 .defense = fighter.defense,
                                 .speed = fighter.speed,
                                 .enemy_number_pattern_id = id,
                                 .enemy_action_pattern_id = id});
        return {.slot_no = slotNo, .enemy_id = id, .hp = fighter.hp, .hp_max = fighter.hp};
    }

    std::vector<api::PartyGuardian> Guardians(const std::optional<TestGuardian>& guardian, std::int64_t userId) {
        if (!guardian) return {};
        // Each slot gets an ability row with its own id, even when its buff list is empty; the row
        // then names buff group 0.
        const auto ability = [&](GuardianData::AbilitySlot slot) {
            const int id = NewId();
            Masters::SetGuardianAbilityMaster(
                {.guardian_ability_id = id, .buff_group_id = Group(guardian->abilities[slot])});
            return id;
        };
        const int id = NewId();
        Masters::SetGuardianMaster({.guardian_id = id});
        UserContainer::SetGuardian({.user_guardian_id = id,
                                    .user_id = userId,
                                    .guardian_id = id,
                                    .shield = guardian->shield,
                                    .shield_ability_id = ability(GuardianData::ShieldSlot),
                                    .charge_ability_id = ability(GuardianData::ChargeSlot),
                                    .accel_ability_id = ability(GuardianData::AccelSlot),
                                    .defense_ability_id = ability(GuardianData::DefenseSlot)});
        return {{.slot_no = 1, .user_id = userId, .user_guardian_id = id, .guardian_id = id}};
    }

private:
    // Counts up before returning, so the first id is 1 and 0 stays free to mean none, as in Group.
    int NewId() { return ++lastId; }

    int Group(const std::vector<TestBuff>& buffs) {
        // The group takes its id before its buffs do: with lastId at 10, two buffs make group 11
        // with rows 12 and 13. Code 499 is written as kind 1 and code 500 as kind 2. An empty list
        // gives group 0 and writes nothing.
        const int group = buffs.empty() ? 0 : NewId();
        for (const auto [code, value] : buffs)
            Masters::SetBuffMaster({.buff_id = NewId(),
                                    .buff_group_id = group,
                                    .kind = code >= firstDebuffCode ? 2 : 1,
                                    .type = code,
                                    .value = value});
        return group;
    }

    template <class Record> Record Detail(const TestRow& row) {
        // The new id fills the first member without naming it, which lets one template serve both
        // detail types. The caller adds the link to the parent and stores the row.
        Record detail{NewId()};
        detail.target_side = row.side;
        detail.target_type = row.type;
        detail.target_attribute = row.targetAttribute;
        detail.accuracy = row.accuracy;
        detail.damage_type = row.damage;
        detail.cure_type = row.cureType;
        detail.cure_value = row.cureValue;
        detail.critical_rate = row.criticalRate;
        detail.critiral_value = row.criticalValue;
        detail.buff_group_id = Group(row.buffs);
        detail.delete_buff_number = row.deleteBuffs;
        detail.delete_debuff_number = row.deleteDebuffs;
        detail.hit_damage_json = row.weights;
        return detail;
    }

    int Special(const TestSpecial& special, int mode) {
        const int id = NewId();
        Masters::SetSpecialAttackMaster({.special_attack_id = id,
                                         .motion = special.motion,
                                         .mode = mode,
                                         .wait_add_time = special.wait,
                                         .add_gear_gauge = special.gauge});
        for (const TestRow& row : special.rows) {
            auto detail = Detail<api::CacheMasterSpecialAttackDetail>(row);
            detail.special_attack_id = id;
            detail.level = 1;
            detail.hate = row.hate;
            Masters::SetSpecialAttackDetailMaster(detail);
        }
        return id;
    }

    int lastId = 0;
};

Shared<api::BattleStage> StageOf(const BattlePlan& plan) {
    // The same Scribe serves one battle after another; a fresh one would start at 1 again and hand
    // out ids already in use.
    Scribe& scribe = Service<Scribe>();
    const auto enlist = [&](const std::vector<TestFighter>& fighters, std::int64_t userId) {
        std::vector<api::PartyCharacter> list;
        // Slots count from 1: the size is read before the push, so the third fighter sees 2 and
        // gets slot 3.
        for (const TestFighter& fighter : fighters)
            list.push_back(scribe.Character(fighter, userId, std::ssize(list) + 1));
        return list;
    };
    api::BattleStage stage{.stage_id = 7,
                           .invincible_time = plan.invincibleTime,
                           .player_party = {.party_no = 2,
                                            .main_character_list = enlist(plan.heroes, RulesBattle::player),
                                            .support_character_list = enlist(plan.supports, RulesBattle::player),
                                            .guardian_list = scribe.Guardians(plan.guardian, RulesBattle::player),
                                            .hp_total = plan.partyHp,
                                            .hp_max_total = plan.partyHp},
                           .guardian_gauge = {.max = 3000},
                           .gear_gauge = {.max = 10000}};
    if (plan.helper) {
        const auto lent = scribe.Character(*plan.helper, RulesBattle::friendOfPlayer, 1);
        stage.helper_list.push_back({.user_character_id = lent.user_character_id, .user_id = lent.user_id});
    }
    if (plan.isPvP) {
        // The party's hp comes from the first enemy alone: defenders with 500 and 300 give a total
        // of 500. With no enemies, at(0) throws.
        stage.pvp_enemy_party = MakeShared<api::PlayerEnemyParty>(
            api::PlayerEnemyParty{.user_id = RulesBattle::defender,
                                  .hp_total = plan.enemies.at(0).hp,
                                  .hp_max_total = plan.enemies.at(0).hp,
                                  .main_character_list = enlist(plan.enemies, RulesBattle::defender),
                                  .guardian_list = scribe.Guardians(plan.enemyGuardian, RulesBattle::defender)});
    } else {
        auto& list = stage.enemy_party.enemy_list;
        for (const TestFighter& enemy : plan.enemies) list.push_back(scribe.Enemy(enemy, std::ssize(list) + 1));
    }
    // Runs after everything is filled in, so it can change whatever the plan has set.
    if (plan.amend) plan.amend(stage);
    return MakeShared<api::BattleStage>(std::move(stage));
}

} // namespace

RulesBattle::RulesBattle(const BattlePlan& plan)
    : BattleContainer(StageOf(plan), plan.isPvP ? BattleKind::PvP : BattleKind::Quest), isQuiet(plan.isQuiet) {
    // Comes before the build, so that draws made there are fixed too. When this is off, the source
    // that Random has stays in place.
    if (plan.areDrawsFixed) FixDraws(0.5);
    playerUserId = player;
    // Connected before the build and the start, so that hits landing early are recorded as well.
    view.HitLanded.Connect(
        this, [this](const BattleHit& hit) { hits.push_back({hit.kind, hit.target.MemberId(), hit.value}); });

    // These point into `plan`, so they serve only while the constructor runs. Their order must be
    // the one in which the build adds units.
    std::vector<const TestFighter*> byMemberId;
    for (const TestFighter& fighter : plan.heroes) byMemberId.push_back(&fighter);
    for (const TestFighter& fighter : plan.supports) byMemberId.push_back(&fighter);
    if (plan.helper) byMemberId.push_back(&*plan.helper);
    for (const TestFighter& fighter : plan.enemies) byMemberId.push_back(&fighter);
    // The motions lookup relies on being asked before the new unit joins, when the number of units
    // equals its index: after two heroes and one support, the helper sees 3 and gets
    // byMemberId[3].
    isBuilt = BattleSetup::Build(
        *this, {.otherCharacter = [](auto, auto id) { return UserContainer::GetCharacter(id); },
                .defenderGuardian = [](auto, auto id) { return UserContainer::GetGuardian(id); },
                .motions = [&](const CharacterData&) { return byMemberId.at(units.All().size())->motions; }});
    if (isBuilt) run.Start();
}

void RulesBattle::Hush() {
    if (!isQuiet) return;
    // Done again before each update, because a frame may raise the values; at 0 nobody's turn
    // comes up by itself.
    for (const auto& unit : units.All()) actions.SetMemberActionOrderValue(unit->MemberId(), 0);
}

void RulesBattle::Step() {
    Hush();
    Update(frame);
}

void RulesBattle::Run(float seconds) {
    // Rounds to whole frames: 2 seconds at 1/30 make 60 steps, even if the float quotient falls
    // just short, and 0.01 seconds make none.
    for (long frames = std::lround(seconds / frame); frames > 0; --frames) Step();
}

void RulesBattle::Act(int memberId) {
    Hush();
    actions.ActNow(memberId);
}

void RulesBattle::Attack(int memberId) {
    Act(memberId);
    // These are 105 frames, each hushed in a quiet battle, so that no other turn cuts in while the
    // attack plays out.
    Run(3.5f);
}

void RulesBattle::Special(int memberId, GearMode mode) {
    // The mode is set before the turn begins, and the member is selected after it has been given
    // the turn.
    gear.ChangeMode(mode);
    Act(memberId);
    clockBreak.SelectMember(memberId);
    Run(2);
}

std::vector<int> RulesBattle::TakeValues() {
    std::vector<int> values;
    // The exchange empties `hits` and the loop keeps the old list alive. Kind and target are lost
    // here, so a test that needs them reads `hits` first.
    for (const Hit& hit : std::exchange(hits, {})) values.push_back(hit.value);
    return values;
}

void FixDraws(double share) {
    // The lambda keeps its own copy of `share`, because the source is used after this call has
    // returned.
    Random::SetSource([share] { return share; });
}

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of
// RulesBattle. A failed comparison then shows text such as "kind 1 on 3: 250".
void PrintTo(const RulesBattle::Hit& hit, std::ostream* out) {
    *out << "kind " << static_cast<int>(hit.kind) << " on " << hit.target << ": " << hit.value;
}

} // namespace orvane::test
