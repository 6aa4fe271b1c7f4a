#pragma once

#include "engine/base/Routine.h"

namespace orvane {

// Loads, for the rest of the run, the packaged archives that the first screens need before anything is downloaded:
// fonts, the shared sprites, the built-in sounds, the dialogs and the loading illustration.
class BuiltinResourceManager {
public:
    static bool IsDone();
    // Await it while `IsDone` is false.
    static Task<> LoadResources();
};

} // namespace orvane
