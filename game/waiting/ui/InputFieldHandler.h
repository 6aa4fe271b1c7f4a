#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

namespace orvane {

// Hands the changes and the end of editing of the input field on its node to two callbacks.
class InputFieldHandler : public Component {
public:
    using onEventHandler = Callback<const std::string&>;

    void SetEventHandler(onEventHandler edit, onEventHandler end);
    void SetEventData(std::string text) { data = std::move(text); }
    // Both send the latest text.
    void SendEditEvent() const { editHandler(std::string(data)); }
    void SendEndEvent() const { endHandler(std::string(data)); }
    void Dispose();

    void OnDestroy() override { Dispose(); }

private:
    onEventHandler editHandler;
    onEventHandler endHandler;
    std::string data;
};

} // namespace orvane
