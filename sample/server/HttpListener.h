#pragma once

#include "game/server/records/Envelope.h"

#include <httplib.h>

#include <functional>
#include <thread>

namespace orvane::sample {

// The HTTP library's server, set up to start and stop within a millisecond.
class HttpListener : public httplib::Server {
public:
    static constexpr const char* host = "127.0.0.1";

    ~HttpListener() override;

    // Gives the port; 0 takes any that is free.
    int Start(int port);

    // The form in which every call of the game comes.
    static api::CommonRequest ReadForm(const httplib::Request& request, const httplib::ContentReader& reader);
    // `report` is called once, when the exchange is over: false when the client had hung up, or did not read on.
    static void SendAndReport(httplib::Response& response, std::string body, const char* type,
                              std::function<void(bool wasSent)> report);

private:
    std::thread thread;
};

} // namespace orvane::sample
