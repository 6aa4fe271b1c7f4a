#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// On a list's viewport: the sheet behind the list is no higher than its rows need, so that a short list leaves the
// background free. `<FitSheet sheet="Sheet" least="200" empty="340"/>`; without a name it is what the scroll area lies
// in. The sheet has its pivot at its top, and a size of its own.
class FitSheet : public Component {
public:
    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnEnable() override { RequestLayout(); }
    void OnShapeChanged() override { RequestLayout(); }
    void OnLayout() override;

private:
    float ShownHeight() const;

    Handle<Node> sheet;
    float least = 0; // Of the rows' room, for what stands beside them.
    float empty = 0; // Likewise while there are none, for the text that says so.
    float fullSheet = 0;
    float fullRoom = 0;
};

} // namespace orvane
