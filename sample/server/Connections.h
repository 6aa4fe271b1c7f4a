#pragma once

#include <httplib.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

namespace orvane::sample {

// Everybody who is connected over HTTP. Each has a thread, so that nobody waits for another's slow line; it stays a
// while for the next who come. When all places are taken, whoever has kept the server waiting for longest makes room.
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

        // False when it does not become a request.
        bool ReceiveHead();
        // Says that nothing more comes. True when the client has read everything and then closes; one that breaks the
        // connection off, or is gone, may have read nothing.
        bool SeeOff();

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
        std::string head;
        std::size_t headTaken = 0;
        std::size_t received = 0; // Bytes.
        bool isBroken = false;
        mutable std::atomic<Time> waitingSince = Time::max(); // For the client.
        std::atomic<bool> isDropped = false;
    };

    void enqueue(std::function<void()> exchange) override;
    // Whoever keeps the server waiting now is cut off.
    void shutdown() override;

private:
    void Work();
    void JoinEnded();
    bool DropSlowest(Line::Time waitingSince);

    std::mutex mutex;
    std::deque<std::function<void()>> arrivals; // No thread has them yet.
    std::size_t connected = 0;                  // With the arrivals.
    std::size_t idleThreads = 0;
    bool isClosing = false;
    std::condition_variable hasArrivals; // Or is closing.
    std::condition_variable isOver;      // A connection, or a thread.
    std::map<std::thread::id, std::thread> threads;
    std::vector<std::thread::id> ended;
    std::set<Line*> lines;
};

} // namespace orvane::sample
