/*
 * Shows the waiting indicator after a delay and remembers on whose behalf it was asked for, until
 * it is hidden.
 */
#include "game/ui/layers/Waiting.h"

#include "engine/base/Clock.h"
#include "engine/base/Guard.h"

namespace orvane {

namespace {

constexpr double delaySeconds = 1.5;

}

void Waiting::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    Hide();
}

void Waiting::Show() {
    const Handle<const Owner> owner = Guard::CurrentOwner();
    // Null when there is no current owner; WasAskedForBy is then false for everyone.
    asker = owner ? owner->GetLife() : nullptr;
    askedAt = Clock::RealTime();
    GetNode().SetActive(true);
}

void Waiting::Hide() {
    asker = nullptr;
    GetNode().SetActive(false);
    parts.shortWait.SetActive(false);
}

void Waiting::OnUpdate() {
    if (Clock::RealTime() > askedAt + delaySeconds) parts.shortWait.SetActive(true);
}

} // namespace orvane
