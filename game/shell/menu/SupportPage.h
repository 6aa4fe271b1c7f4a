#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// The web pages whose addresses the server names as the title opens.
enum class SupportPage { Terms, Inquiry, News };

// Opens it. When the title's request has failed, so that its address is not known, the server is asked again.
Task<> OpenSupportPage(SupportPage page);

} // namespace orvane
