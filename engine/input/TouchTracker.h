#pragma once

#include "engine/input/Input.h"

#include <vector>

namespace orvane {

// Turns what fingers and the mouse did between two frames into the touches of a frame. However fast they were, every
// touch begins in one frame and ends in a later one.
class TouchTracker {
public:
    enum class Device { Screen, Mouse, Pinch };
    struct Source {
        Device device;
        std::int64_t finger = 0;

        bool operator==(const Source&) const = default;
    };

    void Down(Source source, Vec2 position);
    // Both ignore a source that is not down.
    void Move(Source source, Vec2 position);
    void Up(Source source);
    void CancelAll();
    bool IsAnyDown() const;

    std::vector<Touch> NextFrame();

private:
    struct Contact {
        Source source;
        Touch touch;   // As the last frame saw it; before its first, where it landed.
        Vec2 position; // Where it is by now.
        std::optional<TouchPhase> ending;
        bool begun = false;
        bool hasMoved = false;
    };

    Contact* FindDown(Source source);
    int FreeFingerId() const;
    static void Advance(Contact& contact);

    std::vector<Contact> contacts;
};

} // namespace orvane
