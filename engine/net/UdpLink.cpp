#include "engine/net/UdpLink.h"

#include "engine/base/Parsing.h"
#include "engine/jobs/Job.h"

#include <enet/enet.h>
#include <enet/time.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <random>
#include <span>
#include <unordered_map>
#include <unordered_set>
#include <utility>

namespace orvane {
namespace {

using Kind = LinkEvent::Kind;
using Socket = std::unique_ptr<ENetHost, decltype(&enet_host_destroy)>;

constexpr std::size_t largestFromHost = 1 << 20; // Bytes.
constexpr std::size_t messagesWaiting = 16;      // Of the largest size, from one peer.
// Bytes, with what each message needs besides. All peers of a host share them, and who is further behind is given up.
constexpr std::size_t mostUnread = 128 << 20, besides = 200;
// Milliseconds.
constexpr enet_uint32 longestSilence = 6000; // After which a peer is given up.
constexpr enet_uint32 longestWait = 200;     // For an answer, before a message is sent again.
constexpr enet_uint32 briefSilence = 500;    // Without an answer, after which a client says where it is.

// ENet's own disconnection overtakes the messages before it, and they are lost. This one keeps its place.
constexpr std::string_view goodbye = "";

// A phone that changes networks speaks from a new address, to which ENet would not listen. So a client that gets no
// answer sends this datagram, and the host answers it from then on where that came from. ENet takes it for a compressed
// one and drops it.
struct Whereabouts {
    enet_uint16 mark = 0xFFFF;
    enet_uint16 peer = 0;       // The host's number for it, in network order.
    enet_uint32 connection = 0; // Its secret, which the client has chosen.
};

// ENet calls it with each datagram; 1 keeps that from it.
int HearWhereabouts(ENetHost* socket, ENetEvent*) {
    Whereabouts told;
    if (socket->receivedDataLength != sizeof told) return 0;
    std::memcpy(&told, socket->receivedData, sizeof told);
    if (told.mark != Whereabouts().mark) return 0;
    const std::size_t place = ENET_NET_TO_HOST_16(told.peer);
    if (place >= socket->peerCount) return 1;
    ENetPeer& peer = socket->peers[place];
    if (peer.state == ENET_PEER_STATE_CONNECTED && peer.connectID == told.connection)
        peer.address = socket->receivedAddress;
    return 1;
}

Socket OpenSocket(const ENetAddress* address, std::size_t peers, std::size_t largestMessage) {
    [[maybe_unused]] static const int once = enet_initialize();
    Socket socket(enet_host_create(address, peers, 1, 0, 0), enet_host_destroy);
    if (socket) {
        socket->maximumPacketSize = largestMessage;
        socket->maximumWaitingData = largestMessage * messagesWaiting;
        socket->randomSeed = std::random_device()(); // Each connection's secret follows from it.
    }
    return socket;
}

// Counts its bytes as `unread` until the peer has them, or is gone.
void SendTo(ENetPeer& peer, std::string_view bytes, std::size_t* unread = nullptr) {
    ENetPacket* packet = enet_packet_create(bytes.data(), bytes.size(), ENET_PACKET_FLAG_RELIABLE);
    if (!packet) return;
    if (unread) {
        *unread += bytes.size() + besides;
        packet->userData = unread;
        packet->freeCallback = [](ENetPacket* sent) {
            *static_cast<std::size_t*>(sent->userData) -= sent->dataLength + besides;
        };
    }
    if (enet_peer_send(&peer, 0, packet) != 0) enet_packet_destroy(packet);
}

// ENet waits twice as long after each loss, and what was sent later waits with the lost message. Where a line loses
// much, that stops it for half a minute. Here no message waits longer than an answer takes; before the first one, that
// is half a second.
void ResendSoon(ENetPeer& peer) {
    const enet_uint32 longest = std::max(longestWait, peer.roundTripTime);
    for (ENetListIterator each = enet_list_begin(&peer.sentReliableCommands);
         each != enet_list_end(&peer.sentReliableCommands); each = enet_list_next(each)) {
        auto& sent = *reinterpret_cast<ENetOutgoingCommand*>(each);
        sent.roundTripTimeout = std::min(sent.roundTripTimeout, longest);
        const enet_uint32 due = sent.sentTime + sent.roundTripTimeout;
        if (ENET_TIME_LESS(due, peer.nextTimeout)) peer.nextTimeout = due;
    }
}

// Reads the socket only when nothing is left of the last reading.
std::optional<ENetEvent> NextEvent(ENetHost& socket) {
    ENetEvent event;
    if (enet_host_check_events(&socket, &event) > 0 || enet_host_service(&socket, &event, 0) > 0) return event;
    return std::nullopt;
}

LinkEvent Translate(const ENetEvent& event, std::uint32_t peer) {
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) return {Kind::Closed, peer};
    if (event.type == ENET_EVENT_TYPE_CONNECT) {
        enet_peer_timeout(event.peer, 0, longestSilence, longestSilence);
        event.peer->earliestTimeout = 0; // While it knocked, it may have been silent for longer.
        return {Kind::Opened, peer};
    }
    const std::unique_ptr<ENetPacket, decltype(&enet_packet_destroy)> packet(event.packet, enet_packet_destroy);
    return {Kind::Received, peer, std::string(packet->data, packet->data + packet->dataLength)};
}

using Address = std::optional<ENetAddress>;

class UdpLink final : public Link {
public:
    // "host:port". A name is looked up beside the frames, which a slow name server would stop.
    explicit UdpLink(std::string_view text) {
        const std::size_t colon = text.rfind(':');
        const auto port = colon == text.npos ? std::nullopt : ParseNumber<std::uint16_t>(text.substr(colon + 1));
        const std::string name(text.substr(0, colon));
        ENetAddress place{.port = port.value_or(0)};
        if (port && enet_address_set_host_ip(&place, name.c_str()) == 0)
            address = place;
        else if (port)
            lookUp.emplace(Workplace::Waiting, [place, name] mutable {
                return enet_address_set_host(&place, name.c_str()) == 0 ? Address(place) : std::nullopt;
            });
    }

    ~UdpLink() override {
        if (host && host->state != ENET_PEER_STATE_CONNECTED)
            enet_peer_disconnect_now(host, 0);
        else
            Send(goodbye);
    }

    void Send(std::string_view bytes) override {
        if (!host) return;
        SendTo(*host, bytes);
        enet_host_flush(&*socket); // The next poll is a frame away.
    }

    std::optional<LinkEvent> Poll() override {
        if (lookUp && !lookUp->IsDone()) return std::nullopt;
        if (lookUp) address = std::exchange(lookUp, std::nullopt)->Wait();
        if (const Address found = std::exchange(address, std::nullopt); found && socket)
            host = enet_host_connect(&*socket, &*found, 1, 0);
        if (!host) return LinkEvent{Kind::Closed};
        const auto event = NextEvent(*socket);
        if (!event) {
            ResendSoon(*host);
            TellWhereabouts();
            return std::nullopt;
        }
        if (event->type == ENET_EVENT_TYPE_DISCONNECT) host = nullptr;
        return Translate(*event, 0);
    }

private:
    // What it hears is no sign that it is heard: the host may speak to a former network, which lasts for a while.
    void TellWhereabouts() {
        const enet_uint32 now = enet_time_get(), lastAnswer = host->lastReceiveTime; // To a message or a ping.
        if (host->state != ENET_PEER_STATE_CONNECTED) return;
        if (now - lastAnswer < briefSilence || now - lastTold < briefSilence) return;
        lastTold = now;
        Whereabouts told{.peer = ENET_HOST_TO_NET_16(host->outgoingPeerID), .connection = host->connectID};
        const ENetBuffer datagram{&told, sizeof told};
        enet_socket_send(socket->socket, &host->address, &datagram, 1);
    }

    Socket socket = OpenSocket(nullptr, 1, largestFromHost);
    enet_uint32 lastTold = 0; // Where it is.
    Address address;          // Until it is connected to.
    std::optional<Job<Address>> lookUp;
    ENetPeer* host = nullptr; // The socket's.
};

class UdpHost final : public LinkHost {
public:
    explicit UdpHost(Socket socket) : socket(std::move(socket)) {}

    ~UdpHost() override {
        for (const auto& [number, peer] : peers) enet_peer_disconnect_now(peer.link, 0);
    }

    std::string Address() const override { return fmt::format("127.0.0.1:{}", socket->address.port); }

    void Send(std::uint32_t number, std::string_view bytes) override {
        const auto found = peers.find(number);
        if (found == peers.end()) return;
        Peer& peer = found->second;
        if (peer.unread + bytes.size() > mostUnread / peers.size())
            return enet_peer_disconnect(peer.link, 0); // Shows as `Closed`.
        // ENet has one limit for both ways, and sends nothing that is longer.
        const std::size_t largestMessage = std::exchange(socket->maximumPacketSize, largestFromHost);
        SendTo(*peer.link, bytes, &peer.unread);
        socket->maximumPacketSize = largestMessage;
    }

    void Close(std::uint32_t number) override {
        const auto peer = peers.extract(number);
        if (!peer) return;
        numbers.erase(peer.mapped().link);
        enet_peer_disconnect_now(peer.mapped().link, 0);
    }

    std::optional<LinkEvent> Poll() override {
        const auto event = NextEvent(*socket);
        if (!event) {
            for (const auto& [number, peer] : peers) ResendSoon(*peer.link);
            TendKnockers();
            return std::nullopt;
        }
        if (event->type == ENET_EVENT_TYPE_CONNECT) peers[numbers[event->peer] = ++opened].link = event->peer;
        const auto known = numbers.find(event->peer);
        const std::uint32_t number = known == numbers.end() ? 0 : known->second;
        LinkEvent happened = Translate(*event, number);
        if (happened.kind == Kind::Received && happened.bytes == goodbye) happened.kind = Kind::Closed;
        if (happened.kind == Kind::Closed) Close(number);
        return happened;
    }

private:
    struct Peer {
        ENetPeer* link = nullptr;
        std::size_t unread = 0; // Bytes that it has not confirmed.
    };

    // Whoever knocks and says no more keeps a place as long as a silent peer. When many do, a moment has to be enough.
    void TendKnockers() {
        constexpr std::chrono::milliseconds moment{200};
        const auto now = std::chrono::steady_clock::now();
        if (now - lastLook < moment) return;
        lastLook = now;
        std::unordered_set<ENetPeer*> knocking;
        for (ENetPeer& peer : std::span(socket->peers, socket->peerCount)) {
            if (peer.state != ENET_PEER_STATE_ACKNOWLEDGING_CONNECT) continue;
            knocking.insert(&peer);
            enet_peer_timeout(&peer, 0, longestSilence, longestSilence);
            ResendSoon(peer);
        }
        if (knocking.size() > socket->peerCount / 4)
            std::erase_if(knocking, [this](ENetPeer* peer) {
                if (knockers.contains(peer)) enet_peer_reset(peer);
                return peer->state == ENET_PEER_STATE_DISCONNECTED;
            });
        knockers = std::move(knocking);
    }

    Socket socket;
    std::chrono::steady_clock::time_point lastLook;
    std::unordered_set<ENetPeer*> knockers; // At the last look.
    std::unordered_map<std::uint32_t, Peer> peers;
    std::unordered_map<ENetPeer*, std::uint32_t> numbers;
    std::uint32_t opened = 0;
};

} // namespace

std::unique_ptr<Link> ConnectOverUdp(std::string_view address) {
    return std::make_unique<UdpLink>(address);
}

std::unique_ptr<LinkHost> ListenOverUdp(int port, std::size_t mostPeers, std::size_t largestMessage) {
    ENetAddress address{.port = static_cast<enet_uint16>(port)};
    enet_address_set_host_ip(&address, "127.0.0.1");
    Socket socket = OpenSocket(&address, mostPeers, largestMessage);
    if (!socket)
        throw std::system_error(errno, std::generic_category(), fmt::format("Cannot listen on UDP port {}", port));
    socket->intercept = HearWhereabouts;
    return std::make_unique<UdpHost>(std::move(socket));
}

} // namespace orvane
