/*
 * Joins a host and a client through a relay on loopback that can drop datagrams or change its
 * port, and checks that messages arrive in order and that lines open, survive and end in time. All
 * of it runs on one thread: Await moves the relay and polls both ends in turn, so nothing passes
 * while a test does anything else. A test sets `passes` or calls ChangePort first, then sends and
 * awaits.
 */
#include "engine/net/UdpLink.h"

#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <chrono>
#include <functional>
#include <stdexcept>
#include <thread>

#include <unistd.h>

namespace orvane::test {
namespace {

using Clock = std::chrono::steady_clock;

// Between one client and a host: passes on what `passes` lets through.
class BadLine {
public:
    explicit BadLine(const std::string& address) {
        host.sin_port = htons(static_cast<std::uint16_t>(std::stoi(address.substr(address.find(':') + 1))));
        // Port 0 lets the system choose a free one, which getsockname then reads back.
        sockaddr_in own = client;
        if (bind(front, reinterpret_cast<const sockaddr*>(&own), sizeof own) != 0) throw std::runtime_error("no port");
        socklen_t size = sizeof own;
        getsockname(front, reinterpret_cast<sockaddr*>(&own), &size);
        port = ntohs(own.sin_port);
    }
    ~BadLine() {
        for (const int end : {front, back, former}) close(end);
    }
    BadLine(const BadLine&) = delete;
    BadLine& operator=(const BadLine&) = delete;

    std::string Address() const { return "127.0.0.1:" + std::to_string(port); }

    // The host hears the client from another port. What it sends to the former one still arrives, or is lost.
    void ChangePort(bool isFormerHeard) {
        // The socket in use becomes the former one, and the one before that is closed. If the
        // former is not to be heard, it is closed as well, and what the host still sends there is
        // lost.
        close(std::exchange(former, back));
        if (!isFormerHeard) close(std::exchange(former, -1));
        // Not bound, so it gets its own port with the first datagram sent.
        back = socket(AF_INET, SOCK_DGRAM, 0);
    }

    void Work() {
        // A longer datagram would be cut off here, so both ends have to stay within 4096 bytes.
        std::array<char, 4096> bytes;
        socklen_t size = sizeof client;
        // Also notes the sender in `client`, which is where the host's answers go. The relay thus
        // serves whoever spoke last.
        for (ssize_t count; (count = recvfrom(front, bytes.data(), bytes.size(), MSG_DONTWAIT,
                                              reinterpret_cast<sockaddr*>(&client), &size)) > 0;)
            if (passes({bytes.data(), std::size_t(count)}))
                sendto(back, bytes.data(), count, 0, reinterpret_cast<const sockaddr*>(&host), sizeof host);
        // The way back is not filtered: `passes` sees only what goes to the host. A former of -1
        // makes recv fail, which ends its loop.
        for (const int end : {back, former})
            for (ssize_t count; (count = recv(end, bytes.data(), bytes.size(), MSG_DONTWAIT)) > 0;)
                sendto(front, bytes.data(), count, 0, reinterpret_cast<const sockaddr*>(&client), sizeof client);
    }

    std::function<bool(std::string_view)> passes = [](auto) { return true; };

private:
    const int front = socket(AF_INET, SOCK_DGRAM, 0);
    int back = socket(AF_INET, SOCK_DGRAM, 0), former = -1;
    sockaddr_in client{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    // Copies the loopback address, so it has to be declared after `client`; the constructor adds
    // the port.
    sockaddr_in host = client;
    int port = 0;
};

class UdpLinkTest : public testing::Test {
protected:
    void SetUp() override { // Each end hears of it.
        ASSERT_TRUE(Await(LinkEvent::Kind::Opened));
        ASSERT_TRUE(Await(LinkEvent::Kind::Opened));
    }

    // Polls both ends until one of them hears that; nothing after twenty seconds.
    std::optional<LinkEvent> Await(LinkEvent::Kind kind) {
        // Events of other kinds are polled and dropped on the way, so a test has to await them in
        // the order in which they come.
        for (const auto latest = Clock::now() + std::chrono::seconds(20); Clock::now() < latest;) {
            line.Work();
            auto atHost = host->Poll(), atClient = client->Poll();
            if (atHost && atHost->kind == kind) return atHost;
            if (atClient && atClient->kind == kind) return atClient;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return std::nullopt;
    }

    static constexpr std::size_t largestMessage = 1000;
    // Each of these three needs the address of the one before it, so their order matters.
    std::unique_ptr<LinkHost> host = ListenOverUdp(0, 4, largestMessage);
    BadLine line{host->Address()};
    std::unique_ptr<Link> client = Link::Open(line.Address());
};

TEST_F(UdpLinkTest, AMessageThatIsLostAgainAndAgainHoldsUpTheNextForAMoment) {
    // The first five datagrams with "first" are lost and the sixth passes. "second" is never held
    // back by the line.
    line.passes = [lost = 0](std::string_view datagram) mutable { return !datagram.contains("first") || ++lost > 5; };
    client->Send("first");
    client->Send("second");
    const auto sent = Clock::now();
    // The order of sending is kept, although "second" could have arrived long before.
    EXPECT_EQ(Await(LinkEvent::Kind::Received).value().bytes, "first");
    EXPECT_EQ(Await(LinkEvent::Kind::Received).value().bytes, "second");
    EXPECT_LT(Clock::now() - sent, std::chrono::seconds(4));
}

// The former network mostly lasts for a while beside the new one.
TEST_F(UdpLinkTest, APhoneThatChangesNetworksKeepsItsLine) {
    for (const bool isFormerHeard : {true, false}) {
        SCOPED_TRACE(isFormerHeard);
        line.ChangePort(isFormerHeard);
        client->Send("here I am");
        const auto sent = Clock::now();
        // Without an event this compares empty bytes and fails, where value() would throw.
        ASSERT_EQ(Await(LinkEvent::Kind::Received).value_or(LinkEvent()).bytes, "here I am");
        // After the change of port the client still has the same number for the host.
        host->Send(1, "welcome back");
        EXPECT_EQ(Await(LinkEvent::Kind::Received).value().bytes, "welcome back");
        EXPECT_LT(Clock::now() - sent, std::chrono::seconds(3));
    }
}

// Nothing passes for longer than an open line may be silent. Then the first knock does, and what follows it is lost.
TEST_F(UdpLinkTest, AClientThatKnocksAtASilentLineIsThereSoonAfterItsEnd) {
    host->Close(1);
    client.reset();
    line.Work(); // What they still say is not for the next client.
    client = Link::Open(line.Address());
    // Three spans: 6.3 seconds in which nothing passes, 4 in which only the first datagram does,
    // and then a good line. Await's twenty seconds cover them all.
    const auto silence = Clock::now() + std::chrono::milliseconds(6300), losses = silence + std::chrono::seconds(4);
    line.passes = [=, hasKnocked = false](auto) mutable {
        // The exchange yields false just once, so exactly one datagram passes between silence and
        // losses.
        return Clock::now() > losses || (Clock::now() > silence && !std::exchange(hasKnocked, true));
    };
    EXPECT_TRUE(Await(LinkEvent::Kind::Opened)); // By the client.
    EXPECT_TRUE(Await(LinkEvent::Kind::Opened));
    // Counted from the end of the losses, so long pauses between attempts would show.
    EXPECT_LT(Clock::now() - losses, std::chrono::seconds(2));
}

TEST_F(UdpLinkTest, ALineThatFallsSilentIsLost) {
    // Only the client's datagrams vanish; the host's still get through, and the line must end all
    // the same.
    line.passes = [](auto) { return false; };
    client->Send("anybody?");
    const auto sent = Clock::now();
    EXPECT_TRUE(Await(LinkEvent::Kind::Closed));
    EXPECT_LT(Clock::now() - sent, std::chrono::seconds(8));
}

TEST_F(UdpLinkTest, AHostSendsLongerMessagesThanItTakes) {
    // 50,000 bytes, fifty times what the host accepts and more than the relay's buffer, so the
    // message has to travel in pieces.
    const std::string list(largestMessage * 50, 'x');
    host->Send(1, list);
    EXPECT_EQ(Await(LinkEvent::Kind::Received).value().bytes, list);
}

} // namespace
} // namespace orvane::test
