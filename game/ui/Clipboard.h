#pragma once

#include "engine/platform/Platform.h"

namespace orvane {

// Lets the player copy an id or a hand-over code.
class Clipboard {
public:
    static void SetText(std::string_view text) { Platform::SetClipboardText(text); }
};

} // namespace orvane
