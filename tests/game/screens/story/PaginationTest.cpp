/*
 * Checks how story text is split into pages of vertical columns, and where its characters and
 * pictures stand. A text goes through Paginate, and the tests read the column starts, which are
 * indices into the text, and the corners of the cells. Columns follow each other to the left, so x
 * falls from -100, and characters go down, so y falls from -70. Tables of short texts pin down
 * single rules, and a test with random texts checks that nothing is lost, doubled or put off the
 * page.
 */
#include "game/screens/story/reader/Pagination.h"

#include "engine/base/Utf8.h"
#include "game/screens/story/reader/VerticalText.h"

#include <gtest/gtest.h>

#include <random>

namespace orvane::test {

namespace {

using Place = StoryPage::Picture::Place;

std::string Times(int count, std::string_view text) {
    std::string all;
    while (count-- > 0) all += text;
    return all;
}

// At the default size of 40 a page has 20 columns of 16 cells. The tests of the column rules build
// on these 16.
std::vector<StoryPage> Pages(const std::string& text, int fontSize = 40) {
    return Paginate(StoryText(text), {fontSize});
}

// The cells of the first page, with a space between them.
std::string CellsOf(const std::string& text) {
    std::u32string shown;
    const auto pages = Pages(text);
    // There is a first page even for an empty text, so front() may be used here.
    for (const TextCell& cell : pages.front().cells) {
        if (!shown.empty()) shown += U' ';
        // A zero marks an unused place of the cell.
        for (const char32_t character : cell.characters)
            if (character) shown += character;
    }
    return utf8::Encode(shown);
}

TEST(Pagination, APageIsAsManyColumnsAsFit) {
    for (const auto [size, columns, cells] : {std::array{40, 20, 16}, {30, 24, 21}, {160, 6, 4}}) {
        // Two full pages and one character more, so that a third page must begin.
        const auto pages = Pages(Times(2 * columns * cells + 1, "あ"), size);
        ASSERT_EQ(pages.size(), 3) << size;
        EXPECT_EQ(pages[1].top, columns * cells);
        EXPECT_EQ(pages[1].lineTops.size(), columns);
        // The second cell of the second column: one size and a gap of 20 to the left, one size
        // down. At size 40, 20 columns take 20 * 40 + 19 * 20 = 1180, and one more would need 1240
        // of the 1200 there are.
        EXPECT_EQ(pages[1].cells[cells + 1].corner, Vec2(-100 - size - 20, -70 - size));
    }
    EXPECT_EQ(Pages("").size(), 1);
}

TEST(Pagination, ColumnsBreakByTheRules) {
    // Fills one column exactly, so what follows shows how its end is treated.
    const std::string full = Times(16, "あ");
    // An empty line keeps a column of its own, but a newline right after a full column adds none.
    // Closing marks stay with the full column: the stop at 16 hangs below it and the next column
    // starts at 17. An opening bracket may not end a column and moves on to 15. A pair such as 12
    // takes one cell, so 15 characters and the pair fill a column and the next starts at 17.
    const std::pair<std::string, std::vector<int>> cases[] = {
        {"あ\n\nい", {0, 2, 3}},
        {full + "\nい", {0, 17}},
        {full + "。い", {0, 17}},
        {full + "。」\n" + full + "い", {0, 19, 35}},
        {full + "」い", {0, 17}},
        {Times(15, "あ") + "「い」", {0, 15}},
        {full + "！？いい", {0, 16}},
        {Times(15, "あ") + "12いい", {0, 17}},
        {"」あ", {0}},
    };
    for (const auto& [text, tops] : cases) EXPECT_EQ(Pages(text).front().lineTops, tops) << text;

    // The hanging stop stands below all 16 cells, at -70 - 16 * 40 = -710.
    EXPECT_EQ(Pages(full + "。い")[0].cells[16].corner, Vec2(-100, -710)) << "a stop hangs";
    EXPECT_GT(Pages(full + "」い")[0].cells[16].corner.y, -700) << "a bracket is taken in";
    EXPECT_EQ(Pages("」あ")[0].cells[0].corner, Vec2(-100, -70));
}

TEST(Pagination, TwoDigitsOrMarksShareACell) {
    // Two digits or marks join when they are exactly two and something follows them, so 123 and
    // the 12 at the end of a text stay apart. A digit or mark alone is widened, and a joined pair
    // is narrowed. The last case shows that a tag of another kind is plain text and that a
    // character beyond 16 bits is one cell.
    const std::pair<std::string, std::string> cases[] = {
        {"12時だ", "12 時 だ"}, {"あ１２時", "あ 12 時"}, {"123時", "1 2 3 時"},
        {"5時だ", "５ 時 だ"},  {"！？あ", "!? あ"},      {"!ああ", "！ あ あ"},
        {"!!!あ", "! ! ! あ"},  {"あ12", "あ 1 2"},       {"！！！あ!?あ", "！ ！ ！ あ !? あ"},
        {"<p>𠮷", "< p > 𠮷"},
    };
    for (const auto& [text, cells] : cases) EXPECT_EQ(CellsOf(text), cells);
}

TEST(Pagination, PicturesTakeAPageOrHalfOfOne) {
    // The picture parts the text: one page before it, one for itself and one after. Its number is
    // padded to three digits, 12 to 012.
    const auto whole = Pages("あ\n<pi_h12>\nい");
    ASSERT_EQ(whole.size(), 3);
    EXPECT_EQ(whole[1].picture.value().illustration.id, "012");
    EXPECT_EQ(whole[1].picture->place, Place::All);
    EXPECT_TRUE(whole[1].cells.empty());
    EXPECT_EQ(whole[2].cells.at(0).corner, Vec2(-100, -70));

    // Fifteen columns still leave the picture its half of the page. With a sixteenth it moves to
    // the next page, takes the first half there, and the text begins to the left of it.
    const auto beside = Pages(Times(15, "あ\n") + "<pi_v1>い");
    EXPECT_EQ(beside.at(0).picture.value().place, Place::SecondHalf);
    EXPECT_EQ(beside.at(1).cells.size(), 1);

    const auto overleaf = Pages(Times(16, "あ\n") + "<pi_v1>い");
    EXPECT_FALSE(overleaf.at(0).picture);
    EXPECT_EQ(overleaf.at(1).picture.value().place, Place::FirstHalf);
    EXPECT_LT(overleaf[1].cells.at(0).corner.x, -100 - 384);

    // A tag that is not closed takes the rest of the text as its number.
    EXPECT_EQ(Pages("あ<pi_h7い").back().picture.value().illustration.id, "07い");
    EXPECT_EQ(Pages("<pi").back().picture.value().illustration.id, "0");
}

TEST(Pagination, EveryCharacterOfAnyTextIsShownOnceAndOnThePage) {
    const std::u32string words[] = {U"あ", U"時計塔", U"ー", U"、", U"。", U"「", U"」",      U"』",
                                    U"1",  U"２",     U"！", U"?",  U"\n", U"……", U"<pi_h1>", U"<pi_v2>"};
    // Each seed gives the same text on each run, so a failure can be repeated from the seed in the
    // trace.
    for (unsigned seed = 0; seed < 262; ++seed) {
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        std::u32string text;
        std::vector<int> written;
        int tags = 0;
        for (int count = random() % 400; count > 0; --count) {
            // The two tags stand last in the list and are within reach in about one draw of eight.
            const std::u32string& word = words[random() % (std::size(words) - (random() % 8 ? 2 : 0))];
            tags += word[0] == U'<';
            // Tags and newlines have no cell, so their indices are not expected.
            if (word[0] != U'<' && word != U"\n")
                for (std::size_t at = 0; at < word.size(); ++at) written.push_back(text.size() + at);
            text += word;
        }

        // 262 seeds go twice through the sizes from 30 to 160.
        const int size = 30 + seed % 131;
        std::vector<int> shown;
        int pictures = 0;
        for (const StoryPage& page : Pages(utf8::Encode(text), size)) {
            pictures += page.picture.has_value();
            Vec2 last;
            for (const TextCell& cell : page.cells) {
                shown.push_back(cell.index);
                // A shared cell bears the index of its first character, and the second follows
                // directly in the text.
                if (cell.characters[1]) shown.push_back(cell.index + 1);
                const Vec2 at = cell.corner;
                // A hanging character may pass the end of its column, so just half of its
                // flattened height must lie above -750.
                ASSERT_TRUE(at.x - size >= -1300 && at.y - size * cell.flattening / 2 >= -750);
                // The next cell starts a column at least one size to the left or stands lower in
                // the same one. A third of the size is enough, since brackets may be flattened. An
                // empty `last` means the page's first cell.
                ASSERT_TRUE(at.x <= last.x - size || (at.x == last.x && at.y <= last.y - size / 3.f) || last == Vec2());
                last = at;
            }
        }
        ASSERT_EQ(shown, written);
        ASSERT_EQ(pictures, tags);
    }
}

TEST(Pagination, CharactersStandAsVerticalTypeWantsThem) {
    // Brackets and dashes are turned, and the long vowel mark is mirrored as well. Stops and small
    // kana stay upright but are shifted, the small kana less.
    const std::pair<char32_t, VerticalText::Stance> cases[] = {{U'あ', {}},
                                                               {U'「', {.isTurned = true}},
                                                               {U'ー', {.isTurned = true, .isMirrored = true}},
                                                               {U'―', {.isTurned = true, .stretch = 1.12f}},
                                                               {U'。', {.nudge = {0.575f, 0.575f}}},
                                                               {U'ャ', {.nudge = {0.125f, 0.125f}}}};
    for (const auto& [character, stance] : cases) EXPECT_EQ(VerticalText::StanceOf(character), stance);
}

} // namespace

} // namespace orvane::test
