/*
 * Makes `Tag` available to templates and finds tagged nodes by walking the trees, without an index
 * to keep up to date.
 */
#include "engine/scene/Tag.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/World.h"

namespace orvane {

namespace {
const auto tagElement = ElementType::Behaviour<Tag>("Tag");
}

std::vector<Handle<Node>> Tag::FindActive(std::string_view word) {
    std::vector<Handle<Node>> nodes;
    // A node with two tags of the same word is listed twice.
    for (const Node* top : {&World::Current().Root(), &World::Current().Unplaced()})
        for (const Handle<Tag>& tag : top->GetAllBelow<Tag>(Search::ActiveOnly))
            if (tag->word == word) nodes.emplace_back(tag->GetNode());
    return nodes;
}

void Tag::Read(const Attributes& attributes) {
    word = attributes.String("word");
}

} // namespace orvane
