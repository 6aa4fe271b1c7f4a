#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "tests/journeys/playthrough/Diary.h"
#include "tests/journeys/playthrough/Ledger.h"
#include "tests/journeys/playthrough/Mishaps.h"
#include "tests/support/Journey.h"

#include <optional>
#include <random>

namespace orvane::test {

// A newcomer who plays the whole game as a sensible person would, only touches the screen, and owns only what the game
// gives.
class Traveller {
public:
    enum class Luck { Good, Bad };
    enum class Hands {
        Busy, // They fight by hand once the automatic play has lost.
        Idle, // They leave every fight to it.
    };

    explicit Traveller(unsigned seed, Luck luck = Luck::Good, Hands hands = Hands::Busy);

    void MeetsTheTutorial();
    void SpendsADay();
    // The next one, after the last boss: growth, with all that stamina and coins buy.
    void SpendsADayAtLeisure();
    bool HasBeatenTheDragon() const;
    bool HasEndedTheFirstChapter() const { return QuestsWon() >= 4; }
    Journey& TheJourney() { return journey; }
    const Ledger& Book() const { return ledger; }
    // From now on nothing goes wrong any more.
    void HasNoMoreMishaps() { mishaps.reset(); }

private:
    // By one quest. More would be a wall.
    int MostDefeats() const { return hands == Hands::Idle && !HasEndedTheFirstChapter() ? 1 : 5; }
    int QuestsWon() const;
    // False when it was interrupted. The player is then at home.
    bool Undertakes(const std::function<void()>& chore);
    // At home: whether the client knows what the server has booked, and whether that was booked rightly.
    void ChecksTheBooks();
    void LaunchesTheGame();
    void TakesGifts();
    void GoesShopping();
    // Buys the quest's half hour, and plays it until that or the stamina is over, or so often.
    void BuysQuest(std::string_view quest, int mostTrips);
    void MeetsOthers();
    void Trains();
    void PlaysQuests();
    void GathersPhials();
    void OpensQuests(std::string_view tab);
    void SleepsUntilMorning();
    void Writes(std::string line);
    void WritesWealth();
    static std::string DescribeParty();
    int Roll(int sides) { return static_cast<int>(dice() % sides); }

    Journey journey;
    Diary diary;
    std::mt19937 dice;
    Luck luck;
    Hands hands;
    std::optional<Mishaps> mishaps;
    Ledger ledger;
    int day = 1;
    int defeats = 0;                  // In the quest that is up.
    std::optional<BattleElement> foe; // Whom they arm against, once it has beaten them twice.
};

} // namespace orvane::test
