#pragma once

#include <string>
#include <vector>

namespace orvane {

// What the packed content lacks for the code that reads it: a template that does not build, an attribute that nobody
// reads, a part that a screen looks for. Opens every archive in the current world.
std::vector<std::string> ProblemsInContent();

} // namespace orvane
