/*
 * Answers the kernel's named queries from the engine's keyboard, touches and mouse. `Input` here
 * is the engine's class, not `kernel::Input`.
 */
#include "game/waiting/device/InputEngineHandle.h"

#include "engine/draw/Screen.h"
#include "engine/input/Input.h"

namespace orvane {

Vec2 InputEngineHandle::GetAxis(std::string_view) const {
    const auto held = [](Key key) { return Input::IsKeyHeld(key) ? 1.f : 0.f; };
    // Opposite keys cancel out, and a diagonal gives {1, 1}, which is longer than 1.
    return {held(Key::Right) - held(Key::Left), held(Key::Up) - held(Key::Down)};
}

bool InputEngineHandle::GetPush(std::string_view name) const {
    if (name == "Submit") return Input::WasKeyPressed(Key::Enter);
    if (name == "Cancel") return Input::WasKeyPressed(Key::Escape);
    if (name == "Pointer") return std::ranges::count(Input::Touches(), TouchPhase::Began, &Touch::phase) > 0;
    // The character itself serves as the key's code. An empty or longer name gives false.
    return name.size() == 1 && Input::WasKeyPressed(static_cast<Key>(name.front()));
}

Vec2 InputEngineHandle::Position() const {
    return Screen::FromCanvas(Input::MousePosition());
}

} // namespace orvane
