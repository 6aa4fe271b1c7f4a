#pragma once

#include "game/waiting/ui/CommonWindowListBase.h"

namespace orvane {

class PresentBoxController;

// The present box as a window over any scene, for trying the lists out: it needs no server, and opens with a thousand
// made-up presents and as many in the history. The archives of the present box and the icon frames must be loaded.
class PresentBoxWindow : public CommonWindowListBase {
public:
    // Closed until `Open`.
    static PresentBoxWindow& Create(Node& parent);

protected:
    void Initialize() override;
    void HttpConnectionOnce() override;

private:
    Handle<PresentBoxController> box;
};

} // namespace orvane
