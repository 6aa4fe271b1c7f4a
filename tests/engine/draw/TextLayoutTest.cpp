/*
 * Checks how marked-up text turns into styled characters, lines, sizes and caret positions. The
 * first tests hand a Markup straight to TextLayout or ApplyTags, while the later ones go through
 * Text nodes built from a template. Expected numbers follow from a kana being as wide as the font
 * size.
 */
#include "engine/draw/TextLayout.h"

#include "engine/base/Utf8.h"
#include "engine/draw/Typeface.h"
#include "engine/ui/Text.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Lines = std::vector<std::string>;

// At size 20 a kana or kanji is 20 wide.
struct TextLayoutTest : testing::Test {
    void SetUp() override { MountBuiltinArchives(); }
};

TEST_F(TextLayoutTest, BreaksLinesByTheJapaneseRules) {
    // A width of 100 takes five kana, so a shorter first line shows a rule at work: 。 may not open
    // a line and takes お down with it, 「 may not close one, and 28,450円 stays whole. Where no
    // break is allowed, as between the small ぁ, the line is cut when full. Tags take no width, and
    // a final line feed leaves an empty line.
    const std::pair<const char*, Lines> cases[] = {
        {"あいうえおかきく", {"あいうえお", "かきく"}},
        {"あいうえお。か", {"あいうえ", "お。か"}},
        {"あいうえチャージ", {"あいうえ", "チャージ"}},
        {"あいうえ「お」", {"あいうえ", "「お」"}},
        {"あいう28,450円", {"あいう", "28,450円"}},
        {"Clock Break now", {"Clock ", "Break ", "now"}},
        {"次のクエストへ", {"次の", "クエストへ"}},
        {"ぁぁぁぁぁぁぁ", {"ぁぁぁぁぁ", "ぁぁ"}},
        {"あ\n\n　い\n", {"あ", "", "　い", ""}},
        {"あい<color=red>うえ</color>おか", {"あいうえお", "か"}},
        {"", {""}},
        {"上がりました。", {"上がりまし", "た。"}},
        {"力が上がります", {"力が", "上がります"}},
        {"すぐ、できるよ。", {"すぐ、", "できるよ。"}},
        {"犬と猫が三匹いる", {"犬と猫が", "三匹いる"}},
        {"編集を保存できます", {"編集を保存", "できます"}},
    };
    // The box has no height, yet all lines are expected: without an overflow mode nothing is cut.
    for (const auto& [text, lines] : cases)
        EXPECT_EQ(TextLayout(Markup(text), {.size = 20, .wrap = true}, {100, 0}).Lines(), lines) << text;
}

TEST_F(TextLayoutTest, ShrinksOrCutsWhatDoesNotFit) {
    const Markup text("あいうえおかきくけこ");
    using enum TextOverflow;
    // Ten kana are 200 wide at size 20, so 150 / 10 gives 15.
    EXPECT_EQ(TextLayout(text, {.size = 20, .shrinkTo = 10}, {150, 20}).FontSize(), 15);
    // 18 is the floor, even though the text is then 180 wide in a box of 150.
    EXPECT_EQ(TextLayout(text, {.size = 20, .shrinkTo = 18}, {150, 20}).FontSize(), 18);
    EXPECT_EQ(TextLayout(text, {.size = 20, .shrinkTo = 10}, {200, 20}).FontSize(), 20);
    // Three kana take 60 of the 70; a fourth would need 80.
    EXPECT_EQ(TextLayout(text, {.size = 20, .overflow = Truncate}, {70, 20}).Lines(), Lines{"あいう"});
    // Four kana fill 80, so the last line gives up its fourth for the mark.
    EXPECT_EQ(TextLayout(text, {.size = 20, .wrap = true, .overflow = Ellipsis}, {80, 50}).Lines(),
              (Lines{"あいうえ", "おかき…"}));
    // Six letters of 10 and a mark of 10 fill exactly 70; a mark of the text's own size 20 would
    // leave room for five letters.
    EXPECT_EQ(TextLayout(Markup("<size=10>あいうえおかきくけこ"), {.size = 20, .overflow = Ellipsis}, {70, 20}).Lines(),
              Lines{"あいうえおか…"})
        << "The mark looks like the letter before it.";
}

TEST_F(TextLayoutTest, TagsNestInAnyCaseAndUnknownOnesAreShown) {
    // The stray </b> vanishes, <u> is unknown and stays as text, and <lt> stands for a single <.
    const auto styled =
        ApplyTags(Markup("<COLOR=#FF000080>a<color=grey><size=30><i>b</i></size></Color>c</color></b><u><lt>"), {});
    std::string shown;
    for (const auto& character : styled) utf8::Append(shown, character.character);
    ASSERT_EQ(shown, "abc<u><");
    EXPECT_EQ(styled[0].color, Color::FromHex(0xFF0000, 0x80));
    EXPECT_EQ(styled[1].color, Color::FromHex(0x808080));
    EXPECT_TRUE(styled[1].italic && styled[1].size == 30);
    // Closing a tag brings back what held before it: c has the outer red with its opacity again,
    // and the default size of 22.
    EXPECT_TRUE(styled[2].color == styled[0].color && !styled[2].italic && styled[2].size == 22);
    EXPECT_FALSE(styled[3].color);
}

TEST_F(TextLayoutTest, BoldIsHeavierThanTheTextAroundIt) {
    using enum FontWeight;
    // The weight of bold depends on its surroundings, and Black is reached from both Bold and
    // ExtraBold.
    for (const auto [own, bold] : {std::pair{Medium, ExtraBold}, {Bold, Black}, {ExtraBold, Black}}) {
        const auto styled = ApplyTags(Markup("a<b>b</b>c"), {.weight = own});
        EXPECT_TRUE(styled[0].weight == own && styled[1].weight == bold && styled[2].weight == own);
    }
}

TEST_F(TextLayoutTest, SignsThatTheMainFontLacksAreAsWideAsAKanji) {
    // Advance counts in font sizes, so 1 is the 20 of a kanji at size 20. The sign is printed as a
    // number because C++20 streams refuse a char32_t.
    for (const char32_t sign : std::u32string_view(U"※★～％《Ｐ"))
        EXPECT_NEAR(Service<Typeface>().Advance(sign, FontWeight::Bold), 1, 0.05) << std::uint32_t(sign);
}

TEST_F(TextLayoutTest, APlainTextIsNeverReadAsMarkup) {
    const auto text = Build("<Template name='Test'><Text/></Template>").Find<Text>("Text");
    text->SetText("<size=99>x</size>");
    EXPECT_EQ(text->GetText(), "<size=99>x</size>");
    // A size of 99 that took effect would make the line far higher than 30.
    EXPECT_LT(text->PreferredSize().y, 30);
}

TEST_F(TextLayoutTest, AGrowingTextIsAsLargeAsItsContentAtOnce) {
    Node& root = Build(R"(<Template name="Test"><Text name="Line" fontSize="20" grow="width" size="0 30" wrap="true"/>
                            <Text name="Block" fontSize="20" grow="height" size="100 0" wrap="true"/></Template>)");
    root.Find<Text>("Line")->SetText("あいうえおかきく");
    root.Find<Text>("Block")->SetText("あいうえおかきく");
    // No step lies between SetText and this check. Eight kana stay on one line of 160 despite
    // wrap, because the width grows with them.
    EXPECT_EQ(root.Find("Line")->Size(), (Vec2{160, 30}));
    // At a width of 100 the same text needs two lines; at 160 it needs one, and the height falls
    // to 24.
    EXPECT_FLOAT_EQ(root.Find("Block")->Size().y, 52);
    root.Find("Block")->SetSize({160, 0});
    EXPECT_FLOAT_EQ(root.Find("Block")->Size().y, 24);
}

TEST_F(TextLayoutTest, CaretsAndPointsFindEachOther) {
    const auto text =
        Build(
            R"(<Template name="Test"><Text fontSize="20" size="200 100" align="right top" text="あいう\nえ"/></Template>)")
            .Find<Text>("Text");
    // The box reaches from -100 to 100, so three kana aligned right start at 40 and the caret
    // after the first is at 60. The line hangs from the top at 50 and is 24 high.
    EXPECT_EQ(text->CaretRect(1), (Rect{{60, 26}, {60, 50}}));
    EXPECT_EQ(text->CaretRect(4).min.x, 80);
    // Five characters, the line feed included, have six carets. The offset is less than half a
    // kana, so the nearest caret stays the same.
    for (int index = 0; index <= 5; ++index)
        EXPECT_EQ(text->IndexAt(text->CaretRect(index).Center() + Vec2{4, 3}), index);
    EXPECT_EQ(text->IndexAt({900, -900}), 5);
}

} // namespace
} // namespace orvane::test
