#include "sample/server/coop/CoopHall.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/data/JsonValue.h"
#include "engine/net/UdpLink.h"
#include "sample/server/GameApi.h"
#include "sample/server/Neighbours.h"

#include <utility>

namespace orvane::sample {
namespace {

constexpr std::size_t mostPeers = 1024;
constexpr std::chrono::milliseconds pause{5};

std::vector<LinkHost*> HostsOf(LocalHost& lines, LinkHost* udp) {
    return udp ? std::vector<LinkHost*>{&lines, udp} : std::vector<LinkHost*>{&lines};
}

// Then nobody who is out of a room can come back and fight on.
bool IsGameClosed(const Call& call) {
    return call.operation.switches.maintenance.type != 0;
}

void NotePresence(Call& call, const ServedRoom& room, std::vector<std::int64_t> awaited) {
    // A room bears its battle's result id as its name. Any other name becomes 0, which no battle
    // has.
    auto battle = CoopBattle::Find(call, ParseNumber<std::int64_t>(room.name).value_or(0));
    // Only the room that the host created counts; one of the same name made by somebody else must
    // not change the battle.
    if (!battle || battle->hostId != room.creator) return;
    std::vector<std::int64_t> present;
    for (const relay::Actor& actor : room.Actors()) present.push_back(actor.userId);
    battle->NotePresence(call, std::move(present), std::move(awaited));
    // Kept from fighting on by a maintenance, members are not to be given a defeat: `Decide` gives
    // none once this is set.
    if (battle->startedAt != 0 && IsGameClosed(call)) battle->isBrokenOff = true;
    battle->Save(call);
}

// Nobody can gather or fight there any more. Who set out is owed a result.
void NoteEnd(Call& call, const ServedRoom& room) {
    auto battle = CoopBattle::Find(call, ParseNumber<std::int64_t>(room.name).value_or(0));
    if (!battle || battle->hostId != room.creator) return;
    // Set before `BreakUp`, which saves the battle.
    if (IsGameClosed(call)) battle->isBrokenOff = true;
    battle->BreakUp(call);
}

// A stand-in can always afford to play, and never looks at a result that comes late.
std::string LogIn(Call& call, std::int64_t userId) {
    call.player = call.accounts.Find(userId).value();
    call.Owned().FillStamina();
    call.player.Area<CoopLog>().left.clear();
    for (const CoopQuest& quest : CoopQuest::All(call.tables))
        if (!quest.IsPaidForBy(call.player))
            call.Owned().Receive({.type = RESOURCE_TYPE::GOODS, .id = quest.goods_id, .number = quest.goods_number});
    call.accounts.Save(call.player);
    return call.accounts.OpenSession(call.player);
}

} // namespace

CoopHall::CoopHall(GameApi& api, std::mutex& apiMutex, std::function<std::int64_t()> now, std::optional<int> udpPort)
    : api(api),
      apiMutex(apiMutex),
      now(std::move(now)),
      udp(udpPort ? ListenOverUdp(*udpPort, mostPeers, relay::largestRequest) : nullptr),
      service(MakeHooks(), HostsOf(lines, udp.get())),
      backstage(MakeBackstage()) {
    // Comes before the thread starts, so that no step runs while the old battles are broken off.
    // Without a port there is no thread, and `Step` has to be called from outside.
    StartAnew();
    if (udp) thread = std::jthread([this](std::stop_token stop) { Run(stop); });
}

// `std::jthread` asks `Run` to stop and waits for it when it is destroyed, which has to happen
// before the members that `Run` uses are gone.
CoopHall::~CoopHall() = default;

void CoopHall::Run(std::stop_token stop) {
    using Wall = std::chrono::steady_clock;
    for (auto last = Wall::now(); !stop.stop_requested(); std::this_thread::sleep_for(pause)) {
        // Measures the real time since the last round, work included: a pause of 5 ms after 2 ms
        // of work makes a step of about 0.007 seconds.
        const auto before = std::exchange(last, Wall::now());
        // Caught inside the loop, so a failure costs one step. An exception that left the thread
        // would end the whole program.
        try {
            Step(std::chrono::duration<double>(last - before).count());
        } catch (const std::exception& error) {
            Log::Error("The room service failed: {}", error.what());
        }
    }
}

void CoopHall::Step(double seconds) {
    lines.Advance(seconds);
    service.Update(seconds);
    const auto isPlayer = [this](std::int64_t userId) { return !IsNeighbour(backstage.tables, userId); };
    standIns.Update(seconds, hasStandIns && std::ranges::any_of(service.Users(), isPlayer));
}

void CoopHall::StartAnew() {
    Transact(CoopBattle::BreakAllOff);
    service.Wipe();
}

void CoopHall::Transact(const std::function<void(Call&)>& work) {
    // A `std::mutex` cannot be locked twice by one thread, so `work` must not call `Transact`
    // again, nor any function of the backstage that takes the lock.
    const std::lock_guard lock(apiMutex);
    api.Transact(now(), work);
}

RoomService::Hooks CoopHall::MakeHooks() {
    return {.authenticate =
                [this](std::string_view token) {
                    // Stays empty for a token without a session, which tells the service that
                    // nobody was recognised.
                    std::optional<std::int64_t> userId;
                    Transact([&](Call& call) {
                        if (const auto player = call.accounts.FindBySession(token)) userId = player->id;
                    });
                    return userId;
                },
            .occupancyChanged =
                [this](const ServedRoom& room, const std::vector<std::int64_t>& awaited) {
                    Transact([&](Call& call) { NotePresence(call, room, awaited); });
                },
            .roomEnded = [this](const ServedRoom& room) { Transact([&](Call& call) { NoteEnd(call, room); }); }};
}

StandIn::Backstage CoopHall::MakeBackstage() {
    StandIn::Backstage made{.tables = api.GetTables(), .roomAddress = lines.Address()};
    made.answer = [this](std::string_view path, std::string token, std::string content) -> std::optional<std::string> {
        const std::lock_guard lock(apiMutex);
        const std::string answer = api.Answer(
            path, {.client_version = api.operation.switches.newVersion, .access_token = token, .content = content},
            now());
        const JsonValue whole = FromJson<JsonValue>(answer).value();
        const auto header = FromJson<api::CommonResponse>(ToJson(whole["header"])).value();
        if (header.status != CommonConstant::RESPONSE_STATUS_OK) return std::nullopt;
        return ToJson(whole["content"]);
    };
    made.logIn = [this](std::int64_t userId) {
        std::string token;
        Transact([&](Call& call) { token = LogIn(call, userId); });
        return token;
    };
    made.find = [this](std::int64_t userId) {
        const std::lock_guard lock(apiMutex);
        return api.Find(userId);
    };
    made.now = [this] {
        // The clock is called under the lock here too, as in `Transact` and `answer`.
        const std::lock_guard lock(apiMutex);
        return now();
    };
    made.battles = [this] {
        std::vector<CoopBattle> battles;
        Transact([&](Call& call) { battles = CoopBattle::AllRunning(call); });
        return battles;
    };
    return made;
}

} // namespace orvane::sample
