/*
 * Opens the game's window, turns SDL's events into the engine's input and shows the finished
 * picture. In each frame `PollEvents` measures the screen, follows the text entry area and passes
 * on the waiting events; `Draw` then presents a batch if there is a new one. Positions arrive in
 * window units or shares counted from the upper left corner and are turned into canvas
 * coordinates, with y counted from the bottom. The Device is held by reference and must outlive
 * the Window.
 */
#include "engine/platform/Window.h"

#include "engine/draw/Device.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenPicture.h"
#include "engine/draw/SpritePixels.h"
#include "engine/input/InputFeed.h"
#include "engine/scene/World.h"

#include <SDL.h>

namespace orvane {
namespace {

constexpr int smallestWidth = 320;
constexpr int smallestHeight = 180;

std::optional<Key> ToKey(SDL_Keycode code) {
    switch (code) {
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_UP: return Key::Up;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_LSHIFT:
    case SDLK_RSHIFT: return Key::Shift;
    case SDLK_LCTRL:
    case SDLK_RCTRL: return Key::Control;
    case SDLK_LALT:
    case SDLK_RALT: return Key::Alt;
    // SDL gives keys with a printable character, and a few such as Tab and Escape, their ASCII
    // value, so 'a' passes through as 97. The codes of other keys lie far higher and are dropped
    // unless listed above.
    default: return code > 0 && code < 128 ? std::optional(Key(code)) : std::nullopt;
    }
}

void FeedKeyboard(SDL_Event& event) {
    switch (event.type) {
    case SDL_KEYDOWN:
        if (const auto key = ToKey(event.key.keysym.sym)) InputFeed::KeyDown(*key);
        break;
    case SDL_KEYUP:
        if (const auto key = ToKey(event.key.keysym.sym)) InputFeed::KeyUp(*key);
        break;
    case SDL_TEXTINPUT: InputFeed::Text(event.text.text); break;
    case SDL_TEXTEDITING: InputFeed::Composition(event.edit.text); break;
    case SDL_TEXTEDITING_EXT:
        InputFeed::Composition(event.editExt.text);
        // The text of the extended event belongs to whoever receives it, unlike that of the two
        // events above, which lies within the event itself.
        SDL_free(event.editExt.text);
        break;
    }
}

// SDL places the mouse in the window's own units, from its upper left corner; on a fine display they are not pixels.
Vec2 UnitsOf(SDL_Window* window) {
    int width, height;
    SDL_GetWindowSize(window, &width, &height);
    // At least 1, because pointer positions are divided by it.
    return {float(std::max(width, 1)), float(std::max(height, 1))};
}

void FeedPointer(const SDL_Event& event, Vec2 windowUnits) {
    // Shares run from 0 to 1, with y downwards. In a window of 1000 by 500 units on 2000 by 1000
    // pixels, a click at (250, 100) has the shares (0.25, 0.2) and becomes the pixel (500, 800),
    // which is then mapped to the canvas.
    const auto fromShare = [](float x, float y) { return Screen::ToCanvas(Vec2{x, 1 - y} * Screen::Size()); };
    const auto fromUnits = [&](int x, int y) { return fromShare(x / windowUnits.x, y / windowUnits.y); };
    const SDL_MouseButtonEvent& button = event.button;
    const SDL_TouchFingerEvent& finger = event.tfinger;
    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
        if (button.button == SDL_BUTTON_LEFT) InputFeed::MouseDown(fromUnits(button.x, button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (button.button == SDL_BUTTON_LEFT) InputFeed::MouseUp(fromUnits(button.x, button.y));
        break;
    case SDL_MOUSEMOTION: InputFeed::MouseMove(fromUnits(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEWHEEL: InputFeed::Wheel({event.wheel.preciseX, event.wheel.preciseY}); break;
    // SDL reports fingers as shares of the window already, so the window's units play no part.
    case SDL_FINGERDOWN: InputFeed::FingerDown(finger.fingerId, fromShare(finger.x, finger.y)); break;
    case SDL_FINGERMOTION: InputFeed::FingerMove(finger.fingerId, fromShare(finger.x, finger.y)); break;
    case SDL_FINGERUP: InputFeed::FingerUp(finger.fingerId, fromShare(finger.x, finger.y)); break;
    }
}

// The input method shows its candidates beside this area.
void SetTextEntry(const std::optional<Rect>& area, Vec2 windowUnits) {
    if (!area) return SDL_StopTextInput();
    // One factor serves both axes: 1000 units across 2000 pixels give 0.5.
    const float unitsPerPixel = windowUnits.x / Screen::Size().x;
    const Rect rect{Screen::FromCanvas(area->min) * unitsPerPixel, Screen::FromCanvas(area->max) * unitsPerPixel};
    // SDL wants the upper left corner with y downwards, so the area's top edge, its largest y, is
    // subtracted from the window's height.
    const SDL_Rect native{int(rect.min.x), int(windowUnits.y - rect.max.y), int(rect.Width()), int(rect.Height())};
    // The area may move during an entry, and then only the rectangle is renewed.
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    SDL_SetTextInputRect(&native);
}

// A desktop may be smaller than the canvas, and its panels and the window's frame take their share.
void FitOnDesktop(SDL_Window* window) {
    SDL_Rect room;
    // Without known bounds the window keeps the size and place it was opened with.
    if (SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &room) != 0) return;
    int top = 0, left = 0, bottom = 0, right = 0;
    SDL_PumpEvents(); // Only with them comes the size of the frame.
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    const Vec2 free{float(room.w - left - right), float(room.h - top - bottom)};
    // The tighter side decides, and 1 is the most, so the window shrinks in proportion but never
    // outgrows the canvas. With room for the full width but half the height, the scale is 0.5.
    const float scale = std::min({free.x / canvasSize.x, free.y / canvasSize.y, 1.f});
    // Borders larger than the room would make the scale negative.
    const Vec2 size = canvasSize * std::max(scale, 0.f);
    const Vec2 margin = (free - size) / 2;
    SDL_SetWindowSize(window, std::max(int(size.x), smallestWidth), std::max(int(size.y), smallestHeight));
    // SDL places the content and not the frame, so the left and top borders are added to keep the
    // frame within the room.
    SDL_SetWindowPosition(window, room.x + left + int(margin.x), room.y + top + int(margin.y));
}

void MeasureScreen(SDL_Window* window) {
    int width, height;
    // This is the size in pixels, which on a fine display is larger than the window's size in
    // units.
    SDL_GL_GetDrawableSize(window, &width, &height);
    Screen::SetSize({float(width), float(height)});
}

} // namespace

struct Window::State {
    Device& device;
    // Asks the device while being initialized, so it must stay below it.
    ScreenPicture picture{device.HasGraphicsCard()};
    std::optional<Rect> textEntryArea;
};

std::expected<std::unique_ptr<Window>, std::string> Window::Open(const std::string& title) {
    // A pointer must arrive once: neither a finger as the mouse as well, nor the other way round.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    // The click that brings the window to the front also counts as a click in the game.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // Else a composition is cut after ten kana.

    const auto device = Device::OpenOnDisplay(title);
    if (!device) return std::unexpected(device.error());
    SDL_SetWindowMinimumSize((*device)->NativeWindow(), smallestWidth, smallestHeight);
    FitOnDesktop((*device)->NativeWindow());
    SDL_SetWindowTitle((*device)->NativeWindow(), title.c_str()); // It may have been another's, who has hidden it.
    SDL_ShowWindow((*device)->NativeWindow());
    // SDL may begin with text input switched on. It stays off until `PollEvents` finds an entry
    // area.
    SDL_StopTextInput();
    SpritePixels::DecodeAhead();
    return std::unique_ptr<Window>(new Window(std::make_unique<State>(State{**device})));
}

Window::Window(std::unique_ptr<State> state) : state(std::move(state)) {}

Window::~Window() {
    // The native window belongs to the Device, so it is hidden and not destroyed.
    SDL_HideWindow(state->device.NativeWindow());
}

bool Window::PollEvents() {
    SDL_Window* window = state->device.NativeWindow();
    // Comes first, because the text area and the pointer positions below are worked out from the
    // screen's size.
    MeasureScreen(window);
    // An entry may end and another begin with the same area before the next call. The comparison
    // below would see no change then, so the end is handled on its own and the area forgotten,
    // which makes the new one start afresh.
    if (InputFeed::TakeTextEntryEnd()) SetTextEntry(state->textEntryArea = std::nullopt, UnitsOf(window));
    if (const auto area = Input::TextEntryArea(); area != state->textEntryArea)
        SetTextEntry(state->textEntryArea = area, UnitsOf(window));

    for (SDL_Event event; SDL_PollEvent(&event);) {
        // Events behind the quit stay unread.
        if (event.type == SDL_QUIT) return false;
        // Releases that happen while another window has the focus do not arrive here, so a key
        // held at this moment would otherwise stay down.
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) InputFeed::CancelAll();
        // After a window event the display may no longer show what was last presented, so the
        // picture must not count on it.
        if (event.type == SDL_WINDOWEVENT) state->picture.Forget();
        // The size is asked anew for each event, since the window may have been resized in the
        // course of the loop.
        FeedPointer(event, UnitsOf(window));
        FeedKeyboard(event);
    }
    Screen::SetInView(!(SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)));
    return true;
}

void Window::Draw() {
    if (!Screen::IsInView()) return;
    // The size may have changed since `PollEvents`, and both the pixel scale and the viewport
    // below depend on it.
    MeasureScreen(state->device.NativeWindow());
    // Null means that there is nothing to present, and what is on the display stays.
    if (const Batch* picture = state->picture.Renew(Screen::PixelsPerUnit()))
        state->device.Present(*picture, Screen::Viewport());
}

} // namespace orvane
