/*
 * Checks number parsing, which takes the whole text or nothing, and the splitting and trimming of
 * strings.
 */
#include "engine/base/Parsing.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

TEST(Parsing, ANumberIsTheWholeTextAndFitsItsType) {
    EXPECT_EQ(ParseNumber<int>("-12"), -12);
    EXPECT_EQ(ParseNumber<int>("ff", 16), 255);
    EXPECT_EQ(ParseNumber<float>("0.25"), 0.25f);
    // 2147483648 is one more than an int holds.
    for (const char* text : {"", " 1", "1 ", "1.5", "2147483648"}) EXPECT_FALSE(ParseNumber<int>(text)) << text;
    for (const char* text : {"nan", "inf", "-inf", "1e99"}) EXPECT_FALSE(ParseNumber<float>(text)) << text;
}

TEST(Parsing, PiecesMayBeEmptyAndWordsMayNot) {
    // Three commas make four pieces, and an empty text is one empty piece. SplitWords instead
    // treats its second argument as a set of characters and drops empty pieces.
    EXPECT_THAT(SplitAt("a,,b,", ','), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(SplitAt("", ','), ElementsAre(""));
    EXPECT_THAT(SplitWords(" a, ,bc ", ", "), ElementsAre("a", "bc"));
    EXPECT_EQ(Trimmed("\t a b\r\n"), "a b");
    EXPECT_EQ(Trimmed("  "), "");
}

} // namespace
} // namespace orvane::test
