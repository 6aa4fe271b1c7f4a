#pragma once

#include <string_view>

namespace orvane {

class Node;

// Builds a template of the open archives, without a parent. A missing one throws, and so ends the script that asked:
// it would otherwise wait for an answer to something that the player has never seen.
Node& InstantiateForTutorial(std::string_view templateName);

} // namespace orvane
