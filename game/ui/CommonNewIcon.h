#pragma once

#include "engine/scene/Component.h"

namespace orvane {

// Puts the "NEW" mark under its node, with which it shows and hides.
class CommonNewIcon : public Component {
public:
    // Loads the mark's look for the rest of the run.
    static Task<> LoadResource();

    void OnCreate() override;
};

} // namespace orvane
