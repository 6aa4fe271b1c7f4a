/*
 * Keeps the existing claims on the input in one list, whose last entry decides whether the input
 * is locked. Claims enter on construction and leave on destruction, in whatever order that
 * happens.
 */
#include "game/ui/InputLock.h"

#include "engine/base/Guard.h"
#include "engine/base/Services.h"

#include <algorithm>
#include <optional>
#include <vector>

namespace orvane {

namespace {

struct LockState {
    std::vector<const InputClaim*> claims; // The youngest last, but for those with the last word.
    std::optional<InputHold> script;
};

} // namespace

InputClaim::InputClaim(Kind kind) : kind(kind) {
#ifndef NDEBUG
    if (const auto current = Guard::CurrentOwner()) owner = current->Describe();
#endif
    auto& claims = Service<LockState>().claims;
    const auto hasLastWord = [](const InputClaim* claim) { return claim->kind == Kind::LastWord; };
    // With a hold A and a last word E in the list, a new hold B goes before E: A, B, E. E still
    // decides.
    claims.insert(kind == Kind::LastWord ? claims.end() : std::ranges::find_if(claims, hasLastWord), this);
}

InputClaim::~InputClaim() {
    std::erase(Service<LockState>().claims, this);
}

bool InputLock::IsLock() {
    const auto& claims = Service<LockState>().claims;
    return !claims.empty() && claims.back()->kind == InputClaim::Kind::Hold;
}

bool InputLock::Lock() {
    const bool wasFree = !IsLock();
    // An earlier script hold is destroyed first, so calls do not nest: one UnLock ends them all.
    Service<LockState>().script.emplace();
    return wasFree;
}

void InputLock::UnLock() {
    Service<LockState>().script.reset();
}

std::string InputLock::Holder() {
    return IsLock() ? Service<LockState>().claims.back()->owner : "";
}

} // namespace orvane
