#pragma once

// Plays the player's part. Everything goes through the input and the real hit test, so what is covered, clipped or
// hidden is not reached. Each function steps the world until what it did has arrived.

#include "engine/input/InputFeed.h"
#include "engine/scene/Node.h"

namespace orvane::test {

// The middle of the node's rectangle, or of its collider, on the canvas.
Vec2 MiddleOf(const Node& node);

// One frame each; for a node, once a touch would not pass for a second tap. There is one finger, the mouse.
void Press(Vec2 point);
void Press(const Node& node);
void MoveTo(Vec2 point);
void Release();

// Two frames: press and release. A button that acts without a sound is logged as an error.
void Tap(Vec2 point);
void Tap(const Node& node);
// Presses, moves evenly for some frames and releases while still moving.
void Drag(Vec2 from, Vec2 to, int frames = 5);
void Drag(const Node& node, Vec2 way, int frames = 5);
void TurnWheel(const Node& over, float notches);

void Type(std::string_view text);
void HitKey(Key key);

} // namespace orvane::test
