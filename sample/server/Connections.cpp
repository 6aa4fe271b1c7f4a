#include "sample/server/Connections.h"

#include <linux/sockios.h>
#include <poll.h>
#include <sys/ioctl.h>

#include <algorithm>
#include <utility>

namespace orvane::sample {
namespace {

using namespace std::chrono_literals;
using Wall = std::chrono::steady_clock;

constexpr std::size_t mostConnections = 256;
constexpr std::size_t longestHead = 16 << 10; // Bytes.
constexpr int mostUnread = 256 << 10; // Bytes that the system keeps for a client; by itself it takes some megabytes.
// A client on a busy machine may stop for some seconds.
constexpr auto longestRequest = 30s, longestSilence = 30s, longestGoodbye = 10s;
constexpr auto longestIdle = 10s; // Of a thread.

} // namespace

Connections::Line::Line(int socket, Connections& all)
    : descriptor(socket), all(all), requestDue(Wall::now() + longestRequest) {
    setsockopt(descriptor, SOL_SOCKET, SO_SNDBUF, &mostUnread, sizeof mostUnread);
    const std::lock_guard lock(all.mutex);
    all.lines.insert(this);
}

Connections::Line::~Line() {
    const std::lock_guard lock(all.mutex);
    all.lines.erase(this);
    ::close(descriptor);
}

bool Connections::Line::ReceiveHead() {
    std::array<char, 4096> piece;
    while (!head.contains("\r\n\r\n")) {
        const ssize_t count = Receive(piece.data(), piece.size(), requestDue);
        if (count <= 0 || head.size() + count > longestHead) return false;
        head.append(piece.data(), count);
    }
    return true;
}

bool Connections::Line::SeeOff() {
    if (isBroken) return false;
    ::shutdown(descriptor, SHUT_WR);
    const auto latest = Wall::now() + longestGoodbye;
    std::array<char, 4096> rest;
    ssize_t count = 0;
    do count = Receive(rest.data(), rest.size(), latest);
    while (count > 0);

    // A client that had closed before the answer came says goodbye as well, but its machine has refused the answer.
    int error = 0, unread = 0;
    socklen_t size = sizeof error;
    getsockopt(descriptor, SOL_SOCKET, SO_ERROR, &error, &size);
    ioctl(descriptor, SIOCOUTQ, &unread);
    return count == 0 && error == 0 && unread <= 1; // Our own goodbye counts as one.
}

bool Connections::Line::is_readable() const {
    return Await(POLLIN, Wall::now());
}

bool Connections::Line::is_writable() const {
    return !isBroken && Await(POLLOUT, Wall::now() + longestSilence);
}

ssize_t Connections::Line::read(char* bytes, std::size_t size) {
    if (headTaken == head.size()) return Receive(bytes, size, requestDue);
    const std::size_t count = head.copy(bytes, size, headTaken);
    headTaken += count;
    return static_cast<ssize_t>(count);
}

ssize_t Connections::Line::write(const char* bytes, std::size_t size) {
    for (std::size_t sent = 0; sent < size && !isBroken;) {
        const bool isReady = Await(POLLOUT, Wall::now() + longestSilence);
        const ssize_t count = isReady ? ::send(descriptor, bytes + sent, size - sent, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
        if (count >= 0)
            sent += count;
        else
            isBroken = !isReady || errno != EAGAIN;
    }
    return isBroken ? -1 : static_cast<ssize_t>(size);
}

bool Connections::Line::Await(short event, Time latest) const {
    waitingSince = Wall::now();
    pollfd line{descriptor, event, 0};
    int ready = 0;
    do
        ready = ::poll(&line, 1,
                       std::max<int>(0, std::chrono::ceil<std::chrono::milliseconds>(latest - Wall::now()).count()));
    while (ready < 0 && errno == EINTR);
    waitingSince = Time::max();
    return ready > 0 && !isDropped;
}

// 0 when the client has said goodbye.
ssize_t Connections::Line::Receive(char* bytes, std::size_t size, Time latest) {
    if (received > longestHead + largestCall || !Await(POLLIN, latest)) return -1;
    const ssize_t count = ::recv(descriptor, bytes, size, MSG_DONTWAIT);
    received += std::max<ssize_t>(count, 0);
    return count;
}

void Connections::enqueue(std::function<void()> exchange) {
    std::unique_lock lock(mutex);
    for (JoinEnded(); connected >= mostConnections; JoinEnded()) {
        // Some at once, for those who come next. A request that is on its way has a moment to arrive.
        for (int dropped = 0; dropped < 16 && DropSlowest(Wall::now() - 20ms); ++dropped) {
        }
        isOver.wait_for(lock, 20ms);
    }
    ++connected;
    arrivals.push_back(std::move(exchange));
    if (arrivals.size() <= idleThreads) return hasArrivals.notify_one();
    std::thread thread([this] { Work(); });
    threads.emplace(thread.get_id(), std::move(thread));
}

void Connections::Work() {
    std::unique_lock lock(mutex);
    do {
        while (!arrivals.empty()) {
            std::function<void()> exchange = std::move(arrivals.front());
            arrivals.pop_front();
            lock.unlock();
            std::exchange(exchange, nullptr)();
            lock.lock();
            --connected;
            isOver.notify_all();
        }
        ++idleThreads;
        hasArrivals.wait_for(lock, longestIdle, [this] { return isClosing || !arrivals.empty(); });
        --idleThreads;
    } while (!arrivals.empty());
    ended.push_back(std::this_thread::get_id());
    isOver.notify_all();
}

void Connections::shutdown() {
    std::unique_lock lock(mutex);
    isClosing = true;
    hasArrivals.notify_all();
    for (JoinEnded(); !threads.empty(); JoinEnded()) {
        while (DropSlowest(Wall::now() - 300ms)) {
        }
        isOver.wait_for(lock, 10ms);
    }
}

void Connections::JoinEnded() {
    for (const std::thread::id id : std::exchange(ended, {})) threads.extract(id).mapped().join();
}

// False when it has waited for nobody since then.
bool Connections::DropSlowest(Line::Time waitingSince) {
    const auto since = [](const Line* line) { return line->isDropped ? Line::Time::max() : line->waitingSince.load(); };
    const auto slowest = std::ranges::min_element(lines, {}, since);
    if (slowest == lines.end() || since(*slowest) > waitingSince) return false;
    (*slowest)->isDropped = true;
    ::shutdown((*slowest)->descriptor, SHUT_RDWR);
    return true;
}

} // namespace orvane::sample
