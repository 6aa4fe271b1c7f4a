/*
 * Picks the transport by the address's prefix: `LocalHost::scheme` stays inside the process,
 * anything else goes over UDP.
 */
#include "engine/net/Link.h"

#include "engine/net/LocalHost.h"
#include "engine/net/UdpLink.h"

namespace orvane {

std::unique_ptr<Link> Link::Open(std::string_view address) {
    return address.starts_with(LocalHost::scheme) ? LocalHost::Connect(address) : ConnectOverUdp(address);
}

} // namespace orvane
