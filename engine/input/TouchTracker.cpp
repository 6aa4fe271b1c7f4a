/*
 * Keeps a contact for each press, from its landing until its end has been shown. `Down`, `Move`
 * and `Up` only note what happened; `NextFrame` turns the notes into phases, gives out finger
 * numbers and drops the contacts that are over.
 */
#include "engine/input/TouchTracker.h"

namespace orvane {

void TouchTracker::Down(Source source, Vec2 position) {
    // If the same source is still down, its old contact ends here and the new one waits behind it.
    Up(source);
    contacts.push_back({source, {.position = position, .synthetic = source.device == Device::Pinch}, position});
}

void TouchTracker::Move(Source source, Vec2 position) {
    if (Contact* contact = FindDown(source)) contact->position = position;
}

void TouchTracker::Up(Source source) {
    if (Contact* contact = FindDown(source)) contact->ending = TouchPhase::Ended;
}

void TouchTracker::CancelAll() {
    // A contact that was already lifted stays `Ended`.
    for (Contact& contact : contacts) contact.ending = contact.ending.value_or(TouchPhase::Canceled);
}

bool TouchTracker::IsAnyDown() const {
    return std::ranges::any_of(contacts, [](const Contact& contact) { return !contact.ending; });
}

std::vector<Touch> TouchTracker::NextFrame() {
    std::vector<Touch> touches;
    bool oneIsLeaving = false;
    for (Contact& contact : contacts) {
        if (contact.begun) {
            Advance(contact);
        } else if (oneIsLeaving) {
            continue; // A quick second tap waits for the first to end, and then is the same finger again.
        } else {
            // Before `begun` is set, or the contact's own default number 0 would count as taken.
            contact.touch.fingerId = FreeFingerId();
            contact.begun = true;
        }
        oneIsLeaving |= contact.ending.has_value();
        touches.push_back(contact.touch);
    }
    std::erase_if(contacts, [](const Contact& contact) { return contact.touch.IsOver(); });
    return touches;
}

// A swipe that lands, moves and lifts between two frames shows as Began, Moved and Ended in three
// frames; a tap that stays in place shows as Began and Ended in two.
void TouchTracker::Advance(Contact& contact) {
    Touch& touch = contact.touch;
    touch.delta = contact.position - touch.position;
    touch.position = contact.position;
    const bool moved = touch.delta != Vec2{};
    // A swipe that was over within one frame still shows that it moved.
    if (contact.ending && (contact.hasMoved || !moved))
        touch.phase = *contact.ending;
    else
        touch.phase = moved ? TouchPhase::Moved : TouchPhase::Stationary;
    contact.hasMoved |= moved;
}

TouchTracker::Contact* TouchTracker::FindDown(Source source) {
    for (Contact& contact : contacts)
        if (contact.source == source && !contact.ending) return &contact;
    return nullptr;
}

int TouchTracker::FreeFingerId() const {
    int id = 0;
    // With 0 and 2 in use this finds 1. Contacts that have not begun hold no number yet.
    const auto hasIt = [&](const Contact& contact) { return contact.begun && contact.touch.fingerId == id; };
    while (std::ranges::any_of(contacts, hasIt)) ++id;
    return id;
}

} // namespace orvane
