#pragma once

#include <string_view>

namespace orvane {

// Makes dotted versions comparable. Only versions with the same number of parts compare meaningfully.
class VersionString {
public:
    // "2" is 2, "1.2" is 0x10002, "1.2.3" and "1.2.3b" are 0x1002003. Anything else is -1.
    static int ConvertToInt(std::string_view version);
    // 1 when `latest` is newer, -1 when it is older, else 0.
    static int CompareVersion(std::string_view latest, std::string_view current);
};

} // namespace orvane
