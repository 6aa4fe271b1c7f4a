/*
 * Plays the game day by day as a player would and writes a diary of it. A day is a row of chores,
 * each run through Undertakes, which catches the interruptions thrown by the mishaps, brings the
 * player home, and checks the client against the server after a chore that ran through. Quests
 * drive the rest: defeats change the style of play and the foe to train against. The dice given by
 * the seed also seed the game's Random and the mishaps, so the order in which they are rolled is
 * part of a run.
 */
#include "tests/journeys/playthrough/Traveller.h"

#include "engine/base/Random.h"
#include "engine/input/InputFeed.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/party/PartyData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "sample/server/gacha/GachaOffer.h"
#include "tests/journeys/playthrough/Company.h"
#include "tests/journeys/playthrough/Gifts.h"
#include "tests/journeys/playthrough/QuestTrip.h"
#include "tests/journeys/playthrough/Reading.h"
#include "tests/journeys/playthrough/Reckoning.h"
#include "tests/journeys/playthrough/Summoning.h"
#include "tests/journeys/playthrough/Training.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Pupil.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

namespace orvane::test {

// The diary is named by seed, luck and hands, such as seed_3_bad_luck, so different kinds of run
// keep apart. The game's Random gets its seed from the same dice.
Traveller::Traveller(unsigned seed, Luck luck, Hands hands)
    : diary(
          fmt::format("seed_{}{}{}", seed, luck == Luck::Bad ? "_bad_luck" : "", hands == Hands::Idle ? "_idle" : "")),
      dice(seed),
      luck(luck),
      hands(hands) {
    Random::Seed(dice());
    journey.Server().TeachNewcomers();
}

void Traveller::MeetsTheTutorial() {
    PlayThroughFirstLoad();
    const int seed = std::max(1, Roll(1000)); // With 0 the server would draw anew each time.
    journey.ChangeOnServer([seed](sample::Player& player, auto) { player.Area<sample::GachaLog>().seed = seed; });
    FollowTutorial(TutorialIsOver());
    Writes("the tutorial is over");
    // Mishaps begin only now, because the tutorial is played outside Undertakes, where nothing
    // would catch an interruption.
    if (luck == Luck::Bad) mishaps.emplace(journey.Server(), dice());
}

void Traveller::TakesGifts() {
    // Every chore has an Undertakes of its own, so an interruption costs that chore and not the
    // rest of the day.
    Undertakes(TakePresents);
    Undertakes(TakeMissionRewards);
    if (day == 2) Undertakes([this] { GoesShopping(); });
    Undertakes([this] {
        if (const int came = SummonWhatOneCanPay()) Writes(fmt::format("{} were summoned", came));
    });
}

void Traveller::SpendsADay() {
    TakesGifts();
    // The first day's quests are played with the party as the tutorial and the gifts left it.
    if (day > 1) Trains();
    PlaysQuests();
    Undertakes([this] {
        if (const int passages = ReadTheNews()) Writes(fmt::format("{} passages read", passages));
    });
    journey.Server().AdvanceTime(4 * 60 * 60); // For dinner, and for the stamina.
    MeetsOthers();
    // After the last boss the player stays awake, so that PlayThrough compares the screens of the
    // client that won.
    if (!HasBeatenTheDragon()) SleepsUntilMorning();
}

void Traveller::SpendsADayAtLeisure() {
    constexpr int priceOfMainsprings = 12'000;
    // Comes first here, since the day of the last boss ended without a sleep.
    SleepsUntilMorning();
    TakesGifts();
    Trains();
    if (journey.OnServer().coin >= priceOfMainsprings) Undertakes([this] { BuysQuest("金ぜんまいの鉱脈", 10); });
    GathersPhials();
    journey.Server().AdvanceTime(4 * 60 * 60);
    GathersPhials();
    MeetsOthers();
    WritesWealth();
}

bool Traveller::HasBeatenTheDragon() const {
    // Four quests in each of the first two chapters.
    return QuestsWon() == 8;
}

int Traveller::QuestsWon() const {
    const sample::Player player = journey.OnServer();
    return static_cast<int>(std::ranges::count_if(player.quests, [](const sample::OpenQuest& quest) {
        // The id is the chapter times 100 plus the place in it: 101 to 104 and 201 to 204 count if
        // cleared, 105 and 301 do not.
        return quest.clear_flag && quest.quest_id / 100 <= 2 && quest.quest_id > 100 && quest.quest_id % 100 <= 4;
    }));
}

// Whatever interrupts the player, they find home and look again what there is to do.
bool Traveller::Undertakes(const std::function<void()>& chore) {
    // Runs one part and tells whether it came to its end. Other exceptions pass through and end
    // the test.
    const auto isDone = [this](const std::function<void()>& part) {
        try {
            part();
            return true;
        } catch (const Mishaps::Interrupted& interrupted) {
            InputFeed::MouseUp(canvasSize); // A finger that was down lets go, far from any button.
            if (interrupted.isClientGone) LaunchesTheGame();
            return false;
        }
    };
    if (isDone(chore)) {
        // Checked only when nothing broke off. After an interruption the server may have booked
        // something whose answer the client never got.
        ChecksTheBooks();
        return true;
    }
    // The way home can be interrupted too, and then is tried again. The chore itself is not
    // repeated; the caller learns by false that it broke off.
    while (!isDone([] { FindTheWayHome(); })) {
    }
    return false;
}

void Traveller::ChecksTheBooks() {
    // A copy, so the two lines below change what is compared and not the server's player. Taking
    // over the client's own stamina makes that one value agree.
    sample::Player player = journey.OnServer();
    player.stamina = GlobalMemoryData::Player().header.stamina.stamina; // It comes back by itself.
    player.items.clear();                                               // Whoever shows them asks for them anew.
    ExpectClientToKnowAllOf(player);
    EXPECT_THAT(ledger.TakeFaults(), testing::IsEmpty());
}

void Traveller::LaunchesTheGame() {
    journey.Restart();
    Random::Seed(dice());
    // The watch on the calls ended with the old client and has to be set on the new one.
    if (mishaps) mishaps->WatchTheClient();
}

// Room for weapons, and a quest that pays more than it costs.
void Traveller::GoesShopping() {
    BuyRoomForWeapons();
    BuysQuest("時計塔の貯金箱", 1);
}

void Traveller::BuysQuest(std::string_view quest, int mostTrips) {
    OpensQuests("TimeLimit");
    TapLabel(quest);
    TapLabel("購入する");
    RunUntil(Reads("あと30分"));
    int trips = 0;
    // Goes on while the trips are won, the limit is not reached and the list still shows time left
    // for the quest.
    for (auto end = QuestTrip::End::Won; end == QuestTrip::End::Won && trips < mostTrips && Reads("あと"); ++trips)
        end = QuestTrip(QuestTrip::Style::Watching).Play(quest, QuestTrip::Potions::Keep);
    GoHome();
    Writes(fmt::format("bought {} and set out {} times", quest, trips));
}

void Traveller::MeetsOthers() {
    // The own map is built on the first day and stays out of the later ones.
    if (day == 1) Undertakes(BuildTheOwnMap);
    Undertakes([this] { Writes(AttackSomebodysMap()); });
    Undertakes([this] { Writes(FightWithOthers(journey)); });
}

void Traveller::Trains() {
    Undertakes([this] { TrainTheParty(foe); });
    Writes("trained; " + DescribeParty());
}

// The story, until it asks for more than two tries. What stamina is left then goes into phials.
void Traveller::PlaysQuests() {
    // defeatsToday ends the day's story after two defeats. The member defeats goes on counting
    // over the days until the quest is won.
    for (int defeatsToday = 0; !HasBeatenTheDragon();) {
        if (defeatsToday >= 2) return GathersPhials();
        const int wonBefore = QuestsWon();
        std::string quest;
        // The first try at a quest is left to the automatic play. After a defeat the player fights
        // by hand, unless the hands are idle.
        QuestTrip trip(defeats == 0 || hands == Hands::Idle ? QuestTrip::Style::Watching : QuestTrip::Style::ByHand);
        QuestTrip::End end = QuestTrip::End::Lost;
        const bool isOver = Undertakes([&] {
            OpensQuests("Main");
            quest = QuestNames().at(0);
            end = trip.Play(quest, QuestTrip::Potions::Drink);
            GoHome();
        });
        if (end == QuestTrip::End::TooTired) return Writes("too tired for " + quest);

        // Judged by the server's quests and not by end, so a win still counts if the player was
        // interrupted before the trip could report it.
        if (QuestsWon() > wonBefore) {
            Writes(fmt::format("{} won after {} defeats, {} potions; {}; {}", quest, defeats, trip.PotionsDrunk(),
                               trip.LastFight(), DescribeParty()));
            defeats = defeatsToday = 0;
            foe.reset();
        } else if (isOver) {
            Writes(fmt::format("{} lost; {}; {}", quest, trip.LastFight(), DescribeParty()));
            ++defeatsToday;
            // A quest that cannot be beaten would keep the days going round forever, so the run
            // fails here with the party it failed with.
            if (++defeats > MostDefeats()) throw std::runtime_error(quest + " is a wall: " + DescribeParty());
            // From the second defeat on, the party is chosen against the element that won. The
            // training just below already uses it.
            if (defeats >= 2) foe = trip.Conqueror();
            Trains();
        }
    }
}

void Traveller::GathersPhials() {
    int trips = 0;
    // An interrupted trip leaves end as it was, so the next one still sets out, but it counts
    // towards the five.
    for (QuestTrip::End end = QuestTrip::End::Won; end == QuestTrip::End::Won && trips < 5; ++trips)
        Undertakes([&] {
            OpensQuests("Event");
            end = QuestTrip(QuestTrip::Style::Watching).Play("しずく集め", QuestTrip::Potions::Keep);
            GoHome();
        });
    Writes(fmt::format("set out {} times for phials", trips));
}

void Traveller::OpensQuests(std::string_view tab) {
    GoTo("QuestScene", "QuestButton");
    // The off button shows only while another tab is open; otherwise there is nothing to tap.
    if (Shown(fmt::format("QuestTab/{}/OffButton", tab))) OpenQuestTab(tab);
}

void Traveller::SleepsUntilMorning() {
    ++day;
    journey.Server().AdvanceTime((12 + Roll(6)) * 60 * 60);
    LaunchesTheGame();
    // Repeated until a way home is undisturbed, so the day begins at home with the books checked.
    while (!Undertakes([] { FindTheWayHome(); })) {
    }
}

std::string Traveller::DescribeParty() {
    // Reads the client's data, the same first party that Trains works on. Empty places are left
    // out.
    const Shared<Party> party = UserContainer::GetParty(1);
    std::string text;
    for (const Shared<CharacterData>& member : party->mainParty)
        if (member) text += fmt::format("{}*{} Lv.{}, ", member->Name(), member->Rarity(), member->Level());
    return fmt::format("{}attack {}, HP {}", text, PartyData::GetTotalAttack(*party), PartyData::GetTotalHP(*party));
}

void Traveller::WritesWealth() {
    // Reads the server's books, not the client's. Materials that are used up are left out.
    const sample::Player player = journey.OnServer();
    std::string text = fmt::format("has {} coins, {} Quartz", player.coin, player.freeQuartz);
    for (const api::UserMaterial& material : player.materials)
        if (material.number > 0) text += fmt::format(", {} of {}", material.number, material.material_id);
    Writes(text);
}

void Traveller::Writes(std::string line) {
    // Stamped with the server's time, which AdvanceTime moves. ASeedReplaysItsRun compares these
    // lines, so a text must hold nothing that differs between two runs of one seed.
    diary.Note(journey.Server().Time(), std::move(line));
}

} // namespace orvane::test
