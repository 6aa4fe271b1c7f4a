#pragma once

#include "engine/base/Handle.h"

#include <string_view>
#include <unordered_set>
#include <vector>

namespace orvane {

class Node;

// The search for a path of names, such as "Start/Group", below one node or, if need be, one after another. It looks at
// each place once, however often the names repeat and however wide the search becomes.
class PartSearch {
public:
    explicit PartSearch(std::string_view path) : path(path) {}

    // The shallowest wins, then the first; aliases count as children.
    Handle<Node> Below(const Node& top);
    // The path may begin with the node's own name.
    Handle<Node> At(Node& top);

    // How many nodes it has looked at. To remember one takes as long as to look at five.
    std::size_t Effort() const { return effort; }

private:
    void Prepare();
    Handle<Node> Search(const Node& top, std::size_t name);
    Handle<Node> Follow(Node& match, std::size_t name);

    std::string_view path;
    std::vector<std::string_view> names;                    // Of the path. Most parts are found without.
    const Node* searched = nullptr;                         // All below it, from the first name on.
    std::vector<std::unordered_set<const Node*>> fruitless; // Likewise, from each later one on.
    std::size_t effort = 0;
};

} // namespace orvane
