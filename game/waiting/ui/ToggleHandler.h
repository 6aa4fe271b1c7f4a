#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace orvane {

// Hands the changes of the toggle on its node to a callback, with a number that tells the toggle from others.
class ToggleHandler : public Component {
public:
    using onEventHandler = Callback<int, bool>;

    void SetEventHandler(int toggleIndex, onEventHandler callback);
    void SetEventData(bool on) { data = on; }
    void SendEvent() const { handler(index, data); }
    void Dispose() { handler = nullptr; }

    void OnDestroy() override { Dispose(); }

private:
    onEventHandler handler;
    int index = 0;
    bool data = false;
};

} // namespace orvane
