#pragma once

namespace orvane {

// Whether a line may end between two characters. Japanese breaks anywhere, except before closing marks, small kana and
// the like and after opening marks; words in katakana, and words and numbers in Latin letters, stay whole.
bool MayBreakBetween(char32_t before, char32_t after);

// Whether a phrase begins there, as far as the script tells: after a mark, or where hiragana ends.
bool BeginsPhrase(char32_t before, char32_t after);

} // namespace orvane
