#pragma once

// Links over UDP, made reliable by ENet.

#include "engine/net/Link.h"

namespace orvane {

// To "host:port".
std::unique_ptr<Link> ConnectOverUdp(std::string_view address);

// On the loopback address; port 0 takes a free one. Longer messages than `largestMessage` bytes never arrive from a
// peer, nor any of more than 1 MB at one. Throws when the port cannot be had.
std::unique_ptr<LinkHost> ListenOverUdp(int port, std::size_t mostPeers, std::size_t largestMessage);

} // namespace orvane
