#pragma once

#include <string>
#include <vector>

namespace orvane::test {

class Snapshot;

// What a program can see of the mistakes that a player would laugh at, in the world as it looks now, and in its
// picture: a text that runs over its box, the screen or another text, is partly hidden by a picture, or is too small or
// too pale to read; a raw key, format or tag; a missing picture; a working button that is smaller than a finger, or
// covered. One line each, with the path of the part.
//
// A part with <Tag word="AsMeant"/>, and all below it, is passed over; so is what a tween still moves.
std::vector<std::string> FindBlemishes(const Snapshot& picture);

} // namespace orvane::test
