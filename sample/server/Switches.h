#pragma once

#include "game/server/records/Envelope.h"

#include <expected>

namespace orvane::sample {

// What an operator decides while people play.
struct Switches {
    // From JSON with members of these names. Whatever can't be meant is an error: nobody would see that it does
    // nothing.
    static std::expected<Switches, std::string> Read(std::string_view json);

    api::Maintenance maintenance; // Every call but "title/get" and "multi/end" fails, unless its type is 0.
    std::string newVersion;       // Clients below it, such as "1.1.0", are told to update. Empty: all are welcome.
    int termsVersion = 1;         // Whoever has agreed to a lower one is asked anew.
};

} // namespace orvane::sample
