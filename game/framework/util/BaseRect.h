#pragma once

#include "engine/scene/Node.h"

namespace orvane {

// A component that works with its own rectangle. The node is that rectangle, so there is nothing to look up.
class BaseRect : public Component {
public:
    using Component::Component;

    Node& CachedRect() const { return GetNode(); }
};

} // namespace orvane
