#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <string_view>

namespace orvane::test {

// A connection to the sample server that does what no HTTP client would. It closes when it is destroyed.
class BareConnection {
public:
    explicit BareConnection(int port) : descriptor(socket(AF_INET, SOCK_STREAM, 0)) {
        const sockaddr_in address{
            .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        if (connect(descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
            throw std::runtime_error("The server cannot be reached");
    }
    ~BareConnection() { close(descriptor); }
    BareConnection(const BareConnection&) = delete;
    BareConnection& operator=(const BareConnection&) = delete;

    void Send(std::string_view bytes) const { send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    // Returns when something has arrived, and leaves it unread.
    void AwaitAnswer() const {
        pollfd arrival{descriptor, POLLIN, 0};
        poll(&arrival, 1, -1);
    }

private:
    int descriptor;
};

} // namespace orvane::test
