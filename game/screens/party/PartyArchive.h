#pragma once

namespace orvane {

// Holds every template of the party screen.
inline constexpr char partyArchive[] = "ab/ui/party/party.ab";

} // namespace orvane
