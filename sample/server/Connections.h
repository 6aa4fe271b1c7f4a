#pragma once

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

namespace orvane::sample {

// Everybody who is connected over HTTP. One thread takes in the requests of all, and whoever sends theirs slowly costs
// no more than its bytes. A whole request gets a thread of its own, so that nobody waits for another who reads slowly;
// it stays a while for the next. When all places are taken, whoever has kept the server waiting for longest makes room.
class Connections final : public httplib::TaskQueue {
public:
    static constexpr std::size_t largestCall = 64 << 10; // Bytes. The longest lists of the game take some thousands.

    // A connection as the HTTP library reads and writes it. By itself the library would take a head without end, and
    // wait for ever for one that comes a byte at a time.
    class Line final : public httplib::Stream {
    public:
        Line(int socket, Connections& all);
        // Closes the connection.
        ~Line() override;

        // Takes what has come of the request, and waits for nothing.
        enum class Progress { Incomplete, Whole, Hopeless };
        Progress TakeIn();
        // Says that nothing more comes, and waits until the client closes: what it has sent and nobody has read would
        // otherwise cost it the answer.
        void SeeOff();

        bool is_readable() const override;
        bool is_writable() const override;
        ssize_t read(char* bytes, std::size_t size) override;
        ssize_t write(const char* bytes, std::size_t size) override;
        void get_remote_ip_and_port(std::string&, int&) const override {}
        void get_local_ip_and_port(std::string&, int&) const override {}
        socket_t socket() const override { return descriptor; }

    private:
        friend Connections;
        using Time = std::chrono::steady_clock::time_point;

        bool Await(short event, Time latest) const;
        ssize_t Receive(char* bytes, std::size_t size, Time latest);

        const int descriptor;
        Connections& all;
        const Time requestDue;
        std::string request;         // What was taken in before it was answered.
        std::size_t requestSize = 0; // Unknown before its head is there.
        std::size_t requestRead = 0;
        std::size_t received = 0; // Bytes.
        bool isBroken = false;
        mutable std::atomic<Time> waitingSince = Time::max(); // For the client.
        std::atomic<bool> isDropped = false;
    };

    // `answer` runs on the request's thread.
    explicit Connections(std::function<void(Line&)> answer);
    ~Connections() override;

    // The library has accepted a connection. `exchange` gives its socket to `Receive`.
    void enqueue(std::function<void()> exchange) override { exchange(); }
    void Receive(int socket);
    // Whoever keeps the server waiting now is cut off.
    void shutdown() override;

private:
    using Lines = std::map<std::uint64_t, Line>; // By a rising number.

    Lines::iterator SlowestSender();
    void TakeInRequests();
    void TakeIn(std::uint64_t number);
    void Work();
    void JoinEnded();
    bool DropSlowest(Line::Time waitingSince);
    // Whoever has the line hears of its end, and lets go of it.
    static void Cut(const Line& line) { ::shutdown(line.descriptor, SHUT_RDWR); }

    const std::function<void(Line&)> answer;
    const int poller; // Watches those who are sending their requests.
    const int bell;   // Wakes the poller at the end.

    std::mutex mutex;
    Lines sending;
    Lines arrivals; // Whole requests that no thread has yet.
    std::uint64_t connected = 0;
    std::size_t idleThreads = 0;
    bool isClosing = false;
    std::condition_variable hasArrivals; // Or is closing.
    std::condition_variable isOver;      // A thread.
    std::map<std::thread::id, std::thread> threads;
    std::vector<std::thread::id> ended;
    std::set<Line*> lines;
    std::thread reception;
};

} // namespace orvane::sample
