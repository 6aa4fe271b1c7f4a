#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// The sign of what a support does. It lies on an image.
class SupportActionIconController : public Component {
public:
    // A `CommonConstant::SUPPORT_ACTION_TYPE`; any other value shows nothing.
    void SetSupportActionIcon(int type);
};

} // namespace orvane
