#pragma once

#include "engine/net/LocalHost.h"
#include "sample/server/coop/StandIns.h"
#include "sample/server/rooms/RoomService.h"

#include <mutex>
#include <thread>

namespace orvane::sample {

class GameApi;

// The realtime half of the sample server: the room service, tied to the game server's accounts and battles, and the
// stand-ins who play there. Either it listens on UDP and runs on a thread of its own, or it serves links inside the
// process and its owner steps it, as a test does.
class CoopHall {
public:
    // `api` is used only under `apiMutex`, and so is `now`. Throws when the port cannot be had.
    CoopHall(GameApi& api, std::mutex& apiMutex, std::function<std::int64_t()> now, std::optional<int> udpPort);
    ~CoopHall();

    std::string Address() const { return (udp ? *udp : static_cast<const LinkHost&>(lines)).Address(); }
    // They are off at first. Any thread may switch them.
    void SetStandIns(bool areOn) { hasStandIns = areOn; }

    // The rest is for a hall without a thread.
    void Step(double seconds);
    // As if the server had been ended in the middle of everything, and started again.
    void StartAnew();
    LocalHost& Lines() { return lines; }
    RoomService& Rooms() { return service; }

private:
    void Run(std::stop_token stop);
    void Transact(const std::function<void(Call&)>& work);
    RoomService::Hooks MakeHooks();
    StandIn::Backstage MakeBackstage();

    GameApi& api;
    std::mutex& apiMutex;
    const std::function<std::int64_t()> now;

    LocalHost lines;
    std::unique_ptr<LinkHost> udp;
    RoomService service;
    const StandIn::Backstage backstage;
    StandIns standIns{backstage};
    std::atomic<bool> hasStandIns = false;
    std::jthread thread; // Last, so that it stops first.
};

} // namespace orvane::sample
