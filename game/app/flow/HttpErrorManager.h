#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class HttpErrorManager : public Component {
public:
    static void Initialize();
    // Drops all that is under way, logs out and jumps to the title behind the closed cover.
    static void BackToTitleScene();
};

} // namespace orvane
