/*
 * Searches breadth-first for one name of the path after another: `Search` hands each match to
 * `Follow`, which returns it or searches below it for the next name. What was looked through in
 * vain is remembered, so a caller can go on from a wider scope without repeating it.
 */
#include "engine/scene/PartSearch.h"

#include "engine/base/Parsing.h"
#include "engine/scene/Node.h"

namespace orvane {

void PartSearch::Prepare() {
    if (!names.empty()) return;
    names = SplitAt(path, '/');
    fruitless.resize(names.size());
}

Handle<Node> PartSearch::Below(const Node& top) {
    if (top.aliases.empty()) {
        effort += top.children.size();
        if (const Handle<Node> direct = top.Child(path)) return direct;
    }
    Prepare();
    const Handle<Node> found = Search(top, 0);
    searched = &top;
    return found;
}

Handle<Node> PartSearch::At(Node& top) {
    Prepare();
    return top.Name() == names.front() ? Follow(top, 0) : nullptr;
}

Handle<Node> PartSearch::Search(const Node& top, std::size_t name) {
    std::vector<const Node*> queue{&top};
    for (std::size_t next = 0; next < queue.size(); ++next) {
        const Node& node = *queue[next];
        // Marked before its children are looked at, so aliases that lead back here cannot make the
        // search go round.
        if (name > 0 && !fruitless[name].insert(&node).second) continue;
        effort += node.aliases.size() + node.children.size() + (name > 0 ? 5 : 0);
        for (const Node::Alias& alias : node.aliases)
            if (alias.name == names[name] && alias.target)
                if (const Handle<Node> found = Follow(*alias.target, name)) return found;
        for (Node* child : node.children) {
            if (child->name == names[name])
                if (const Handle<Node> found = Follow(*child, name)) return found;
            // The top of the previous `Below` is still compared by name, but what lies below it
            // was searched from the first name on.
            if (name > 0 || child != searched) queue.push_back(child);
        }
    }
    return nullptr;
}

Handle<Node> PartSearch::Follow(Node& match, std::size_t name) {
    return name + 1 == names.size() ? Handle(match) : Search(match, name + 1);
}

} // namespace orvane
