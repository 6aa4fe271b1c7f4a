/*
 * Carries messages between a host and its links through two queues per line, one for each
 * direction. Connecting looks the host up by address in a directory shared by the process, and
 * both ends then hold the same line. Each message is stamped with its time of arrival on the
 * host's clock, and polling hands it out once that clock has reached it.
 */
#include "engine/net/LocalHost.h"

#include <fmt/format.h>

#include <deque>
#include <mutex>

namespace orvane {
namespace {

using Kind = LinkEvent::Kind;

// The hosts of the process, like the ports of a machine.
struct Directory {
    std::mutex mutex;
    std::map<std::string, LocalHost*, std::less<>> hosts;
    int made = 0;
} directory;

} // namespace

struct LocalHost::Weather {
    double now = 0;
    std::function<double()> delay;
};

struct LocalHost::Line {
    using Lane = std::deque<std::pair<double, LinkEvent>>; // With the time of arrival.

    void Put(Lane& lane, Kind kind, std::string_view bytes = {}) {
        // A cut line may have no weather, so this test comes before the clock is read.
        if (isCut) return;
        lane.emplace_back(weather->now + (weather->delay ? weather->delay() : 0),
                          LinkEvent{kind, peer, std::string(bytes)});
    }

    std::optional<LinkEvent> Take(Lane& lane) {
        if (isCut) return LinkEvent{Kind::Closed, peer};
        // Only the front is looked at, which keeps the order: a message due at 2 behind one due at
        // 3 waits until 3.
        if (lane.empty() || lane.front().first > weather->now) return std::nullopt;
        LinkEvent event = std::move(lane.front().second);
        lane.pop_front();
        return event;
    }

    std::shared_ptr<Weather> weather;
    std::uint32_t peer = 0;
    bool isCut = false;
    Lane toHost, toEnd;
};

class LocalHost::End final : public Link {
public:
    explicit End(std::shared_ptr<Line> line) : line(std::move(line)) {}
    // Queued like a message, so the host first gets what was sent before.
    ~End() override { line->Put(line->toHost, Kind::Closed); }

    void Send(std::string_view bytes) override { line->Put(line->toHost, Kind::Received, bytes); }
    std::optional<LinkEvent> Poll() override { return line->Take(line->toEnd); }

private:
    std::shared_ptr<Line> line;
};

LocalHost::LocalHost() : weather(std::make_shared<Weather>()) {
    const std::lock_guard lock(directory.mutex);
    address = fmt::format("{}{}", scheme, ++directory.made);
    directory.hosts[address] = this;
}

LocalHost::~LocalHost() {
    // The ends may outlive the host. They keep their lines, and from now on each poll there gives
    // `Closed`, even if messages were still queued.
    for (const auto& [peer, line] : lines) line->isCut = true;
    const std::lock_guard lock(directory.mutex);
    directory.hosts.erase(address);
}

std::unique_ptr<Link> LocalHost::Connect(std::string_view address) {
    const std::lock_guard lock(directory.mutex);
    const auto found = directory.hosts.find(address);
    if (found == directory.hosts.end() || !found->second->isReachable)
        return std::make_unique<End>(std::make_shared<Line>(Line{.isCut = true}));

    LocalHost& host = *found->second;
    const auto line = std::make_shared<Line>(Line{host.weather, ++host.opened});
    host.lines[line->peer] = line;
    line->Put(line->toHost, Kind::Opened);
    line->Put(line->toEnd, Kind::Opened);
    return std::make_unique<End>(line);
}

void LocalHost::Send(std::uint32_t peer, std::string_view bytes) {
    if (const auto line = lines.find(peer); line != lines.end())
        line->second->Put(line->second->toEnd, Kind::Received, bytes);
}

void LocalHost::Close(std::uint32_t peer) {
    // The host forgets the line at once, but the other end still receives what was sent before
    // `Closed`.
    if (const auto line = lines.extract(peer)) line.mapped()->Put(line.mapped()->toEnd, Kind::Closed);
}

std::optional<LinkEvent> LocalHost::Poll() {
    for (const auto& [peer, line] : lines) {
        auto event = line->Take(line->toHost);
        if (!event) continue;
        // Erasing invalidates the loop's references, so the return must follow directly.
        if (event->kind == Kind::Closed) lines.erase(event->peer);
        return event;
    }
    return std::nullopt;
}

void LocalHost::Advance(double seconds) {
    weather->now += seconds;
}

void LocalHost::SetDelay(std::function<double()> delay) {
    // Messages already under way keep their time of arrival.
    weather->delay = std::move(delay);
}

} // namespace orvane
