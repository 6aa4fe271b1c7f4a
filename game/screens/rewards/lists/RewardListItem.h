#pragma once

#include "game/ui/list/WindowListItemBase.h"

namespace orvane {

class CharacterIconFrame;
class WeaponIconFrame;

// A row that offers or records one reward. The icon frames' archive must be loaded.
class RewardListItem : public WindowListItemBase {
protected:
    // Characters, guardians and weapons come in their frames, everything else as a plain icon.
    void ShowReward(int resourceType, int id, std::string_view name, int number);

private:
    bool ShowFrame(int resourceType, int id);
    template <class Frame> Frame& UseFrame(Handle<Frame>& frame);

    // Made when first needed, and kept for whatever the row shows later.
    Handle<CharacterIconFrame> unitFrame;
    Handle<WeaponIconFrame> weaponFrame;
    Handle<Node> shownFrame;
};

} // namespace orvane
