#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// What happened on a link.
struct LinkEvent {
    enum class Kind { Opened, Received, Closed };

    Kind kind;
    std::uint32_t peer = 0; // Which of a host's links; numbers are not reused.
    std::string bytes;
};

// A connection to a host over which whole messages arrive in order, or else the connection ends. Nothing blocks, and
// nothing moves unless it is polled. It is closed when it is destroyed.
class Link {
public:
    // "127.0.0.1:8650" over UDP, or the address of a `LocalHost`. A host that cannot be reached shows as `Closed`.
    static std::unique_ptr<Link> Open(std::string_view address);
    virtual ~Link() = default;

    // From `Opened` on. A message is not empty.
    virtual void Send(std::string_view bytes) = 0;
    virtual std::optional<LinkEvent> Poll() = 0;
};

// The other end of any number of links.
class LinkHost {
public:
    virtual ~LinkHost() = default;

    virtual std::string Address() const = 0;
    virtual void Send(std::uint32_t peer, std::string_view bytes) = 0;
    // No `Closed` follows on this side.
    virtual void Close(std::uint32_t peer) = 0;
    virtual std::optional<LinkEvent> Poll() = 0;
};

} // namespace orvane
