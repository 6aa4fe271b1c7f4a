#pragma once

// A battle of made-up fighters, without a screen or a server. It writes the master rows that its plan needs.
//
//     RulesBattle battle({.heroes = {{.attack = 300}}, .enemies = {{.hp = 500}}});
//     battle.Act(0);
//     battle.Run(2);

#include "game/battle/rules/BattleContainer.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/MasterTables.h"

#include <map>

namespace orvane::test {

struct TestBuff {
    int code = 0; // From 500 on it is a debuff.
    int value = 0;
};

// One row of a special attack or a support action. By itself it is a plain hit on one opponent.
struct TestRow {
    int side = 2;
    int type = 0;
    int targetAttribute = 0;
    bool damage = true;
    int accuracy = 1;
    int criticalRate = 100;
    int criticalValue = 100;
    int cureType = 0;
    int cureValue = 0;
    std::vector<TestBuff> buffs;
    int deleteBuffs = 0;
    int deleteDebuffs = 0;
    int hate = 0;
    std::string weights;
};

struct TestSpecial {
    std::vector<TestRow> rows;
    std::string motion;
    int wait = 0;
    float gauge = 0;
};

struct TestFighter {
    BattleElement element = BattleElement::None;
    int hp = 100'000;
    int attack = 100;
    int defense = 100;
    int speed = 100;
    int rarity = 4;
    int weaponAttack = 0;
    std::vector<TestBuff> skill;
    std::vector<TestBuff> leaderSkill;
    int leaderTarget = 2;
    int leaderAttribute = 0;
    std::map<GearMode, TestSpecial> specials;
    std::vector<TestRow> support;
    int cooldown = 3;
    std::optional<TestSpecial> enemySpecial; // An enemy who has one uses nothing else.
    int actionsATurn = 1;
    MotionSet motions = MotionSet::Standard();
};

struct TestGuardian {
    int shield = 0;
    std::array<std::vector<TestBuff>, 4> abilities; // By slot.
};

struct BattlePlan {
    std::vector<TestFighter> heroes{{}};
    std::vector<TestFighter> supports;
    std::optional<TestFighter> helper;
    std::optional<TestGuardian> guardian;
    std::vector<TestFighter> enemies{{}};
    bool isPvP = false; // The enemies are defenders.
    std::optional<TestGuardian> enemyGuardian;
    int partyHp = 100'000;
    int invincibleTime = 0;
    bool isQuiet = true;       // Nobody takes a turn unless told to.
    bool areDrawsFixed = true; // At the middle of their range: no miss, no critical hit, no spread.
    std::function<void(api::BattleStage&)> amend;
};

// It has started when the constructor returns, if it could be built.
class RulesBattle : public Owner, public BattleContainer {
public:
    static constexpr std::int64_t player = 1, friendOfPlayer = 2, defender = 3;
    static constexpr float frame = 1 / 30.f;

    struct Hit {
        BattleHit::Kind kind;
        int target;
        int value;
        bool operator==(const Hit&) const = default;
    };

    explicit RulesBattle(const BattlePlan& plan);

    UnitBase& Unit(int memberId) const { return *units.All().at(memberId); }
    EnemyUnit& Enemy(int index = 0) const { return *units.GetEnemyParty().at(index); }

    void Step();
    void Run(float seconds);
    // Makes it that unit's turn, now.
    void Act(int memberId);
    // Lets a member or an enemy make a normal attack, a member the special one of that mode, to its end.
    void Attack(int memberId);
    void Special(int memberId, GearMode mode = GearMode::Accel);
    // The values of the hits since the last call.
    std::vector<int> TakeValues();

    bool isBuilt = false;
    bool isQuiet;
    std::vector<Hit> hits;

private:
    void Hush();
};

// Every draw gives that share of its range.
void FixDraws(double share);

void PrintTo(const RulesBattle::Hit& hit, std::ostream* out);

} // namespace orvane::test
