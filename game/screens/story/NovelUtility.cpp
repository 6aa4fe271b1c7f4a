/*
 * Writes numbers in kanji and joins two of them into a chapter's label.
 */
#include "game/screens/story/NovelUtility.h"

#include <fmt/format.h>

namespace orvane::NovelUtility {

std::string ChangeNumericWord(int number) {
    constexpr std::string_view numerals[] = {"〇", "一", "二", "三", "四", "五", "六", "七", "八", "九"};
    // 10 gives just 十, as both places stay empty.
    if (number >= 10 && number <= 99)
        return fmt::format("{}十{}", number > 19 ? numerals[number / 10] : "",
                           number % 10 ? numerals[number % 10] : "");

    std::string word;
    // -3 gives -三 and 100 gives 一〇〇. The minus sign needs its own case, since it would index
    // before the start of the table.
    for (const char digit : std::to_string(number)) word += digit == '-' ? "-" : numerals[digit - '0'];
    return word;
}

std::string ChapterLabel(int part, int chapter) {
    return fmt::format("第{}部 {}章", ChangeNumericWord(part), ChangeNumericWord(chapter));
}

} // namespace orvane::NovelUtility
