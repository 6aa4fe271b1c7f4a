#pragma once

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "game/ui/Button.h"

namespace orvane {

class CharacterData;

// One member's card in the party editor: a big one for a main slot, a small one for a support.
class CharacterInfoController : public Component {
public:
    Signal<> Tapped;
    Signal<> Held;

    // Each for its own template. An absent member is an empty slot.
    void Initialize(const Shared<CharacterData>& member, bool isLeader);
    // An empty one takes no taps while the party has no leader.
    void InitializeSmall(const Shared<CharacterData>& member, int partyIndex, bool hasLeader);

    void OnCreate() override;

private:
    Part<Button> button;
};

} // namespace orvane
