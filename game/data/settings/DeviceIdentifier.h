#pragma once

#include "engine/base/Routine.h"

#include <string>
#include <string_view>

namespace orvane {

// The text by which the server knows this installation. It is made once and kept in the local settings; an enciphered
// backup in the data folder brings it back when those are lost. Whoever has it can log in, so it is never logged.
class DeviceIdentifier {
public:
    // Makes sure that there is an identifier, and gives its device id: its digest in groups of 6-7-6-7-6 digits.
    static std::string GetDeviceId();
    // No caller yet. Replaces the identifier by a new one, which is a new account to the server.
    static std::string CreateDeviceId();

    // False when the device has no room for it: the next start would then be another player's.
    static Task<bool> IsKept();

    static std::string GetUniqueIdentifier();
    static void SetUniqueIdentifier(std::string_view identifier);
};

} // namespace orvane
