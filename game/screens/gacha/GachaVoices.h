#pragma once

// The cue sheets of the voices of the characters that the gacha shows.
namespace orvane::GachaVoices {

// Does nothing unless the character's voice archive is loaded.
void Add(int characterId);
void Remove(int characterId);

} // namespace orvane::GachaVoices
