#pragma once

#include "engine/ui/ScrollArea.h"

namespace orvane {

// The list of small banners. When a drag ends it snaps to the nearest slot, and reports the group that is then in the
// frame. Its items are named with their group's number.
class LotteryScrollRect : public ScrollArea {
public:
    static constexpr float slotHeight = 130;
    static constexpr float firstSlotY = 273; // The content's position with the first item in the frame.

    // Takes the content's active children as its items. `frameY` is where on the canvas the current one stands.
    void Initialize(float frameY);
    void SetChangeCurrentGachaCallBack(Callback<int> callback) { onChangeCurrent = std::move(callback); }
    // Brings the item at that local y into the frame, and reports nothing.
    void SetScrollPositionY(float y);

    // A list of one does not move.
    bool TakesDrags() const override { return items.size() > 1; }
    void OnDragEnd(const PointerInfo& pointer) override;
    void OnWheel(Vec2 notches) override;

private:
    void SettleNear(float y);

    std::vector<Handle<Node>> items;
    float selectPosition = 0;
    Callback<int> onChangeCurrent;
};

} // namespace orvane
