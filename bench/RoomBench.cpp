#include "bench/Target.h"
#include "engine/base/Parsing.h"
#include "engine/net/UdpLink.h"
#include "game/server/room/CoopRoom.h"
#include "sample/server/rooms/RoomService.h"

#include <ctime>
#include <deque>

namespace orvane::bench {
namespace {

constexpr int rooms = 64, membersEach = 8, framesASecond = 30;

// As many rooms of eight as the service takes, over UDP on the loopback address. Each master changes the boss's HP in
// every frame, which is the most that it can; each member reports its damage and sends a stamp once a second.
class Crowd {
public:
    bool Gather() {
        for (int user = 1; user <= rooms * membersEach; ++user) {
            CoopRoom& client = clients.emplace_back([](const CoopRoom::Event&) {});
            CoopRoom& master = clients[(user - 1) / membersEach * membersEach];
            const std::string name = std::to_string((user - 1) / membersEach);
            client.Connect({.address = udp->Address(),
                            .appId = std::string(sample::RoomService::appId),
                            .accessToken = std::to_string(user)});
            Await(client);
            &client == &master ? client.CreateRoom(name, user, membersEach, user, 5, 0) : client.JoinRoom(name);
            Await(client);
            master.Poll(0);
            master.Data().SeatMember(user, "name", client.MyActor());
            master.UpdateRoomData();
            if (user % membersEach == 0) // Or the service would give the silent ones up.
                for (CoopRoom& waiting : clients) waiting.Poll(0);
        }
        return IsWhole();
    }

    bool IsWhole() const { return std::ranges::all_of(clients, &CoopRoom::InRoom); }

    // Gives the seconds that the service took.
    double PlayFrame(int frame) {
        double seconds = 0;
        for (int index = 0; CoopRoom & client : clients) {
            client.Poll(0);
            if (client.IsMaster()) client.Data().SetEnemyHp(0, frame);
            if (index % framesASecond == frame % framesASecond) {
                client.Data().AddUserTotalDamage(client.MySlot(), 100, 0);
                client.Send(rpc::SendStampInBattle{1});
            }
            client.UpdateRoomData();
            if (++index % (rooms * membersEach / updatesAFrame) == 0) seconds += Serve();
        }
        return seconds;
    }

private:
    static constexpr int updatesAFrame = 8; // The server's thread wakes about every 5 ms.

    double Serve() {
        const std::clock_t before = std::clock();
        service.Update(1.0 / framesASecond / updatesAFrame);
        return double(std::clock() - before) / CLOCKS_PER_SEC;
    }

    void Await(CoopRoom& client) {
        for (int poll = 0; poll < 1000 && client.IsBusy(); ++poll) {
            service.Update(0);
            client.Poll(0);
        }
    }

    std::unique_ptr<LinkHost> udp = ListenOverUdp(0, 1024, relay::largestRequest);
    sample::RoomService service{{[](std::string_view token) { return ParseNumber<std::int64_t>(token); }}, {udp.get()}};
    std::deque<CoopRoom> clients;
};

// The service's processor time for one second of play.
void RoomServiceSecond(benchmark::State& state) {
    Crowd crowd;
    if (!crowd.Gather()) return state.SkipWithError("the rooms did not fill");
    int frame = 0;
    for (auto _ : state) {
        double seconds = 0;
        for (int count = 0; count < framesASecond; ++count) seconds += crowd.PlayFrame(++frame);
        state.SetIterationTime(seconds);
    }
    if (!crowd.IsWhole()) return state.SkipWithError("a client lost its room");
    TargetMilliseconds(state, 1000);
}

BENCHMARK(RoomServiceSecond)->UseManualTime()->Iterations(3);

} // namespace
} // namespace orvane::bench
