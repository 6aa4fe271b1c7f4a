#pragma once

#include "engine/net/Link.h"

#include <functional>
#include <map>

namespace orvane {

// A host for links inside the process, on a clock that its owner moves. Its lines can be made slow. The host and all
// its links belong to one thread.
class LocalHost final : public LinkHost {
public:
    static constexpr std::string_view scheme = "local:";

    LocalHost();
    ~LocalHost() override;
    static std::unique_ptr<Link> Connect(std::string_view address);

    std::string Address() const override { return address; }
    void Send(std::uint32_t peer, std::string_view bytes) override;
    void Close(std::uint32_t peer) override;
    std::optional<LinkEvent> Poll() override;

    void Advance(double seconds);
    // `delay` gives the seconds that each message takes. None overtakes another.
    void SetDelay(std::function<double()> delay);
    // While it is not reachable, new links fail.
    void SetReachable(bool value) { isReachable = value; }

private:
    struct Weather;
    struct Line;
    class End;

    std::string address;
    std::shared_ptr<Weather> weather;
    std::map<std::uint32_t, std::shared_ptr<Line>> lines;
    std::uint32_t opened = 0;
    bool isReachable = true;
};

} // namespace orvane
