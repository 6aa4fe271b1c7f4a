#include "tests/journeys/playthrough/Traveller.h"

#include "tests/journeys/playthrough/Gifts.h"
#include "tests/journeys/playthrough/QuestTrip.h"
#include "tests/journeys/playthrough/Training.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/journeys/quest/QuestRoad.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

namespace orvane::test {

Traveller::Traveller(unsigned seed) : diary(seed), dice(seed) {
    journey.Server().TeachNewcomers();
}

void Traveller::MeetsTheTutorial() {
    PlayThroughFirstLoad();
    FollowTutorial(TutorialIsOver());
    Writes("the tutorial is over");
}

void Traveller::SpendsADay() {
    TakePresents();
    TakeMissionRewards();
    if (defeats > 0) Trains();
    PlaysQuests();
    if (!HasBeatenTheDragon()) SleepsUntilMorning();
}

void Traveller::Trains() {
    TrainTheParty();
    Writes("trained");
}

void Traveller::PlaysQuests() {
    while (!HasBeatenTheDragon()) {
        GoTo("QuestScene", "QuestButton");
        const std::string quest = QuestNames().at(0);
        QuestTrip trip(defeats == 0 ? QuestTrip::Style::Watching : QuestTrip::Style::ByHand);
        const QuestTrip::End end = trip.Play();
        GoHome();
        if (end == QuestTrip::End::TooTired) return Writes("too tired for " + quest);

        const bool isWon = end == QuestTrip::End::Won;
        Writes(fmt::format("{} {} after {} defeats, {} potions", quest, isWon ? "won" : "lost", defeats,
                           trip.PotionsDrunk()));
        isWon ? (defeats = 0, ++questsWon) : ++defeats;
        if (!isWon) Trains();
    }
}

void Traveller::SleepsUntilMorning() {
    journey.Server().AdvanceTime(16 * 60 * 60);
    journey.Restart();
    WalkHome();
}

void Traveller::Writes(std::string line) {
    diary.Note(journey.Server().Time(), std::move(line));
}

} // namespace orvane::test
