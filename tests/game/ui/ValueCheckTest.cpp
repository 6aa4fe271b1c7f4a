/*
 * Checks how typed text is cleaned and which values count as empty or blank.
 */
#include "game/ui/ValueCheck.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// A tag runs from the first `<` to the next `>`, even over a line break or another `<`, so
// "a<b<\nc>d>" leaves "a*d>". In "<😀>" the emoji goes with its tag and leaves one star, yet both
// checks report it.
TEST(ValueCheck, TagsAndEmojiBecomeStars) {
    const struct {
        const char *typed, *clean;
        bool tag, emoji;
    } cases[] = {
        {"ミナト", "ミナト", false, false},  {"a<color=red>b", "a*b", true, false}, {"<>", "*", true, false},
        {"a<b<\nc>d>", "a*d>", true, false}, {"a>b<c", "a>b<c", false, false},      {"a☀b⛿", "a*b*", false, true},
        {"◿✀", "◿✀", false, false},          {"😀𠮷", "**", false, true},           {"<😀>", "*", true, true},
    };
    for (const auto& [typed, clean, tag, emoji] : cases) {
        EXPECT_EQ(ValueCheck::InputStringConvert(typed), clean);
        EXPECT_EQ(ValueCheck::HasHtmlTag(typed), tag) << typed;
        EXPECT_EQ(ValueCheck::HasEmoji(typed), emoji) << typed;
    }
}

TEST(ValueCheck, AbsentCountsAsEmpty) {
    using List = std::vector<int*>;
    EXPECT_TRUE(ValueCheck::IsNullOrEmpty(std::optional<List>()));
    EXPECT_TRUE(ValueCheck::IsNullOrEmpty(std::optional(List())));
    EXPECT_TRUE(ValueCheck::IsNullOrEmpty(""));
    // One null element still makes the list non-empty.
    EXPECT_FALSE(ValueCheck::IsNullOrEmpty(List{nullptr}));
}

TEST(ValueCheck, WhiteSpaceOfAnyScriptIsBlank) {
    EXPECT_TRUE(ValueCheck::IsBlank("") && ValueCheck::IsBlank(" \n\u00A0\u2009\u3000"));
    EXPECT_FALSE(ValueCheck::IsBlank("\u3000ミ"));
}

} // namespace
} // namespace orvane::test
