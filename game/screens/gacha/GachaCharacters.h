#pragma once

#include "engine/base/Callback.h"

namespace orvane {

class Node;

// The cue sheets of the voices of the characters that the gacha shows.
namespace GachaVoices {

// Does nothing unless the character's voice archive is loaded.
void Add(int characterId);
void Remove(int characterId);

} // namespace GachaVoices

// Shows a character that can be drawn, as strong as it can become. `closed` runs once the player is back. False when
// nobody knows the character. The detail's archives must be loaded.
bool ShowCharacterPreview(Node& canvas, int characterId, Callback<> closed);

} // namespace orvane
