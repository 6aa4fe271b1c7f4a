#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "tests/support/Journey.h"

#include <optional>

namespace orvane::test {

// One quest by touches: from the quest list, over the map and through its battles, to the result and back to the list.
class QuestTrip {
public:
    enum class Style {
        Watching, // The game's own automatic play.
        ByHand,   // Charges and taps, shields against the signs, and uses all that is ready.
    };
    enum class Potions { Drink, Keep };
    enum class End { TooTired, Lost, Won };

    explicit QuestTrip(Style style) : style(style) {}

    // On the quest list, the quest with these words.
    End Play(std::string_view quest, Potions forIt);

    // Does the next thing on the screens between the choice of the helper and the list. False when there is none.
    bool GoOn();
    // The same for as long as there is something.
    bool PlayOn();

    int PotionsDrunk() const { return potions; }
    // The element of the enemies' leader in a battle that was lost.
    std::optional<BattleElement> Conqueror() const { return conqueror; }
    // For the diary: how the last battle went.
    std::string LastFight() const;

private:
    bool SetOut(std::string_view quest, bool mayDrink);
    bool Fight();
    void FollowTheFight();
    static bool GiveUp(std::string_view assent);
    bool ReadResult();

    Style style;
    bool hasWon = false;
    int potions = 0;
    std::optional<BattleElement> conqueror;
    bool isFighting = false;
    double fightBegan = 0;
    double fightSeconds = 0;
    int enemyHp = 0;
    int enemyHpLeft = 0;
    float invincibleSeconds = 0; // What was left of them.
};

} // namespace orvane::test
