#pragma once

#include "engine/base/Markup.h"
#include "engine/scene/Node.h"

namespace orvane {

// A scrolling list of lines, of which the last one tapped is marked: the template "DebugList".
class ChoiceList : public Component {
public:
    // A line without an action cannot be chosen.
    void Add(const Markup& label, Callback<> onChosen = nullptr);
    void Clear();
    int Count() const { return static_cast<int>(lines.size()); }

    // As a tap does.
    void Choose(int index);
    // Without its action.
    void Mark(int index);

private:
    struct Line {
        Handle<Node> node;
        Callback<> onChosen;
    };

    std::vector<Line> lines;
};

} // namespace orvane
