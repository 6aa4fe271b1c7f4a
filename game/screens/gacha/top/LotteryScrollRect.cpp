/*
 * Makes the list of small banners rest on whole slots and reports the group it stops at. Drag end
 * and wheel both lead to SettleNear, which moves the content, stops it and calls the callback.
 * Initialize must have collected the items first.
 */
#include "game/screens/gacha/top/LotteryScrollRect.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto lotteryScrollRectElement = ElementType::Part<LotteryScrollRect>("LotteryScrollRect");

} // namespace

void LotteryScrollRect::Initialize(float frameY) {
    selectPosition = frameY;
    items.clear();
    for (Node* child : Content()->Children())
        if (child->IsActive()) items.emplace_back(child);
}

// An item at local y -200 with the frame at 100 puts the content at 300, and 300 - 200 = 100 is
// the frame.
void LotteryScrollRect::SetScrollPositionY(float y) {
    Content()->SetWorldPosition({Content()->WorldPosition().x, selectPosition - y});
}

void LotteryScrollRect::OnDragEnd(const PointerInfo& pointer) {
    if (!IsDragging()) return;
    ScrollArea::OnDragEnd(pointer);
    SettleNear(Content()->Position().y);
}

// A notch is a slot, so that the list never rests between two.
void LotteryScrollRect::OnWheel(Vec2 notches) {
    // Only the sign of the notch counts: 3 notches move one slot of 130, just as 1 does.
    if (TakesDrags() && !IsDragging() && notches.y != 0)
        SettleNear(Content()->Position().y - std::copysign(slotHeight, notches.y));
}

// For y 500, 500 - 273 = 227 lies 97 past a slot; that is over 65, so the target is 500 - 97 + 130
// = 533, two slots below the first. The clamp catches positions beyond either end. Needs at least
// one item, for size() - 1 and front().
void LotteryScrollRect::SettleNear(float y) {
    const float pastSlot = std::fmod(y - firstSlotY, slotHeight);
    const float nearest = y - pastSlot + (pastSlot > slotHeight / 2 ? slotHeight : 0);
    const float target = std::clamp(nearest, firstSlotY, firstSlotY + (items.size() - 1) * slotHeight);
    Content()->SetPosition({Content()->Position().x, target});
    StopMovement();

    Handle<Node> current = items.front();
    // The last match wins, so the result depends on the items being in list order.
    for (const Handle<Node>& item : items)
        if (target > std::abs(item->LocalPosition().y)) current = item;
    Log::Debug("index position : {}", current->LocalPosition().y);
    if (const auto group = ParseNumber<int>(current->Name())) onChangeCurrent(*group);
}

} // namespace orvane
