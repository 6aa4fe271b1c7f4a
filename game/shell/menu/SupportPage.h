#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// The web pages for a player in need, whose addresses the server names as the title opens.
enum class SupportPage { Terms, Inquiry };

// Opens it. When the title's request has failed, so that no address is known, the server is asked again.
Task<> OpenSupportPage(SupportPage page);

} // namespace orvane
