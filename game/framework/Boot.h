#pragma once

namespace orvane {

// Brings the framework up: the drivers, and the system object with the HTTP daemon, the resource loader and the scene
// switcher. Once in a run, before the components of the first scene start.
class Boot {
public:
    static void KickStart();

    // What a folder above the framework adds to each start:
    //
    //     const Boot::Step movieDriver([] { kernel::Movie::RegisterDriver(std::make_unique<MovieClipDriver>()); });
    struct Step {
        explicit Step(void (*run)());
    };
};

} // namespace orvane
