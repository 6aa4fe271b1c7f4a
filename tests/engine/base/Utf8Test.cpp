/*
 * Converts between UTF-8 and code points and measures text in UTF-16 units. The sample characters
 * take one, two, three and four bytes.
 */
#include "engine/base/Utf8.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

TEST(Utf8, CharactersOfEveryLengthComeBack) {
    EXPECT_EQ(utf8::Decode("aé時𠮷"), U"aé時𠮷");
    EXPECT_EQ(utf8::Encode(U"aé時𠮷"), "aé時𠮷");
}

TEST(Utf8, EachDamagedByteReadsAsOneReplacement) {
    EXPECT_EQ(utf8::Decode("\xE6\x99"), U"\uFFFD\uFFFD");           // cut short
    EXPECT_EQ(utf8::Decode("\xC0\xBCx"), U"\uFFFD\uFFFDx");         // an overlong "<"
    EXPECT_EQ(utf8::Decode("\xED\xA0\x80"), U"\uFFFD\uFFFD\uFFFD"); // a surrogate
}

TEST(Utf8, LimitsCountUtf16UnitsAndCutNoCharacter) {
    EXPECT_EQ(utf8::Utf16Length("時𠮷a"), 4u);
    // The second character needs two units, so a limit of 2 leaves it out whole and a limit of 3
    // takes it in.
    EXPECT_EQ(utf8::Utf16Prefix("時𠮷a", 2), "時");
    EXPECT_EQ(utf8::Utf16Prefix("時𠮷a", 3), "時𠮷");
}

} // namespace
} // namespace orvane
