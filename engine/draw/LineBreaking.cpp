#include "engine/draw/LineBreaking.h"

#include <string_view>

namespace orvane {
namespace {

constexpr std::u32string_view neverFirst = U" 、。，．・：；？！゛゜ヽヾゝゞ々ー～〜…‥’”）〕］｝〉》」』】％℃♪"
                                           U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ｡､･ｰ｣ﾞﾟ,.:;?!)]}%";
constexpr std::u32string_view neverLast = U"‘“（〔［｛〈《「『【｢￥＄＃([{¥$#";

bool IsPartOfWord(char32_t character) {
    return character > U' ' && character < U'\u0530'; // Latin, Greek and Cyrillic.
}

bool IsKatakana(char32_t character) {
    return (character >= U'ァ' && character <= U'ヺ') || character == U'ー';
}

} // namespace

bool MayBreakBetween(char32_t before, char32_t after) {
    if (neverFirst.contains(after) || neverLast.contains(before)) return false;
    if (IsKatakana(before) && IsKatakana(after)) return false;
    return !IsPartOfWord(before) || !IsPartOfWord(after);
}

} // namespace orvane
