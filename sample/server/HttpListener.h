#pragma once

#include "game/server/records/Envelope.h"

#include <httplib.h>

#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

namespace orvane::sample {

// The HTTP library's server, as a game on the same machine or a proxy needs it. The library's own reception ends at
// most failures to accept a connection. This one goes on, also when it can have no further thread.
class HttpListener : public httplib::Server {
public:
    static constexpr const char* host = "127.0.0.1";

    // Whoever is being answered has a moment to read it.
    ~HttpListener() override;

    // Gives the port; 0 takes any that is free.
    int Start(int port);

    // The form in which every call of the game comes.
    static api::CommonRequest ReadForm(const httplib::Request& request, const httplib::ContentReader& reader);

private:
    void Serve();
    void WaitWithAnother();
    void Answer(int socket);

    std::mutex mutex; // Guards what follows.
    std::vector<std::thread> threads;
    std::size_t waiting = 0; // Of these, for a client.
    bool isClosing = false;
    std::set<int> lines; // The sockets of those who are being answered.
    std::condition_variable changed;
};

} // namespace orvane::sample
