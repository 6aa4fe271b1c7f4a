#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"

#include <array>

namespace orvane {

class CharacterInfoController;
class GuardianInfoController;
struct Party;

// One page of the party editor: the cards of a party's three main members, its three supports and its guardian.
class CharaIconPanelController : public Component {
public:
    // After the members' slots, 0 to 5.
    static constexpr int guardianSlot = 6;

    // With the slot.
    Signal<int> Tapped;
    Signal<int> Held;

    void Show(const Party& party, int partyIndex);
    // Off, the cards take no touches.
    void InputActive(bool active);

    void OnCreate() override;

private:
    std::array<Handle<CharacterInfoController>, guardianSlot> cards;
    Handle<GuardianInfoController> guardianCard;
};

} // namespace orvane
