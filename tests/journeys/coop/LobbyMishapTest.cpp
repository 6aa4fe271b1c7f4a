// A host and a guest gather and set out while a seed slows their lines, and drops one of them or kills the service at
// some moment. ORVANE_LOBBY_SEEDS=100-400 tries those seeds instead of the first few; 137-137 replays one.

#include "game/data/coop/RelayManager.h"
#include "game/ui/InputLock.h"
#include "tests/support/Lobby.h"
#include "tests/support/Seeds.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {
namespace {

constexpr const char* devices[] = {"phone", "tablet"};

// Presses the first of these that is offered, as a player does who wants to fight together with the other.
void PressOn(bool isHost, bool distrustsTheList) {
    static const std::vector<std::string> host{"OkButton", "YesButton", "Quest1", "Normal", "RecruitmentButton"};
    static const std::vector<std::string> guest{"OkButton", "YesButton", "Room", "Reload", "EntryButton"};
    if (InputLock::IsLock() || !Scene("MultiTopScene")) return;
    const std::vector<Handle<Node>> offered = OfferedButtons();
    std::vector<std::string> wishes = isHost ? host : guest;
    if (distrustsTheList) std::erase(wishes, "Room");
    if (isHost && Shown("PlayerInfoContent2/BaseNormal")) wishes.push_back("StartReadyButton");
    for (const std::string& wish : wishes)
        for (const Handle<Node>& button : offered)
            if (button->Name().starts_with(wish)) return Tap(*button);
}

void Gather(unsigned seed) {
    std::mt19937 dice(seed);
    const auto roll = [&](double most) { return std::uniform_real_distribution(0.0, most)(dice); };
    Journey journey(AtCoopTop());
    const sample::Player host = journey.OnServer();
    journey.AddClient("tablet", AtCoopTop("アオ"));
    const std::int64_t users[] = {host.id, journey.OnServer().id};

    sample::CoopHall& hall = journey.Server().Hall();
    hall.Lines().SetDelay([lag = std::mt19937(seed), most = roll(0.6)] mutable {
        return std::uniform_real_distribution(0.0, most)(lag);
    });
    const unsigned mishap = dice() % 3;
    const StepHook fate([&, left = roll(9)](double seconds) mutable {
        if (left < 0 || (left -= seconds) >= 0) return;
        mishap == 2 ? hall.StartAnew() : hall.Rooms().Drop(users[mishap]);
    });

    // Whoever is left behind must be free to go on: in the end both have paid for one battle, and left the lobby.
    const auto hasSetOut = [] { return !Scene("MultiTopScene"); };
    for (int round = 0, gone = 0; gone < 2; ++round) {
        ASSERT_LT(round, 200) << DescribeScreen();
        const bool isOtherGone = std::exchange(gone, 0) == 1;
        for (const char* device : devices) {
            journey.Use(device);
            if (isOtherGone && round > 60 && journey.OnServer().stamina == host.stamina && PlayerMayAct()) return;
            PressOn(device == devices[0], dice() % 2);
            StepSeconds(0.1);
            gone += hasSetOut();
            ASSERT_GE(journey.OnServer().stamina, host.stamina - price) << device;
        }
    }
    for (const char* device : devices) {
        journey.Use(device);
        EXPECT_EQ(journey.OnServer().stamina, host.stamina - price) << device;
    }
}

TEST(CoopLobbyMishaps, EveryWaitEndsAndNobodyPaysTwice) {
    ForEachSeed("ORVANE_LOBBY_SEEDS", 3, Gather);
}

} // namespace
} // namespace orvane::test
