/*
 * Keeps the roster of one battle. One list owns the units, and lists of plain pointers sort them
 * by side and role. Adding a unit builds it with the next id, files it in the lists for its kind,
 * joins it to the action loop and tells the view. Fallen enemies are taken out of the lists of the
 * living and out of the aim, but the owning list keeps them, so pointers held elsewhere stay
 * valid.
 */
#include "game/battle/rules/units/UnitManager.h"

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleRule.h"

#include <algorithm>

namespace orvane {
namespace {

// Sums parameter.hp, not the nowHp by which a fall is judged, and in 64 bits, so that large values
// cannot overflow on the way.
std::int64_t HpOf(const auto& units) {
    std::int64_t sum = 0;
    for (const UnitBase* unit : units) sum += unit->status.parameter.hp;
    return sum;
}

bool AreWaiting(const auto& units) {
    // True for an empty list too, so a side with nobody left counts as waiting.
    return std::ranges::all_of(units, [](const UnitBase* unit) { return unit->motion.IsWait(); });
}

void SetActionOf(const auto& units, std::string_view motionName) {
    for (UnitBase* unit : units) {
        unit->CancelAction();
        unit->motion.SetAction(motionName, motionName == "wait");
    }
}

} // namespace

UnitBase& UnitManager::AddUnit(Shared<CharacterData> character, BattleSide side, MotionSet motions) {
    if (side == BattleSide::Enemy || side == BattleSide::EnemySupport)
        return Add<EnemyUnit>(std::move(character), side, std::move(motions), &UnitManager::EnlistEnemy);
    return Add<PlayerUnit>(std::move(character), side, std::move(motions), &UnitManager::EnlistPlayer);
}

CharacterStatus UnitManager::NextStatus(Shared<CharacterData> character, BattleSide side) const {
    // The id is the count of units before this one is stored, and so its index in units: with
    // three present, the next gets 3. This holds only as long as nothing is ever erased from
    // units.
    return {static_cast<int>(units.size()), std::move(character), side};
}

void UnitManager::EnlistPlayer(PlayerUnit& unit) {
    playerUnits.push_back(&unit);
    (unit.IsSupport() ? supportUnits : mainUnits).push_back(&unit);
    Introduce(unit);
}

void UnitManager::EnlistEnemy(EnemyUnit& unit) {
    // An enemy's support member is held by units alone, so both enemy lists contain fighters only.
    if (!unit.IsSupport()) {
        enemies.push_back(&unit);
        livingEnemies.push_back(&unit);
    }
    Introduce(unit);
}

void UnitManager::Introduce(UnitBase& unit) {
    if (!unit.IsSupport()) fighters.push_back(&unit);
    battle.actions.AddMember(unit);
    battle.view.UnitAdded.Fire(unit);
}

UnitBase& UnitManager::EnlistOtherSupport(std::unique_ptr<UnitBase> added) {
    // A partner's unit that is still acting is told to go later; an idle one leaves the view at
    // once. Either way it stays owned by otherSupports, so references to it hold.
    if (SupportActionMember* last = battle.actions.OtherSupport()) {
        if (last->IsActing())
            last->ReservationDestroy();
        else
            battle.view.UnitDiscarded.Fire(last->Unit());
    }
    UnitBase& unit = *otherSupports.emplace_back(std::move(added));
    battle.actions.AddOtherSupport(unit);
    battle.view.UnitAdded.Fire(unit);
    return unit;
}

void UnitManager::UnitStatusSetup() {
    // Everybody is set up before the second loop, which hands the support members to each fighter
    // and needs their own values to be ready.
    for (const auto& unit : units) unit->status.SetUp(unit->enhances);
    for (PlayerUnit* unit : mainUnits) unit->AddSupportStatus(supportUnits);
}

void UnitManager::SetEnemyHp(int slotNo, int hp) {
    for (EnemyUnit* enemy : livingEnemies)
        if (enemy->EnemyNo() == slotNo) enemy->status.nowHp = std::max(hp, 0);
}

void UnitManager::InitEnemyCheck() {
    // Uses the same test as TakeOutFallen, so whoever is marked dead here is also taken out below.
    // The fallen only leave the view; they do not go through Delete as in UnitUpdate.
    for (EnemyUnit* enemy : livingEnemies) enemy->SetDie(enemy->status.nowHp <= 0);
    for (UnitBase* unit : TakeOutFallen()) battle.view.UnitDiscarded.Fire(*unit);
}

UnitBase* UnitManager::GetUnit(int memberId) const {
    const auto found = std::ranges::find(fighters, memberId, &UnitBase::MemberId);
    return found == fighters.end() ? nullptr : *found;
}

std::vector<UnitBase*> UnitManager::GetFighters(BattleSide side) const {
    // Copies the pointers, so a caller may go on using the result while enemies are being removed.
    if (side == BattleSide::Enemy) return {livingEnemies.begin(), livingEnemies.end()};
    return {mainUnits.begin(), mainUnits.end()};
}

int UnitManager::GetTotalHp() const {
    // Support members count for a tenth of their HP, rounded up: a sum of 95 gives (95 + 9) / 10 =
    // 10, and 0 stays 0.
    return BattleRule::ToInt(static_cast<double>(HpOf(mainUnits) + (HpOf(supportUnits) + 9) / 10));
}

int UnitManager::GetEnemyTotalHp() const {
    return BattleRule::ToInt(static_cast<double>(HpOf(livingEnemies)));
}

UnitBase* UnitManager::GetRandomUnit(BattleSide side) const {
    // A side other than these two draws from the fighters of both. The list is a copy, so the
    // filter below leaves the roster alone.
    std::vector<UnitBase*> candidates =
        side == BattleSide::Enemy || side == BattleSide::Player ? GetFighters(side) : fighters;
    std::erase_if(candidates, [](const UnitBase* unit) { return !unit->PredictionExist(); });
    return candidates.empty() ? nullptr : candidates[Random::Range(0, static_cast<int>(candidates.size()))];
}

UnitBase* UnitManager::GetHateRandomUnit() const {
    double sum = 0;
    for (const UnitBase* unit : mainUnits) sum += unit->status.hate;
    // Picks in proportion to hate by taking each fighter's share off the draw until nothing is
    // left. With hates of 30, 50 and 20, a draw of 45 leaves 15 after the first and -35 after the
    // second, who is chosen.
    std::int64_t drawn = Random::Range(1, BattleRule::ToInt(sum));
    for (UnitBase* unit : mainUnits)
        if ((drawn -= unit->status.hate) <= 0) return unit;
    return mainUnits.empty() ? nullptr : mainUnits.front();
}

void UnitManager::TargetSet(int memberId) {
    if (!battle.run.IsRun() || !battle.run.IsInput()) return;
    UnitBase* const tapped = GetUnit(memberId);
    // An unknown id, a party member or the enemy already aimed at clears the aim.
    selectTarget = tapped != selectTarget && tapped && tapped->IsEnemy() ? tapped : nullptr;
    // An enemy beaten in this frame stays among the fighters until the next UnitUpdate. It can
    // still be aimed at, but gets no marker.
    hasTargetMarker = selectTarget && selectTarget->status.nowHp > 0;
}

bool UnitManager::IsPlayerStay() const {
    return AreWaiting(mainUnits);
}

bool UnitManager::IsEnemyStay() const {
    return AreWaiting(livingEnemies);
}

void UnitManager::SetPlayerActionAll(std::string_view motionName) {
    SetActionOf(mainUnits, motionName);
}

void UnitManager::SetEnemyActionAll(std::string_view motionName) {
    SetActionOf(livingEnemies, motionName);
}

void UnitManager::SetPlayerActionAllStandbyToWait() {
    for (UnitBase* unit : mainUnits)
        if (unit->motion.Name() == "standby") unit->motion.SetAction("wait", true);
}

void UnitManager::AllReleaseLoop() {
    // Beaten defenders have their action cancelled below like the rest, but are not sent back to
    // "wait".
    const bool areDefendersBeaten = battle.IsPvPParty() && !battle.pvpEnemyParty.IsAlive();
    for (UnitBase* unit : fighters) {
        unit->CancelAction();
        if (!unit->IsEnemy() || !areDefendersBeaten) unit->motion.SetAction("wait", true);
    }
}

void UnitManager::SetPaused(BattleSide side, bool isPaused) {
    for (const auto& unit : units)
        if (side == BattleSide::ALL || side == unit->OwnSide()) unit->motion.SetPaused(isPaused);
}

void UnitManager::AdvanceMotions(float delta) {
    for (const auto& unit : units) {
        // GetUnit finds only fighters who still stand, so support members and the fallen play at
        // normal speed whatever the gear.
        const bool followsGear = battle.run.IsRun() && GetUnit(unit->MemberId());
        unit->motion.SetSpeed(followsGear ? battle.gear.GetMotionAcceleration(unit->OwnSide()) : 1);
        unit->motion.Advance(delta);
    }
    // By index: the end of one partner's action may bring the next.
    for (std::size_t index = 0; index < otherSupports.size(); ++index) otherSupports[index]->motion.Advance(delta);
}

void UnitManager::UnitUpdate(float delta) {
    for (UnitBase* unit : fighters) unit->Update(delta);
    // The removal waits for the loop above to end, because it erases from fighters and would
    // invalidate the iteration.
    for (UnitBase* unit : TakeOutFallen()) unit->Delete();
}

// The party's members have no HP of their own to lose.
std::vector<UnitBase*> UnitManager::TakeOutFallen() {
    // Collects first and erases afterwards, as erasing from livingEnemies while walking it would
    // break the loop. The caller decides what becomes of those returned. Clearing selectTarget is
    // enough to hide the marker, since MarkedTarget then gives null either way.
    std::vector<UnitBase*> fallen;
    for (EnemyUnit* enemy : livingEnemies)
        if (enemy->status.nowHp <= 0) fallen.push_back(enemy);
    for (UnitBase* unit : fallen) {
        std::erase(livingEnemies, unit);
        std::erase(fighters, unit);
        if (unit == selectTarget) selectTarget = nullptr;
    }
    return fallen;
}

} // namespace orvane
