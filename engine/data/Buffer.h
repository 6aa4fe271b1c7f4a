#pragma once

#include <string>

namespace orvane {

// Room for the bytes of a file, all zero. Megabytes are asked for in large pages: handing them over in small ones takes
// the system longer than reading them does.
std::string BufferOf(std::size_t size);

} // namespace orvane
