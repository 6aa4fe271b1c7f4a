/*
 * Picks a special attack, or a normal one, for a defender by weighted chance. The constructor
 * collects the usable special attacks, `Shares` finds the highest role among them and hands out
 * weights for it, and `Choose` draws against a scale of 100. Whatever the weights leave free on
 * that scale falls to the normal attack. Integer divisions round down, which adds to that
 * remainder.
 */
#include "game/battle/rules/actions/DefenderAI.h"

#include "engine/base/Random.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/actions/ActionRow.h"
#include "game/battle/rules/actions/AttackCalculator.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"

namespace orvane {
namespace {

using Detail = MasterRow<api::CacheMasterSpecialAttackDetail>;
using Share = DefenderAI::Share;

constexpr int noKind = 0;
// Compared with the `kind` column of the buff table; any other number there counts as a debuff.
constexpr int buffKind = 1;
constexpr int debuffKind = 2;

// A group's first buff speaks for it.
int KindOf(const Detail& detail) {
    if (detail->buff_group_id <= 0) return noKind;
    const auto buffs = MasterContainer::GetBuffMasters(detail->buff_group_id);
    return buffs.empty() ? noKind : buffs.front()->kind == buffKind ? buffKind : debuffKind;
}

// Those with such a row share `total` equally.
std::vector<Share> Preferred(const auto& candidates, int total, auto isWanted) {
    std::vector<Share> shares;
    for (const auto& attack : candidates)
        if (std::ranges::any_of(attack->Details(), isWanted)) shares.push_back({attack});
    // With three fitting attacks a total of 50 gives 16 each, and `Rest` then finds 52. When none
    // fits, the loop does not run and nothing is divided by zero.
    for (Share& share : shares) share.weight = total / static_cast<int>(shares.size());
    return shares;
}

int Rest(const std::vector<Share>& shares) {
    int rest = 100;
    for (const Share& share : shares) rest -= share.weight;
    return rest;
}

} // namespace

DefenderAI::DefenderAI(BattleContainer& battle, UnitBase& defender) : battle(battle), defender(defender) {
    using CommonConstant::BATTLE_MODE;
    // `Choose` reads the motion from `MasterData` without asking again, so an attack without it
    // must not become a candidate.
    for (const BATTLE_MODE mode : {BATTLE_MODE::ACCEL, BATTLE_MODE::CHARGE, BATTLE_MODE::BULLET_TIME})
        if (auto attack = defender.Character().GetSpecialAttack(mode); attack && attack->MasterData())
            candidates.push_back(std::move(attack));
}

DefenderAI::AiPattern DefenderAI::GetSpecialAttackPattern(const SpecialAttackData& attack) {
    AiPattern role = AiPattern::Attacker;
    for (const Detail& detail : attack.Details()) {
        // A cure without a buff group settles the role at once. A row with both is judged by its
        // buff, and `max` relies on the enum's order, in which `Buffer` outranks `Debuffer`.
        if (detail->buff_group_id <= 0 && detail->cure_type > 0) return AiPattern::Healer;
        if (const int kind = KindOf(detail); kind != noKind)
            role = std::max(role, kind == buffKind ? AiPattern::Buffer : AiPattern::Debuffer);
    }
    return role;
}

EnemyAction DefenderAI::Choose() const {
    const std::vector<Share> shares = Shares();
    // With weights of 50, 16 and 16, draws from 0 to 49 take the first, up to 65 the second and up
    // to 81 the third. A higher draw finds none, and the empty `EnemyAction` is a normal attack.
    const Share* drawn = PickByWeight(shares, Random::Range(0, 100), [](const Share& share) { return share.weight; });
    return drawn ? EnemyAction{drawn->attack->SpecialAttackId(), drawn->attack->MasterData()->motion} : EnemyAction();
}

std::vector<Share> DefenderAI::Shares() const {
    AiPattern role = AiPattern::Attacker;
    for (const auto& attack : candidates) role = std::max(role, GetSpecialAttackPattern(*attack));

    const bool isHurt = battle.pvpEnemyParty.TotalHp() < battle.pvpEnemyParty.MaxTotalHp();
    // A healer whose party has full HP falls through to the attacker's shares, even if another of
    // its attacks buffs.
    if (role == AiPattern::Healer && isHurt) return HealerShares();
    if (role == AiPattern::Buffer) return BufferShares(buffKind);
    if (role == AiPattern::Debuffer) return BufferShares(debuffKind);
    return AttackerShares();
}

std::vector<Share> DefenderAI::AttackerShares() const {
    std::vector<Share> shares;
    if (const auto strongest = Strongest()) shares.push_back({strongest, 50});
    // Three candidates with a strongest one get 50, 16 and 16. When none deals damage, each gets
    // 100 / 4 = 25, and the normal attack keeps a part of the same size.
    AddOthers(shares, shares.empty() ? 100 / (Count() + 1) : 50 / Count());
    return shares;
}

std::vector<Share> DefenderAI::HealerShares() const {
    std::vector<Share> shares = Preferred(candidates, 50, [](const Detail& detail) { return detail->cure_type > 0; });
    // The 1 is the normal attack's part. One healing attack among three has 50, so the other two
    // get 50 / 3 = 16 each.
    AddOthers(shares, Rest(shares) / (Count() - static_cast<int>(shares.size()) + 1));
    return shares;
}

// The strongest gets its share even when it has one already.
std::vector<Share> DefenderAI::BufferShares(int kind) const {
    std::vector<Share> shares = Preferred(candidates, 30, [&](const Detail& detail) { return KindOf(detail) == kind; });
    int divisor = Count() + 1;
    if (const auto strongest = Strongest()) {
        shares.push_back({strongest, 30});
        // One buffing attack and a different strongest one, out of three, leave 4 - 2 = 2 parts of
        // the remaining 40, so the third attack gets 20. If all three buff, the divisor is 0, but
        // then no attack is left to add either.
        divisor -= static_cast<int>(shares.size());
    }
    if (divisor > 0) AddOthers(shares, Rest(shares) / divisor);
    return shares;
}

// Absent when none deals damage.
Shared<const SpecialAttackData> DefenderAI::Strongest() const {
    const AttackCalculator calculator(battle, defender);
    Shared<const SpecialAttackData> strongest;
    std::int64_t most = 0;
    for (const auto& attack : candidates) {
        std::int64_t expected = 0;
        for (const Detail& detail : attack->Details())
            expected += calculator.SpecialAttackExpected(ActionRow::Of(*detail));
        // Only a greater sum replaces the leader, so the earlier of two equals stays, and a sum of
        // 0 cannot win.
        if (expected <= most) continue;
        most = expected;
        strongest = attack;
    }
    return strongest;
}

void DefenderAI::AddOthers(std::vector<Share>& shares, int weight) const {
    // Attacks are told apart by the object they point to, so one that already has a share gets no
    // second one here.
    for (const auto& attack : candidates)
        if (std::ranges::none_of(shares, [&](const Share& share) { return share.attack.Get() == attack.Get(); }))
            shares.push_back({attack, weight});
}

} // namespace orvane
