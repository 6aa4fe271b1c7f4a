// One seed decides the delays between three clients, and what goes wrong when: from the wait under the cover, through
// the fight, to the result. ORVANE_COOP_BATTLE_SEEDS=100-400 tries others.

#include "game/battle/rules/BattleContainer.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "sample/server/coop/CoopHall.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/Lobby.h"
#include "tests/support/Seeds.h"

#include <random>

namespace orvane::test {
namespace {

constexpr int clients = 3;
// The loop in Play turns this into 3000 * 0.25 = 750 damage per fighting client and step.
constexpr int hitASecond = 3000; // The server believes no much better player.

// MishapCount must stay last, because Play picks a mishap with a remainder by it.
enum Mishap { MasterLeaves, GuestDrops, MasterDrops, ServiceDies, MishapCount };

class Raid {
public:
    explicit Raid(unsigned seed) : random(seed) {
        // Read before anything is paid or won. All three clients are later measured against this
        // one state, so they must start with equal coins, stamina and rank.
        before = journey.OnServer();
        GatherForCoop(journey, clients);
        // The init capture rolls the upper bound once per raid, and each call then rolls a fresh
        // delay below it: with a bound of 0.4, delays lie between 0 and 0.4.
        hall.Lines().SetDelay([this, longest = Roll(0.6)] { return Roll(longest); });
    }
    ~Raid() {
        // The delay function points into this Raid, so it is replaced before the members are
        // destroyed.
        hall.Lines().SetDelay([] { return 0.0; });
    }

    void Play() {
        const std::array opensAt{Roll(3), Roll(3), Roll(3)};
        const std::array strikesAt{Roll(22), Roll(22)};
        constexpr double stride = 0.25, longest = 90;
        for (double time = 0; std::ranges::count(isDone, false) > 0; time += stride) {
            ASSERT_LT(time, longest) << "somebody is stuck\n" << DescribeScreen();
            // The window is half open, so a moment falls into exactly one step: 2.6 belongs to the
            // step from 2.5 to 2.75.
            const auto isNow = [&](double moment) { return moment >= time && moment < time + stride; };
            for (const double moment : strikesAt)
                if (isNow(moment)) Strike(static_cast<Mishap>(random() % MishapCount));
            for (int index = 0; index < clients; ++index) {
                if (isDone[index]) continue;
                journey.Use(coopDevices[index]);
                if (isNow(opensAt[index])) OpenCoopScene();
                if (BattleIsRunning()) HitTheBoss(static_cast<int>(hitASecond * stride));
                if (Reads("サーバーとの接続が切れました") || Reads("すべてお返ししました")) Tap("OkButton");
                // A finished client is skipped from then on, so the checks below run once for
                // each.
                isDone[index] = Scene("MultiResultScene") || (Scene("MultiTopScene") && PlayerMayAct());
                if (Scene("MultiResultScene")) ExpectOneResult();
                if (isDone[index]) ExpectOnePayment();
            }
            StepSeconds(stride);
        }
        EXPECT_TRUE(winners > 0 || hasServiceDied);
    }

private:
    double Roll(double most) { return std::uniform_real_distribution(0.0, most)(random); }

    void Strike(Mishap mishap) {
        if (mishap == ServiceDies) {
            hasServiceDied = true;
            return hall.StartAnew();
        }
        // Takes the first device in the room with the wanted role. For GuestDrops the master is
        // passed over, for the other two the guests are. If nobody fits, the strike has no effect.
        for (int index = 0; index < clients; ++index) {
            journey.Use(coopDevices[index]);
            if (!RelayManager::Room().InRoom() || RelayManager::Room().IsMaster() == (mishap == GuestDrops)) continue;
            if (mishap != MasterLeaves) return hall.Rooms().Drop(journey.OnServer().id);
            // The restarted client counts as done and is no longer checked.
            isDone[index] = true;
            return journey.Restart();
        }
    }

    void ExpectOneResult() {
        const bool isWon = MultiShareData::Get().multiResult->result == CommonConstant::MULTI_BATTLE_RESULT::WIN;
        winners += isWon;
        EXPECT_TRUE(isWon || hasServiceDied);
        EXPECT_EQ(journey.OnServer().coin, before.coin + (isWon ? coinsOfAWin : coinsOfALoss));
    }

    // A victory's new rank fills the stamina again. What the service has broken off costs nothing.
    void ExpectOnePayment() const {
        // The comparison is skipped once the rank has changed.
        const sample::Player player = journey.OnServer();
        const bool isFree = hasServiceDied && Scene("MultiTopScene");
        if (player.rank == before.rank) EXPECT_EQ(player.stamina, before.stamina - (isFree ? 0 : price));
    }

    std::mt19937 random;
    Journey journey{Start{}};
    // Bound from journey, so it must be declared after it.
    sample::CoopHall& hall = journey.Server().Hall();
    sample::Player before;
    std::array<bool, clients> isDone{};
    int winners = 0;
    bool hasServiceDied = false;
};

TEST(CoopBattleMishaps, EveryWaitEndsAndWhoStaysWinsOnce) {
    ForEachSeed("ORVANE_COOP_BATTLE_SEEDS", 3, [](unsigned seed) { Raid(seed).Play(); });
}

} // namespace
} // namespace orvane::test
