/*
 * Holds a tutorial script until the player makes the right touch: a stroke that starts and ends
 * inside an area, or a flick in a named direction. Both waits loop over `NextStroke`, which looks
 * at the first touch once a frame and returns its start, end and duration. A stroke that does not
 * fit is dropped and the next one is awaited.
 */
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/framework/input/Gesture.h"
#include "game/screens/tutorial/commands/Commands.h"
#include "game/screens/tutorial/commands/TutorialCommand.h"
#include "game/ui/layers/LayerController.h"

namespace orvane::commands {

namespace {

constexpr float wholeScreen = 1.5f; // Times the canvas, for a side that is not given.

struct Stroke {
    Vec2 from;
    Vec2 to;
    double seconds = 0;
};

bool FirstTouchIs(TouchPhase phase) {
    return !Input::Touches().empty() && Input::Touches().front().phase == phase;
}

// A finger that is down already does not count.
Task<Stroke> NextStroke() {
    std::optional<Vec2> from;
    double since = 0;
    for (;; co_await NextFrame()) {
        // A later touch overwrites both values, so place and time belong to the same press.
        if (FirstTouchIs(TouchPhase::Began)) {
            from = Input::Touches().front().position;
            since = Clock::Time();
        } else if (from && FirstTouchIs(TouchPhase::Ended)) {
            co_return Stroke{*from, Input::Touches().front().position, Clock::Time() - since};
        }
    }
}

// Empty for an exact diagonal.
std::string_view DirectionOf(Vec2 way) {
    // The longer axis decides: (30, -80) is "down", since y grows upwards.
    if (std::abs(way.x) > std::abs(way.y)) return way.x > 0 ? "right" : "left";
    if (std::abs(way.y) > std::abs(way.x)) return way.y > 0 ? "up" : "down";
    return {};
}

} // namespace

Task<> InputWait(TutorialCommand& call) {
    const Rect canvas = LayerController::GetTutorialCanvas().LocalRect();
    const Vec2 middle = canvas.At(AnchorOf(call)) + OffsetOf(call);
    Vec2 size = SizeOf(call);
    // On a canvas 1000 wide this gives 1500, which still covers the canvas while the middle is at
    // most 250 off centre.
    if (size.x <= 0) size.x = canvas.Width() * wholeScreen;
    if (size.y <= 0) size.y = canvas.Height() * wholeScreen;
    const Rect area{middle - size * 0.5f, middle + size * 0.5f};

    for (;;) {
        const Stroke stroke = co_await NextStroke();
        if (area.Contains(stroke.from) && area.Contains(stroke.to)) co_return;
    }
}

Task<> FlickWait(TutorialCommand& call) {
    const std::string wanted = call.Word("direct");
    // `DirectionOf` never returns another word, so the loop below would not end.
    if (wanted != "left" && wanted != "right" && wanted != "up" && wanted != "down")
        co_return Log::Warn("[TUTORIAL] FlickWait needs a direction");

    for (;;) {
        const Stroke stroke = co_await NextStroke();
        const Vec2 way = stroke.to - stroke.from;
        // Slow or short strokes are passed over without a warning.
        if (stroke.seconds > Gesture::Limits().flickTime || way.Length() < Gesture::Limits().flickDistance) continue;
        if (DirectionOf(way) == wanted) co_return;
        Log::Warn("[TUTORIAL] That flick did not go {}", wanted);
    }
}

} // namespace orvane::commands
