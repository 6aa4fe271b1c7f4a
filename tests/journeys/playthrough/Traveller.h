#pragma once

#include "tests/journeys/playthrough/Diary.h"
#include "tests/support/Journey.h"

#include <random>

namespace orvane::test {

// A newcomer who plays the whole game as a sensible person would, only touches the screen, and owns only what the game
// gives.
class Traveller {
public:
    explicit Traveller(unsigned seed);

    void MeetsTheTutorial();
    void SpendsADay();
    bool HasBeatenTheDragon() const { return questsWon == 8; }

private:
    void Trains();
    void PlaysQuests();
    void SleepsUntilMorning();
    void Writes(std::string line);

    Journey journey;
    Diary diary;
    std::mt19937 dice;
    int questsWon = 0;
    int defeats = 0; // In the quest that is up.
};

} // namespace orvane::test
