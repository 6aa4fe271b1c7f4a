#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/TapArea.h"

namespace orvane {

// Binds the button or toggle of that name below a developer's panel.
inline void OnTap(const Component& panel, std::string part, std::function<void()> action) {
    Part<TapArea>(panel.GetNode(), std::move(part))->Clicked.Connect(&panel, std::move(action));
}

} // namespace orvane
