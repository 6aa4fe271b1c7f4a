/*
 * Passes a toggle's changes on to one callback, dropping earlier connections first so that a
 * repeated call does not report a change twice.
 */
#include "game/waiting/ui/ToggleHandler.h"

#include "engine/ui/Toggle.h"

namespace orvane {

void ToggleHandler::SetEventHandler(int toggleIndex, onEventHandler callback) {
    index = toggleIndex;
    handler = std::move(callback);
    DisconnectAll();
    GetNode().Get<Toggle>()->Changed.Connect(this, [this](bool on) {
        SetEventData(on);
        SendEvent();
    });
}

} // namespace orvane
