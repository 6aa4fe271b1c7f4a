#pragma once

#include "engine/scene/Node.h"

namespace orvane {

// A word on a node, by which nodes of one sort are found wherever they are.
class Tag : public Component {
public:
    explicit Tag(std::string word = {}) : word(std::move(word)) {}

    // The active nodes that carry it, in tree order; those without a parent last.
    static std::vector<Handle<Node>> FindActive(std::string_view word);

    void Read(const Attributes& attributes) override;

private:
    std::string word;
};

} // namespace orvane
