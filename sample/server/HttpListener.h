#pragma once

#include "game/server/records/Envelope.h"
#include "sample/server/Connections.h"

#include <httplib.h>

#include <thread>

namespace orvane::sample {

// The HTTP library's server, within limits that hold against any client.
class HttpListener : public httplib::Server {
public:
    static constexpr const char* host = "127.0.0.1";

    ~HttpListener() override;

    // Gives the port; 0 takes any that is free.
    int Start(int port);

    // The form in which every call of the game comes.
    static api::CommonRequest ReadForm(const httplib::Request& request, const httplib::ContentReader& reader);

private:
    bool process_and_close_socket(socket_t socket) override;
    void Answer(Connections::Line& line);

    Connections* connections = nullptr; // While it listens.
    std::thread thread;
};

} // namespace orvane::sample
