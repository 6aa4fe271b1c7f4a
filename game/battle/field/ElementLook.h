#pragma once

#include "engine/base/Color.h"

#include <string_view>

namespace orvane {

// How an element shows on the battlefield.
struct ElementLook {
    std::string_view word; // In the names of templates and parts; empty for what is none of the five.
    Color color;

    // By `CommonConstant::ATTRIBUTE`.
    static constexpr ElementLook Of(int attribute) {
        switch (attribute) {
        case 1: return {"Fire", Color::FromHex(0x8B101E)};
        case 2: return {"Water", Color::FromHex(0x0D64BC)};
        case 3: return {"Wind", Color::FromHex(0x00D258)};
        case 5: return {"Light", Color::FromHex(0xD5A71E)};
        case 6: return {"Darkness", Color::FromHex(0x8300E5)};
        default: return {{}, Color::FromHex(0x8FA3CB)};
        }
    }
};

} // namespace orvane
