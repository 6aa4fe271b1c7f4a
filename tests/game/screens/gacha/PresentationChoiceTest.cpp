/*
 * Checks the way from a gacha draw to the films shown for it. SummarizeDraw turns the drawn
 * characters into a key, ProductionLottery finds the weights under that key and draws a row of a
 * SortTable, and ChoosePresentation joins the rows of several tables into a ProductionTable.
 * Random numbers come in as a function: the tests on fixed tables roll 0 and count the rolls,
 * while the last test runs a seeded generator over the sample tables and holds each show against
 * its draw.
 */
#include "game/screens/gacha/presentation/PresentationChoice.h"

#include "engine/movie/MovieFile.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/server/records/MasterTables.h"
#include "tests/support/Content.h"

#include <gmock/gmock.h>

#include <random>

namespace orvane::test {
namespace {

using namespace GachaMovies;
using testing::ElementsAre;
using testing::HasSubstr;

const DrawSummary plain{.rarity = 3};

// A table whose only row is this one.
SortTable Always(const TypeResult& row) {
    // The single row has weight 1 under the key of `plain`, so the drawn row is certain and a test
    // states just the outcome it wants. A draw with another key finds no weights here.
    SortTable table{.results = {{}}, .patterns = {{plain.PatternKey()}, {{{1}}}}};
    for (const auto& [column, value] : row) {
        table.results[0].keys.push_back(column);
        table.results[0].values.push_back(value);
    }
    return table;
}

SortTable Steps(const char* first, const char* second, const char* third) {
    return Always({{"SU1", first}, {"SU2", second}, {"SU3", third}});
}

std::vector<std::string_view> MoviesOf(const std::vector<PartInfo>& parts) {
    std::vector<std::string_view> names;
    for (const PartInfo& part : parts) names.push_back(part.movieName);
    return names;
}

TEST(SortTable, ARowIsDrawnByItsShareOfTheWeights) {
    struct Case {
        std::vector<int> weights;
        int roll;
        int bound; // -1 when nothing is rolled.
        const char* row;
    };
    // Weights 10, 0 and 30 make a bound of 40: rolls 0 to 9 take "a", 10 to 39 take "c", and "b"
    // is out of reach. When the weights add up to 0, or there are none, the first row is taken;
    // with none, nothing is even rolled.
    for (const Case& each : std::vector<Case>{{{10, 0, 30}, 9, 40, "a"},
                                              {{10, 0, 30}, 10, 40, "c"},
                                              {{10, 0, 30}, 39, 40, "c"},
                                              {{0, 0, 5}, 0, 5, "c"},
                                              {{0, 0, 0}, 0, 0, "a"},
                                              {{}, 0, -1, "a"}}) {
        // The first key is a decoy: its weights would give "b", which no case expects.
        const SortTable table{.results = {{{"x"}, {"a"}}, {{"x"}, {"b"}}, {{"x"}, {"c"}}},
                              .patterns = {{"pic_cl_pre", "def_r3_new"}, {{{0, 1, 0}}, {each.weights}}}};
        int bound = -1;
        // The comma operator stores the bound asked for and then returns the case's roll.
        EXPECT_EQ(table.ProductionLottery(plain, [&](int asked) { return bound = asked, each.roll; }).value().at("x"),
                  each.row);
        EXPECT_EQ(bound, each.bound);
    }
}

TEST(PresentationChoice, TheBestCharacterNamesTheWeights) {
    const auto drawn = [](int rarity, api::GachaResult result = {}, int clan = 0) {
        return DrawnCharacter{MakeShared<const api::GachaResult>(result),
                              MakeShared<const api::CacheMasterCharacter>(
                                  api::CacheMasterCharacter{.clan_flag = clan, .rarity = rarity})};
    };
    // The highest rarity decides, and at equal rarity the clan character wins in either order. A
    // pickup flag names the type before new_add_flag does when one character has both. The ending
    // is "pre" for a new_flag of 1 on the deciding character, and "new" for 0 or 2. Rarities 2 and
    // 7 fall back to r3.
    const std::pair<std::vector<DrawnCharacter>, const char*> cases[] = {
        {{drawn(3), drawn(5, {.new_flag = 1, .pickup_flag = 1, .new_add_flag = 1}), drawn(4)}, "pic_r5_pre"},
        {{drawn(5, {.pickup_flag = 1}), drawn(5, {.new_add_flag = 1})}, "new_r5_new"},
        {{drawn(5, {}, 1), drawn(5, {.new_flag = 1})}, "def_cl_new"},
        {{drawn(5, {.new_flag = 1}), drawn(5, {}, 1)}, "def_cl_new"},
        {{drawn(4, {.new_flag = 2})}, "def_r4_new"},
        {{drawn(2)}, "def_r3_new"},
        {{drawn(7)}, "def_r3_new"}};
    for (const auto& [draw, key] : cases) EXPECT_EQ(SummarizeDraw(draw).PatternKey(), key);
}

class PresentationOfFixedTables : public testing::Test {
protected:
    // The count starts again with each choice, so `rolls` tells how many draws the latest one
    // made.
    std::expected<ProductionTable, std::string> Choose() {
        rolls = 0;
        return ChoosePresentation(plain, tables, [this](int) { return ++rolls, 0; });
    }

    SortTables tables{{"vive_scenario", Always({{"step00", "0"}, {"step02", "0"}, {"step06", "0"}})},
                      {"poem", Always({{"color", "blue"}})},
                      {"gate_stepup_tbl1", Steps("none", "gold", "def")},
                      {"gate_stepup_tbl3", Steps("def", "silver", "gold")},
                      {"vive_taiming_tbl2", Steps("0", "1", "1")},
                      {"reverse_tbl1", Always({{"reverse", "0"}})},
                      {"tap_tbl1", Always({{"tap", "next"}})},
                      {"tap_tbl2", Always({{"tap", "hikari_and_uru"}})}};
    int rolls = 0;
};

TEST_F(PresentationOfFixedTables, TwoVibrationsLeadToTheBolderTables) {
    tables["vive_scenario"] = Always({{"step00", "1"}, {"step02", "0"}, {"step06", "1"}});
    tables["poem"] = Always({{"color", "gold"}});
    const ProductionTable show = Choose().value();

    // One roll for each table read: the scenario, the poem, gate_stepup_tbl3, vive_taiming_tbl2,
    // reverse_tbl1 and tap_tbl2.
    EXPECT_EQ(rolls, 6);
    EXPECT_TRUE(show.vibratesAtOpening);
    EXPECT_FALSE(show.vibratesAtTap);
    EXPECT_THAT(MoviesOf(show.loadingTable), ElementsAre(LoadingGoldIn, LoadingGoldLoop));
    EXPECT_THAT(MoviesOf(show.mainTable), ElementsAre(Common, Step1Blue, Step2Silver, Step3Gold, AoriGold, OpenGold));
    // The timing row is 0, 1, 1 for the three gates. Common stands at index 0, so the second and
    // third gate are at 2 and 3.
    for (std::size_t index = 0; index < show.mainTable.size(); ++index)
        EXPECT_EQ(show.mainTable[index].isVive, index == 2 || index == 3);
    EXPECT_THAT(show.mainTable[3].changedSe, ElementsAre(GachaCues::SE_GA_1007_ignition_gold));
    EXPECT_EQ(show.cutIn.value().movieName, CutInHikari);
    EXPECT_EQ(show.cutIn->delay, 1.833f);
}

TEST_F(PresentationOfFixedTables, GatesOfUnknownColoursAreLeftOutAndTheReversalReplacesTheOpening) {
    // The first gate is "none" and the second has no film for "gold", so both are skipped; "def"
    // means blue. No vibration is set, so no timing table is drawn and the rolls drop to five.
    EXPECT_THAT(MoviesOf(Choose().value().mainTable), ElementsAre(Common, Step3Blue, AoriBlue, OpenBlue));
    EXPECT_EQ(rolls, 5);
    EXPECT_FALSE(Choose().value().cutIn);

    // The closing films take their colour from the third gate. With "black" there, they are left
    // out together with it.
    tables["gate_stepup_tbl1"] = Steps("def", "def", "black");
    EXPECT_THAT(MoviesOf(Choose().value().mainTable), ElementsAre(Common, Step1Blue, Step2Blue));

    tables["reverse_tbl1"] = Always({{"reverse", "1"}});
    const PartInfo ending = Choose().value().mainTable.back();
    EXPECT_EQ(ending.movieName, Reverse);
    EXPECT_EQ(ending.delaySes.at(0).delay, 7.16f);
}

TEST_F(PresentationOfFixedTables, AMalformedTableIsNamed) {
    // In turn: an empty table, no rows, no weights for this draw's key, keys without weights, a
    // weight for a row that does not exist, a negative weight, fewer values than columns, a column
    // named twice, a column missing, and a value that is no number.
    const std::function<void(SortTable&)> damages[] = {
        [](SortTable& table) { table = {}; },
        [](SortTable& table) { table.results.clear(); },
        [](SortTable& table) { table.patterns.keys[0] = "def_r4_new"; },
        [](SortTable& table) { table.patterns.values.clear(); },
        [](SortTable& table) { table.patterns.values[0].values = {0, 1}; },
        [](SortTable& table) { table.patterns.values[0].values = {-1}; },
        [](SortTable& table) { table.results[0].values.pop_back(); },
        [](SortTable& table) { table.results[0].keys[1] = "step00"; },
        [](SortTable& table) { table.results[0].keys[1] = "other"; },
        [](SortTable& table) { table.results[0].values[2] = "many"; }};
    const SortTable sound = tables["vive_scenario"];
    for (const auto& damage : damages) {
        // The assignment restores the sound table and yields a reference to it, so each damage is
        // done alone and in place.
        damage(tables["vive_scenario"] = sound);
        const auto show = Choose();
        ASSERT_FALSE(show);
        EXPECT_THAT(show.error(), HasSubstr("vive_scenario"));
    }
}

// The least rarity that a player who knows the show would expect of it.
int Promise(const ProductionTable& show) {
    // Gold ends the search at once, since nothing promises more than 5. Silver sets 4 and the loop
    // goes on, because a later part may still be gold.
    int promise = show.vibratesAtOpening || show.vibratesAtTap ? 4 : 3;
    std::vector<PartInfo> parts = show.mainTable;
    parts.push_back(show.loadingTable.front());
    if (show.cutIn) parts.push_back(*show.cutIn);
    for (const auto& part : parts) {
        const std::string_view movie = part.movieName;
        if (movie.contains("gold") || movie == Gekiatu || movie == Reverse) return 5;
        if (movie.contains("silver") || movie == CutInHikari || part.isVive) promise = 4;
    }
    return promise;
}

TEST(PresentationOfTheSampleTables, NoneOfAHundredThousandPromisesMoreThanItsDrawHoldsOrLacksAFilm) {
    const SortTables tables = LoadSortTables().value();
    std::mt19937 dice(1);
    // A bound of 0 occurs when the weights add up to 0, and the remainder by 0 is undefined.
    const RandomBelow random = [&](int bound) { return bound > 0 ? int(dice() % bound) : 0; };
    std::set<std::string_view> films;
    std::map<int, int> promises;
    for (int count = 0; count < 100'000; ++count) {
        // Rarity runs from 3 to 6. Braces evaluate their values from left to right, so the seed
        // gives the same draws in each run; function arguments would have no such order.
        const DrawSummary draw{DrawSummary::Type(random(3)), 3 + random(4), random(2) == 1};
        const ProductionTable show = ChoosePresentation(draw, tables, random).value();
        ASSERT_LE(Promise(show), draw.rarity) << draw.PatternKey();
        ++promises[Promise(show)];
        for (const auto* parts : {&show.loadingTable, &show.mainTable})
            for (const PartInfo& part : *parts) films.insert(part.movieName);
        if (show.cutIn) films.insert(show.cutIn->movieName);
    }
    // Without these floors, a show that never promised anything would pass the check above.
    EXPECT_GT(promises[4], 10'000);
    EXPECT_GT(promises[5], 10'000);

    // Names from the movie archives count only if they can be read as a MovieFile, so a film with
    // a broken entry is reported as lacking.
    std::set<std::string> packed;
    for (const std::string& path : AllArchives())
        if (path.starts_with("movie/"))
            for (const auto archive = OpenArchive(path); const std::string& name : archive->Names())
                if (archive->Get<MovieFile>(name)) packed.insert(name);
    EXPECT_EQ(films.size(), 20); // All that can be chosen.
    for (const std::string_view film : films) EXPECT_TRUE(packed.contains(std::string(film))) << film;
}

} // namespace
} // namespace orvane::test
