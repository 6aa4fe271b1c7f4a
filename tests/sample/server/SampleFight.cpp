/*
 * Plays a whole battle in fixed steps and tells how many seconds it took. FightItOut adds the
 * figures' motions to the sources, builds the battle and updates it until there is a result;
 * skilled hands act through PlayWell before each update.
 */
#include "tests/sample/server/SampleFight.h"

#include "engine/data/AssetLibrary.h"
#include "engine/draw/SkeletonData.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"

#include <filesystem>

namespace orvane::test {
namespace {

// "tika_2.ab" shows Tika in another rarity, with the same figure.
MotionSet MotionsOfFigure(const CharacterData& character) {
    // A path ending in "tika_2.ab" gives "tika". A name without an underscore stays whole, because
    // find then gives npos.
    const std::string archive = std::filesystem::path(character.ResourcePath()).stem().string();
    return MotionSet::Of(*AssetLibrary::Find<SkeletonData>(archive.substr(0, archive.find('_'))));
}

void PlayWell(BattleContainer& battle) {
    // While the limit time is invincible the signs are ignored, and charging goes on.
    const bool isThreatened =
        !battle.limitTime.IsInvincible() && std::ranges::any_of(battle.units.GetEnemyUnit(), &EnemyUnit::IsSignVisible);
    battle.gear.RequestMode(isThreatened ? GearMode::Shield : GearMode::Charge);
    battle.gear.IgnitionBulletMode();
    battle.run.ClockBreak();
    for (const UnitBase* unit : battle.units.GetPlayerParty()) {
        battle.actions.OnOperationSupport(unit->MemberId());
        if (battle.actions.IsWaitingForInput(unit->MemberId())) battle.actions.InputAttack(unit->MemberId());
    }
}

} // namespace

float FightItOut(BattleContainer& battle, Hands hands, BattleSetup::Sources sources) {
    constexpr float frame = 1 / 30.f;
    sources.motions = MotionsOfFigure;
    if (!BattleSetup::Build(battle, sources)) throw std::runtime_error("A side has nobody");
    battle.run.SetAuto(hands == Hands::Auto);
    float seconds = 0;
    // Only a result ends the loop. Thirty updates make about one second.
    for (battle.run.Start(); !battle.run.Result(); seconds += frame) {
        if (hands == Hands::Skilled) PlayWell(battle);
        battle.Update(frame);
    }
    return seconds;
}

} // namespace orvane::test
