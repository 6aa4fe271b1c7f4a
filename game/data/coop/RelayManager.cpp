#include "game/data/coop/RelayManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/settings/ConnectConfig.h"

namespace orvane {
namespace {

struct Relay : Owner {
    Relay() {
        World::Current().InputDue.Connect(this, [this] { room.Poll(Clock::RealDeltaTime()); });
        Service<Logout>().Happened.Connect(this, [this] { room.Disconnect(); });
    }

    void operator()(const CoopRoom::Disconnected&) const {} // The screens ask `IsConnected`.
    void operator()(const CoopRoom::ActorLeft& left) const { actorLeft.Fire(left.actor); }
    void operator()(const CoopRoom::MasterChanged&) const { masterChanged.Fire(); }
    void operator()(const CoopRoom::Called& heard) const { called.Fire(heard.call, heard.sender); }

    bool SendStamp(const rpc::Call& stamp) {
        if (lastStampTime && Clock::RealTime() - *lastStampTime <= RelayManager::SendIntervalTime) return false;
        lastStampTime = Clock::RealTime();
        room.Send(stamp);
        return true;
    }

    CoopRoom room{[this](const CoopRoom::Event& event) { std::visit(*this, event); }};
    std::string appId;
    std::optional<double> lastStampTime;

    Signal<const rpc::Call&, int> called;
    Signal<int> actorLeft;
    Signal<> masterChanged;
};

} // namespace

CoopRoom& RelayManager::Room() {
    return Service<Relay>().room;
}

void RelayManager::SetAppID(std::string appId) {
    Service<Relay>().appId = std::move(appId);
}

Task<bool> RelayManager::Create() {
    if (Room().GetPhase() == CoopRoom::Phase::Offline)
        Room().Connect({.address = ConnectConfig::GetCurrentServerInfo().room,
                        .appId = Service<Relay>().appId,
                        .accessToken = GlobalMemoryData::AccessToken()});
    co_await Answered();
    if (!IsConnected()) Log::Warn("The room service at {} lets nobody in", ConnectConfig::GetCurrentServerInfo().room);
    co_return IsConnected();
}

Task<bool> RelayManager::Rejoin() {
    if (!Room().InRoom() && !Room().IsBusy()) Room().Rejoin();
    co_await Answered();
    co_return Room().InRoom();
}

Until RelayManager::Answered() {
    return Until([] { return !Room().IsBusy(); });
}

bool RelayManager::SendStampInRoom(int stampId) {
    return Service<Relay>().SendStamp(rpc::SendStampInRoom{stampId});
}

bool RelayManager::SendStampBattle(int stampId) {
    return Service<Relay>().SendStamp(rpc::SendStampInBattle{stampId});
}

Signal<const rpc::Call&, int>& RelayManager::Called() {
    return Service<Relay>().called;
}

Signal<int>& RelayManager::ActorLeft() {
    return Service<Relay>().actorLeft;
}

Signal<>& RelayManager::MasterChanged() {
    return Service<Relay>().masterChanged;
}

} // namespace orvane
