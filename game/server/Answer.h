#pragma once

#include "engine/base/Shared.h"

#include <optional>
#include <string>

namespace orvane {

// The game server's "no".
struct Refusal {
    template <class Code> bool Is(Code value) const { return code == static_cast<int>(value); }

    std::optional<int> code; // A `CommonConstant::ERROR_CODE`. None when the call failed on the title screen.
    std::string message;
};

// How a call of the game server ended: with its content, or with a refusal. It reads like a `std::expected`, but the
// content is shared, and going through a refused answer throws.
template <class Content> class Answer {
public:
    explicit Answer(Shared<Content> content) : content(std::move(content)) {}
    explicit Answer(Refusal refusal) : refusal(std::move(refusal)) {}

    explicit operator bool() const { return bool(content); }
    Content& operator*() const { return *content; }
    Content* operator->() const { return &*content; }
    // To keep it; absent after a refusal.
    const Shared<Content>& Share() const { return content; }

    const Refusal& error() const { return refusal; }

private:
    Shared<Content> content;
    Refusal refusal;
};

} // namespace orvane
