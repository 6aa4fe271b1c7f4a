#pragma once

// A battle on the real field, with the real rules, tables and figures, but without the battle's scene, its opening and
// most of its HUD. It has started when the constructor returns.
//
//     FieldBattle fight({.heroes = {FieldBattle::tika}, .enemies = {FieldBattle::snail}});
//     fight.Act(0);

#include "game/battle/rules/BattleContainer.h"
#include "game/server/records/BattleRecords.h"
#include "tests/support/Journey.h"

namespace orvane {
class BattleField;
class UnitFigure;
} // namespace orvane

namespace orvane::test {

class FieldBattle {
public:
    enum HeroId { tika = 1012, garo = 1022, mina = 1032, jorn = 1042, lune = 1052, sai = 1062 };
    enum EnemyId { snail = 1, rooster, jellyfish, mantis, sunflower, owl, dragon };

    struct Plan {
        std::vector<int> heroes{tika, mina, garo};
        std::vector<int> supports;
        std::vector<int> enemies{snail, rooster, jellyfish};
        std::vector<int> defenders; // Heroes; with any, it is a PvP battle.
        int enemyHp = 900000;       // Neither side falls unless a test sees to it.
        bool isQuiet = true;        // Nobody takes a turn unless told to.
        // Runs before the battle is built.
        std::function<void(api::BattleStage&)> amend;
    };

    explicit FieldBattle(const Plan& plan);
    ~FieldBattle();

    BattleContainer& Battle() { return *battle; }
    BattleField& Field() const { return *field; }
    UnitBase& Unit(int memberId) const { return *battle->units.All().at(memberId); }
    UnitBase& Enemy(int index) const;
    UnitFigure& FigureOf(const UnitBase& unit) const;

    // Makes it that unit's turn, now.
    void Act(int memberId);
    void FillGuardianGauge();

    // The first active part of that name or path, and how many of that name there are.
    static Handle<Node> Find(std::string_view path);
    static int Count(std::string_view name);
    static bool IsSounding(std::string_view cue);

private:
    Journey journey;
    std::unique_ptr<BattleContainer> battle;
    Handle<BattleField> field;
};

} // namespace orvane::test
