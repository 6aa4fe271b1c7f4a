#pragma once

#include "engine/scene/Node.h"

namespace orvane {

class EffectManager;

// The pop-ups over one unit when buffs land on it. All buffs of one frame share a pop-up, in which their signs come one
// after another; so do all debuffs.
class BuffEffect : public Component {
public:
    explicit BuffEffect(EffectManager& effects);

    void AddBuff(int buffType, bool isDebuff);

private:
    struct PopUp {
        Handle<Node> effect;
        std::int64_t frame = 0;
        int signs = 0;
    };

    Routine ShowLater(Handle<Node> sign, float seconds);

    Handle<EffectManager> effects;
    PopUp buffs;
    PopUp debuffs;
};

} // namespace orvane
