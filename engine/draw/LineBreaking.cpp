/*
 * Decides from two neighbouring characters alone whether a line may end between them and whether a
 * phrase starts there. BeginsPhrase builds on MayBreakBetween, so a phrase never begins where a
 * break is forbidden.
 */
#include "engine/draw/LineBreaking.h"

#include <string_view>

namespace orvane {
namespace {

constexpr std::u32string_view closingMarks = U" 、。，．・：；？！゛゜～〜…‥’”）〕］｝〉》」』】％℃♪｡､･｣ﾞﾟ,.:;?!)]}%";
constexpr std::u32string_view openingMarks = U"‘“（〔［｛〈《「『【｢￥＄＃([{¥$#";
constexpr std::u32string_view neverFirst =
    U"ヽヾゝゞ々ーｰぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ"; // Of the letters.

bool IsPartOfWord(char32_t character) {
    // Digits and ASCII punctuation count too; the space does not, so a line may break on either
    // side of it.
    return character > U' ' && character < U'\u0530'; // Latin, Greek and Cyrillic.
}

bool IsKatakana(char32_t character) {
    return (character >= U'ァ' && character <= U'ヺ') || character == U'ー';
}

bool IsHiragana(char32_t character) {
    return character >= U'ぁ' && character <= U'ゖ';
}

} // namespace

bool MayBreakBetween(char32_t before, char32_t after) {
    if (closingMarks.contains(after) || neverFirst.contains(after) || openingMarks.contains(before)) return false;
    if (IsKatakana(before) && IsKatakana(after)) return false;
    // Only two word characters hold together: "ab" stays whole, "a漢" may part.
    return !IsPartOfWord(before) || !IsPartOfWord(after);
}

bool BeginsPhrase(char32_t before, char32_t after) {
    if (!MayBreakBetween(before, after)) return false;
    // In "は漢" a phrase begins at the kanji; in "漢は" none does.
    return closingMarks.contains(before) || (IsHiragana(before) && !IsHiragana(after));
}

} // namespace orvane
