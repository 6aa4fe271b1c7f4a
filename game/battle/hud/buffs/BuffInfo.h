#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {

// The small plate under a unit that counts its buffs and its debuffs. It fades in with the first and out with the
// last. The template "status" carries it.
class BuffInfo : public Component {
public:
    // `feet` is where the unit stands.
    void SetCounts(int buffs, int debuffs, Vec2 feet);

    void OnCreate() override;

    struct Parts {
        Part<Node> buffArrow{"buffIcon"};
        Part<Text> buffCount{"buffText"};
        Part<Node> debuffArrow{"debuffIcon"};
        Part<Text> debuffCount{"debuffText"};
    };

private:
    Parts parts;
    bool isShown = false;
};

} // namespace orvane
