/*
 * Fills a battle from its stage, first with units, then with skills, HP and gauges, in an order
 * that matters because each step works on what the earlier ones added. The player's own characters
 * come from the user data, enemies from the master data, and characters of other users through the
 * functions in `Sources`. A fighter that cannot be found or has no room is logged and left out.
 * Only a side without main fighters makes `Build` fail.
 */
#include "game/battle/rules/BattleSetup.h"

#include "engine/base/Log.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {
namespace {

// The slot each helper gets, whatever its entry says.
constexpr int helperSlot = 1;
constexpr int defaultInvincibleTime = 7770; // Milliseconds.

// The steps of one set-up.
class Builder {
public:
    // Keeps references only, so it must not outlive the arguments of `Build`. The battle must
    // already have its stage.
    Builder(BattleContainer& battle, const BattleSetup::Sources& sources)
        : battle(battle), stage(*battle.stage), sources(sources) {}

    void AddParty() {
        for (const auto& entry : stage.player_party.main_character_list) {
            const auto character = Checked(UserContainer::GetCharacter(entry.user_character_id), entry);
            // Room is asked for after the character is found, so an unknown entry takes no place.
            if (!character || !HasRoom(battle.party)) continue;
            AddUnit(character, BattleSide::Player);
            battle.party.mainMembers.push_back(character);
        }
        // Supporters are not counted against the size of a side.
        for (const auto& entry : stage.player_party.support_character_list) {
            const auto character = Checked(UserContainer::GetCharacter(entry.user_character_id), entry);
            if (!character) continue;
            AddSupport(character, entry.slot_no, entry.cool_down_count);
            battle.party.supportMembers.push_back(character);
        }
        // Each helper joins as a supporter, but `battle.party.helper` keeps only the last one.
        for (const auto& entry : stage.helper_list) {
            const auto character = OtherCharacter(entry);
            if (!character) continue;
            AddSupport(character, helperSlot, entry.cool_down_count);
            battle.party.helper = character;
        }
        // With several entries the last guardian stays.
        for (const auto& entry : stage.player_party.guardian_list)
            battle.party.guardian = UserContainer::GetGuardian(entry.user_guardian_id);
    }

    void AddEnemies() {
        for (const auto& entry : stage.enemy_party.enemy_list) {
            const auto row = MasterContainer::GetEnemyMaster(entry.enemy_id);
            if (!row) Log::Error("The stage's enemy {} is not in the master data.", entry.enemy_id);
            if (!row || !HasRoom(battle.pvpEnemyParty)) continue;
            // Each entry gets its own `CharacterData`, so two enemies with the same id can have
            // different AI patterns.
            const auto character = MakeShared<CharacterData>(row);
            character->SetAiPatternId(entry.enemy_ai_pattern_id);
            // `FillHp` finds the enemy again by this slot number, and the result lists its HP
            // under it.
            AddEnemy(character, {entry.slot_no, static_cast<float>(entry.position_x),
                                 static_cast<float>(entry.position_y), entry.scale});
        }
    }

    void AddDefenders() {
        // Without defenders the side stays empty, which `Build` answers with false.
        if (!stage.pvp_enemy_party) return;
        const api::PlayerEnemyParty& defenders = *stage.pvp_enemy_party;
        for (const auto& entry : defenders.main_character_list)
            if (const auto character = OtherCharacter(entry); character && HasRoom(battle.pvpEnemyParty))
                AddEnemy(character, {.enemyNo = entry.slot_no});
        // Unlike the player's supporters these get no slot number and no cooldown here.
        for (const auto& entry : defenders.support_character_list) {
            const auto character = OtherCharacter(entry);
            if (!character) continue;
            AddUnit(character, BattleSide::EnemySupport);
            battle.pvpEnemyParty.supportMembers.push_back(character);
        }
        // Without this function the defenders have no guardian, and `GiveSkills` then skips its
        // gear ability.
        if (!sources.defenderGuardian) return;
        for (const auto& entry : defenders.guardian_list)
            battle.pvpEnemyParty.guardian = sources.defenderGuardian(entry.user_id, entry.user_guardian_id);
    }

    // All that lasts the whole battle must be given before the units' values are worked out.
    void GiveSkills() {
        BattleEnhancer enhancer(battle);
        enhancer.AddLeaderSkill(battle.party.GetLeaderSkill(), BattleSide::Player);
        enhancer.AddLeaderSkill(battle.party.GetHelperSkill(), BattleSide::Player);
        // Ordinary enemies have no leader skill, and the stage's buffs are given only against
        // defenders.
        if (battle.IsPvPParty()) {
            enhancer.AddLeaderSkill(battle.pvpEnemyParty.GetLeaderSkill(), BattleSide::Enemy);
            enhancer.SetStageBuff(stage.buff_list);
            if (battle.pvpEnemyParty.HasGuardian())
                enhancer.ApplyEnemyGearAbility(
                    battle.pvpEnemyParty.guardian->GetGearAbility(GuardianData::DefenseSlot));
        }
        enhancer.MemberSkillSetUp();
        // Comes last because it works out the values from all that was given above.
        battle.units.UnitStatusSetup();
    }

    void FillHp() {
        // Both numbers come from the stage rather than from the units, so a battle can begin with
        // a party already hurt.
        battle.party.InitHp(stage.player_party.hp_total, stage.player_party.hp_max_total);
        // Defenders draw on one pool, so nothing is set by slot and the rest is skipped.
        if (battle.IsPvPParty())
            return battle.pvpEnemyParty.InitHp(stage.pvp_enemy_party->hp_total, stage.pvp_enemy_party->hp_max_total);
        // An entry left out by `AddEnemies` is still in this list, so its slot may have no unit.
        for (const auto& entry : stage.enemy_party.enemy_list) battle.units.SetEnemyHp(entry.slot_no, entry.hp);
        battle.units.InitEnemyCheck();
    }

    void FillGauges() {
        // Only logs: the values are set all the same and the set-up goes on.
        if (stage.gear_gauge.max <= 0 || stage.guardian_gauge.max <= 0 || stage.player_party.hp_max_total <= 0)
            Log::Error("Stage {} has a gauge without a maximum.", stage.stage_id);
        battle.gear.SetGearGauge(stage.gear_gauge.num, stage.gear_gauge.max);
        battle.guardianGauge.SetGuardianExp(stage.guardian_gauge.num, stage.guardian_gauge.max);
        battle.limitTime.SetLimitTime(LimitTime::ToSeconds(stage.invincible_time));
    }

private:
    // Turns a character without master data into null as well, so callers need to test only for
    // null.
    static Shared<CharacterData> Checked(Shared<CharacterData> character, const auto& entry) {
        if (character && character->MasterData()) return character;
        Log::Error("The stage's character {} of user {} is unknown.", entry.user_character_id, entry.user_id);
        return nullptr;
    }

    Shared<CharacterData> OtherCharacter(const auto& entry) const {
        // Without a function for other users' characters each of them counts as unknown, and is
        // logged.
        return Checked(
            sources.otherCharacter ? sources.otherCharacter(entry.user_id, entry.user_character_id) : nullptr, entry);
    }

    bool HasRoom(const BattleParty& party) const {
        // Tested before the newcomer is added: a side already at `maxSideSize` takes no more. The
        // count is of `mainMembers`, so each fighter must be entered there before the next is
        // tested.
        if (std::ssize(party.mainMembers) < BattleSetup::maxSideSize) return true;
        Log::Error("Stage {} has more than {} fighters on one side.", stage.stage_id, BattleSetup::maxSideSize);
        return false;
    }

    MotionSet MotionsOf(const CharacterData& character) const {
        MotionSet motions = sources.motions ? sources.motions(character) : MotionSet();
        // An empty set is replaced by the standard one, whether the source is absent or had
        // nothing for this character.
        return motions.motions.empty() ? MotionSet::Standard() : motions;
    }

    UnitBase& AddUnit(const Shared<CharacterData>& character, BattleSide side) {
        return battle.units.AddUnit(character, side, MotionsOf(*character));
    }

    void AddSupport(const Shared<CharacterData>& character, int slotNo, int coolDownCount) {
        // The unit must be added before it is looked up. The pointer is used without a test,
        // relying on `AddUnit` to enter every `Support` unit in `battle.actions`.
        SupportActionMember& member = *battle.actions.FindSupport(AddUnit(character, BattleSide::Support).MemberId());
        member.slotNo = slotNo;
        member.SetCooldownCount(coolDownCount);
    }

    void AddEnemy(const Shared<CharacterData>& character, EnemyUnit::Placement placement) {
        // A caller can supply its own kind of enemy; otherwise a plain `EnemyUnit` is made.
        // Placement and membership are set here for both.
        EnemyUnit& enemy = sources.addEnemy ? sources.addEnemy(character, MotionsOf(*character))
                                            : battle.units.AddEnemy<EnemyUnit>(character, MotionsOf(*character));
        enemy.placement = placement;
        // Ordinary enemies are entered in `pvpEnemyParty` too, so `HasRoom` and the check in
        // `Build` serve both kinds of battle.
        battle.pvpEnemyParty.mainMembers.push_back(character);
    }

    BattleContainer& battle;
    const api::BattleStage& stage;
    const BattleSetup::Sources& sources;
};

} // namespace

bool BattleSetup::Build(BattleContainer& battle, const Sources& sources) {
    Builder builder(battle, sources);
    builder.AddParty();
    if (battle.IsPvPParty())
        builder.AddDefenders();
    else
        builder.AddEnemies();
    // Checked before any skill or HP is given. Units added so far remain in the battle when this
    // returns false.
    if (battle.party.mainMembers.empty() || battle.pvpEnemyParty.mainMembers.empty()) return false;

    builder.GiveSkills();
    builder.FillHp();
    builder.FillGauges();
    return true;
}

// Makes a stage with no fighters in it. The parties must be filled in before `Build` can succeed
// with it.
Shared<api::BattleStage> BattleSetup::CreateBattleStage() {
    return MakeShared<api::BattleStage>(api::BattleStage{
        .stage_type = CommonConstant::STAGE_TYPE::NORMAL,
        .stage_attribute = CommonConstant::ATTRIBUTE::WATER,
        .invincible_time = defaultInvincibleTime,
        .gear_gauge = {.max = CommonConstant::GEAR_GAUGE_MAX},
    });
}

} // namespace orvane
