/*
 * Counts the living claims in the shared input state, where `Input::IsMultiTouchEnabled` looks for
 * more than zero.
 */
#include "engine/input/MultiTouchClaim.h"

#include "engine/base/Services.h"
#include "engine/input/InputState.h"

namespace orvane {

MultiTouchClaim::MultiTouchClaim() {
    ++Service<InputState>().multiTouchClaims;
}

MultiTouchClaim::~MultiTouchClaim() {
    --Service<InputState>().multiTouchClaims;
}

} // namespace orvane
