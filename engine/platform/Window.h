#pragma once

#include <expected>
#include <memory>
#include <string>

namespace orvane {

// The game's window on the desktop: it shows the world and brings the player's input. There is one at a time.
//
//     while (window->PollEvents()) world.Step([&] { window->Draw(); });
class Window {
public:
    // Fails where there is no display. It must come before anything is drawn offscreen.
    static std::expected<std::unique_ptr<Window>, std::string> Open(const std::string& title);
    ~Window();

    // Hands what the player did to the input, for the next step. False once the player has closed the window.
    bool PollEvents();
    // Draws the world and shows the picture, unless it equals the last one or the window cannot be seen. It does not
    // wait for the display; the caller paces the frames.
    void Draw();

private:
    struct State;
    explicit Window(std::unique_ptr<State> state);

    std::unique_ptr<State> state;
};

} // namespace orvane
