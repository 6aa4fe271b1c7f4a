#include "game/waiting/ui/InputFieldHandler.h"

#include "engine/ui/InputField.h"

namespace orvane {

void InputFieldHandler::SetEventHandler(onEventHandler edit, onEventHandler end) {
    editHandler = std::move(edit);
    endHandler = std::move(end);
    DisconnectAll();
    InputField& field = *GetNode().Get<InputField>();
    field.Changed.Connect(this, [this](const std::string& text) {
        SetEventData(text);
        SendEditEvent();
    });
    field.EditEnded.Connect(this, [this](const std::string& text) {
        SetEventData(text);
        SendEndEvent();
    });
}

void InputFieldHandler::Dispose() {
    editHandler = endHandler = nullptr;
    data.clear();
}

} // namespace orvane
