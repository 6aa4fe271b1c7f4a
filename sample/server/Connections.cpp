/*
 * Takes in requests on many sockets with one thread and answers them on up to 256 others. Receive
 * puts a new Line into sending. The reception thread gathers its bytes as epoll reports them and
 * moves a line with a whole request to arrivals, from where a Work thread fetches it, runs answer
 * and closes it. One mutex guards these maps, the set of lines and the lists of threads. Making or
 * destroying a Line locks that mutex, so neither may happen while it is held.
 */
#include "sample/server/Connections.h"

#include "engine/base/Parsing.h"

#include <poll.h>
#include <strings.h>
#include <sys/epoll.h>
#include <sys/eventfd.h>

#include <algorithm>
#include <ranges>
#include <utility>

namespace orvane::sample {
namespace {

using namespace std::chrono_literals;
using Wall = std::chrono::steady_clock;

constexpr std::size_t mostSending = 2048, mostThreads = 256;
constexpr std::size_t longestHead = 16 << 10; // Bytes.
constexpr int mostUnread = 256 << 10; // Bytes that the system keeps for a client; by itself it takes some megabytes.
// A client on a busy machine may stop for some seconds.
constexpr auto longestRequest = 30s, longestSilence = 30s, longestGoodbye = 10s;
constexpr auto longestIdle = 10s; // Of a thread.

bool HasName(std::string_view headerLine, std::string_view name) {
    return headerLine.size() > name.size() && strncasecmp(headerLine.data(), name.data(), name.size()) == 0;
}

// 0 until the head is there. A body that waits to be asked for, or is too long, is the answering thread's business.
std::size_t SizeOfRequest(std::string_view text) {
    const std::size_t end = text.substr(0, longestHead).find("\r\n\r\n");
    if (end == text.npos) return 0;
    std::size_t body = 0;
    for (const std::string_view line : SplitAt(text.substr(0, end), '\n')) {
        constexpr std::string_view length = "Content-Length:";
        if (HasName(line, length)) body = ParseNumber<std::size_t>(Trimmed(line.substr(length.size()))).value_or(0);
        if (HasName(line, "Expect:")) return end + 4;
    }
    // A head of 100 bytes, blank line included, with "Content-Length: 20" gives 120. A length that
    // cannot be read counts as 0.
    return end + 4 + (body <= Connections::largestCall ? body : 0);
}

} // namespace

Connections::Line::Line(int socket, Connections& all)
    : descriptor(socket), all(all), requestDue(Wall::now() + longestRequest) {
    setsockopt(descriptor, SOL_SOCKET, SO_SNDBUF, &mostUnread, sizeof mostUnread);
    const std::lock_guard lock(all.mutex);
    all.lines.insert(this);
}

Connections::Line::~Line() {
    // Leaves the set before the descriptor is closed: the system may give the same number to a new
    // connection, which DropSlowest could then cut by mistake.
    const std::lock_guard lock(all.mutex);
    all.lines.erase(this);
    ::close(descriptor);
}

Connections::Line::Progress Connections::Line::TakeIn() {
    std::array<char, 4096> piece;
    for (ssize_t count; (count = ::recv(descriptor, piece.data(), piece.size(), MSG_DONTWAIT)) != -1;) {
        if (count == 0) return Progress::Hopeless;
        received += count;
        request.append(piece.data(), count);
        if (requestSize == 0) requestSize = SizeOfRequest(request);
        if (requestSize > 0 && request.size() >= requestSize) return Progress::Whole;
        if (requestSize == 0 && request.size() > longestHead) return Progress::Hopeless;
    }
    // epoll reports a socket for as long as bytes wait in it, so an interrupted read is simply
    // taken up again.
    return errno == EAGAIN || errno == EINTR ? Progress::Incomplete : Progress::Hopeless;
}

void Connections::Line::SeeOff() {
    if (isBroken) return;
    ::shutdown(descriptor, SHUT_WR);
    // Closing a socket with unread bytes can make TCP reset the connection and lose the answer on
    // its way, so the rest is read and thrown away. The time is fixed before the loop, so a
    // trickle of bytes cannot prolong it.
    const auto latest = Wall::now() + longestGoodbye;
    std::array<char, 4096> rest;
    while (Receive(rest.data(), rest.size(), latest) > 0) {
    }
}

bool Connections::Line::is_readable() const {
    return Await(POLLIN, Wall::now());
}

bool Connections::Line::is_writable() const {
    return !isBroken && Await(POLLOUT, Wall::now() + longestSilence);
}

ssize_t Connections::Line::read(char* bytes, std::size_t size) {
    // What TakeIn has gathered is handed out first; after that the socket is read, until the time
    // that was set when the line was made.
    if (requestRead == request.size()) return Receive(bytes, size, requestDue);
    const std::size_t count = request.copy(bytes, size, requestRead);
    requestRead += count;
    return static_cast<ssize_t>(count);
}

ssize_t Connections::Line::write(const char* bytes, std::size_t size) {
    for (std::size_t sent = 0; sent < size && !isBroken;) {
        // The time starts anew with each wait: a slow client may take long in all, but not stay
        // silent for 30 seconds. Once isBroken is set, later writes fail at once.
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
    // Rounded up to whole milliseconds, so that a remainder of 0.4 does not end the wait too
    // early. After a signal the time left is worked out again.
    do
        ready = ::poll(&line, 1,
                       std::max<int>(0, std::chrono::ceil<std::chrono::milliseconds>(latest - Wall::now()).count()));
    while (ready < 0 && errno == EINTR);
    // The maximum stands for a line that is not waiting, which DropSlowest passes over.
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

Connections::Connections(std::function<void(Line&)> answer)
    : answer(std::move(answer)), poller(epoll_create1(0)), bell(eventfd(0, 0)) {
    // 0 stands for the bell; the lines are numbered from ++connected on.
    epoll_event rung{.events = EPOLLIN, .data = {.u64 = 0}};
    epoll_ctl(poller, EPOLL_CTL_ADD, bell, &rung);
    reception = std::thread([this] { TakeInRequests(); });
}

Connections::~Connections() {
    ::close(bell);
    ::close(poller);
}

void Connections::Receive(int socket) {
    Lines newcomer, dropped; // Lines are made and closed while the lock is free.
    newcomer.try_emplace(++connected, socket, *this);
    const std::lock_guard lock(mutex);
    // Both maps were declared before the lock, so they are destroyed after it is released.
    if (sending.size() >= mostSending) dropped.insert(sending.extract(SlowestSender()));
    sending.merge(newcomer);
    epoll_event event{.events = EPOLLIN, .data = {.u64 = connected}};
    epoll_ctl(poller, EPOLL_CTL_ADD, socket, &event);
}

// Of the oldest, whoever has sent least. By age alone, a crowd that connects again and again would push out everybody
// whose line takes a moment between two packets.
Connections::Lines::iterator Connections::SlowestSender() {
    constexpr int oldest = 64;
    const auto received = [](const auto& entry) { return entry.second.received; };
    // Among equals the first is taken, which is the oldest, as the map is ordered by number. The
    // result may be used only because sending is full and thus not empty.
    return std::ranges::min_element(sending | std::views::take(oldest), {}, received).base();
}

void Connections::TakeInRequests() {
    std::array<epoll_event, 64> ready;
    for (bool isOpen = true; isOpen;) {
        // Wakes after 20 milliseconds even without events, so that overdue and slow lines are
        // looked after.
        const int count = epoll_wait(poller, ready.data(), ready.size(), 20);
        for (int index = 0; index < count; ++index) TakeIn(ready[index].data.u64);
        const std::lock_guard lock(mutex);
        // Every line gets the same time for its request, so the oldest is the first to be due.
        if (!sending.empty() && sending.begin()->second.requestDue < Wall::now()) Cut(sending.begin()->second);
        // One that has just begun to read has a moment.
        const bool isFull = !arrivals.empty() && threads.size() >= mostThreads;
        for (int dropped = 0; isFull && dropped < 16 && DropSlowest(Wall::now() - 20ms); ++dropped) {
        }
        JoinEnded();
        isOpen = !isClosing;
    }
}

void Connections::TakeIn(std::uint64_t number) {
    Lines hopeless;
    const std::lock_guard lock(mutex);
    const auto place = sending.find(number);
    if (place == sending.end()) return; // It has just made room for another.
    const Line::Progress progress = place->second.TakeIn();
    if (progress == Line::Progress::Incomplete) return;
    // From here on the line's own thread waits for the socket. Moving the map node leaves the Line
    // at its address, which the set of lines relies on.
    epoll_ctl(poller, EPOLL_CTL_DEL, place->second.descriptor, nullptr);
    (progress == Line::Progress::Whole ? arrivals : hopeless).insert(sending.extract(place));
    if (progress == Line::Progress::Hopeless) return;
    JoinEnded();
    // Idle threads that were notified but have not woken yet still count, hence the comparison:
    // with one idle and two arrivals, another thread is started.
    if (arrivals.size() <= idleThreads) return hasArrivals.notify_one();
    if (threads.size() >= mostThreads) return; // The next that is free takes it.
    // Work begins by locking the mutex that is held here, so the thread cannot end before it
    // stands in threads.
    std::thread thread([this] { Work(); });
    threads.emplace(thread.get_id(), std::move(thread));
}

void Connections::Work() {
    std::unique_lock lock(mutex);
    do {
        while (!arrivals.empty()) {
            Lines own;
            own.insert(arrivals.extract(arrivals.begin()));
            lock.unlock();
            answer(own.begin()->second);
            // Closes the line while the lock is free, since its destructor takes it.
            own.clear();
            lock.lock();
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
    lock.unlock();
    eventfd_write(bell, 1);
    // The lock must be free here, because the reception thread needs it to see isClosing. After
    // the join nobody else takes lines out of sending, which is cleared without the lock for the
    // sake of the destructors.
    reception.join();
    sending.clear();
    lock.lock();
    hasArrivals.notify_all();
    for (JoinEnded(); !threads.empty(); JoinEnded()) {
        // Lines that have waited for their client for 300 milliseconds are cut, so that their
        // threads come to an end.
        while (DropSlowest(Wall::now() - 300ms)) {
        }
        isOver.wait_for(lock, 10ms);
    }
}

void Connections::JoinEnded() {
    // Joining under the lock cannot block for good: a thread enters its id while holding the lock,
    // and when that id is seen here it has let go and has nothing left to do.
    for (const std::thread::id id : std::exchange(ended, {})) threads.extract(id).mapped().join();
}

// False when it has waited for nobody since then.
bool Connections::DropSlowest(Line::Time waitingSince) {
    // Dropped lines rank last, so repeated calls move on to others and the loops around them end.
    const auto since = [](const Line* line) { return line->isDropped ? Line::Time::max() : line->waitingSince.load(); };
    const auto slowest = std::ranges::min_element(lines, {}, since);
    if (slowest == lines.end() || since(*slowest) > waitingSince) return false;
    (*slowest)->isDropped = true;
    Cut(**slowest);
    return true;
}

} // namespace orvane::sample
