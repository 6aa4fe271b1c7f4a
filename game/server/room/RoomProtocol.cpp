/*
 * Turns requests and notices into bytes and back, leaving the layout to the packing templates.
 */
#include "game/server/room/RoomProtocol.h"

#include "game/server/room/Packing.h"

namespace orvane::relay {

std::string Encode(const Request& request) {
    return Pack(request);
}

std::string Encode(const Notice& notice) {
    return Pack(notice);
}

std::optional<Request> DecodeRequest(std::string_view bytes) {
    // Exactly 16384 bytes still pass; one more gives nothing before any unpacking.
    return bytes.size() <= largestRequest ? Unpack<Request>(bytes) : std::nullopt;
}

std::optional<Notice> DecodeNotice(std::string_view bytes) {
    return Unpack<Notice>(bytes);
}

} // namespace orvane::relay
