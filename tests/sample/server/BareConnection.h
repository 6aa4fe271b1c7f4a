#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <stdexcept>
#include <string>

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
    // All that comes until the server says goodbye.
    std::string ReadAll() const {
        std::string all;
        std::array<char, 4096> piece;
        for (ssize_t count; (count = recv(descriptor, piece.data(), piece.size(), 0)) > 0;)
            all.append(piece.data(), count);
        return all;
    }
    // It will end with a reset instead of a goodbye.
    void EndWithAReset() const {
        const linger atOnce{.l_onoff = 1, .l_linger = 0};
        setsockopt(descriptor, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
    }

private:
    int descriptor;
};

} // namespace orvane::test
