/*
 * Checks how tab-separated tables are loaded and which rows survive. Tests of the parsing use
 * LoadOne, which makes a folder with a single table, and the others mostly start from the sample's
 * own content. Rows are lost at two points: a faulty line goes while its table is read, and
 * DropLostRows later removes what cannot be given or fought.
 */
#include "sample/server/Tables.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "sample/server/Rows.h"
#include "sample/server/battle/StageBattle.h"
#include "sample/server/coop/CoopBattle.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::sample {
namespace {

std::expected<Tables, std::string> LoadOne(const char* name, const char* text) {
    const auto folder = test::TestFolder() / "tables";
    // One test may call this several times, and a table left from the call before would be loaded
    // along with the new one.
    Files::Remove(folder);
    Files::Write(folder / name, text).value();
    return Tables::Load(folder);
}

Tables SampleTables() {
    return Tables::Load(Folders::Content() / "tables").value();
}

TEST(SampleTables, ReadsColumnsByName) {
    // The note and the empty line give no rows. The file holds a backslash and an n, which become
    // a line break in the name. "Short" has no second cell and still counts, hence two rows.
    const auto tables = LoadOne("master_world.tsv", "# A note\nname\tworld_id\n\nOne\\nTwo\t7\nShort\n").value();
    ASSERT_EQ(tables.master.master_world.size(), 2u);
    EXPECT_EQ(tables.master.master_world[0].name, "One\nTwo");
    EXPECT_EQ(tables.master.master_world[0].world_id, 7);
}

TEST(SampleTables, AFaultCostsItsRowAndIsLoggedWithItsPlace) {
    for (const auto [name, text, place] : {std::tuple{"rank.tsv", "rank\tcolour\n5\tred\n", "rank.tsv:1:"},
                                           {"rank.tsv", "rank\n# A note\n1x\n5\n", "rank.tsv:3:"},
                                           {"rank.tsv", "rank\n1\t2\n5\n", "rank.tsv:2:"}}) {
        const test::ExpectedError error(place);
        const Tables tables = LoadOne(name, text).value();
        ASSERT_EQ(tables[ranks].size(), 1u);
        EXPECT_EQ(tables[ranks][0].rank, 5);
    }
    const test::ExpectedError unknownTable("ranks.tsv"),
        unknownThing("starter_gift: a row is left out: type 3 has no id 9");
    EXPECT_TRUE(LoadOne("ranks.tsv", "rank\n"));
    EXPECT_EQ(LoadOne("starter_gift.tsv", "type\tid\tnumber\n3\t9\t1\n2\t0\t5\n").value()[starterGifts].size(), 1u);
}

TEST(SampleTables, WhatCannotBeGivenOrFoughtIsLeftOut) {
    Tables tables = SampleTables();
    const auto read = [&](const char* name, const char* text) {
        Files::Write(test::TestFolder() / name, text).value();
        tables.Read(test::TestFolder() / name).value();
    };
    read("starter_gift.tsv", "type\tid\tnumber\n1\t0\t0\n1\t0\t5\n");
    read("stage_battle.tsv", "map_id\tstage_id\tenemy_ids\n101\t2\t[1,15]\n101\t3\t[15]\n");
    read("coop_quest.tsv", "multi_battle_id\tgoods_id\tgoods_number\tenemy_ids\n1\t0\t0\t[1]\n2\t0\t1\t[1]\n");
    // Enemy 15 is dropped from both stages, which makes two. Stage 3 then has no enemy left and
    // goes as a row, and with one gift and one quest that makes five.
    EXPECT_EQ(tables.DropLostRows().size(), 5u) << "two enemies, and a row of each table";
    EXPECT_EQ(tables[starterGifts].size(), 1u);
    EXPECT_EQ(StageBattle::Of(tables, 101, 2).enemy_ids, std::vector{1});
    EXPECT_FALSE(StageBattle::Find(tables, 101, 3));
    EXPECT_EQ(CoopQuest::All(tables).size(), 1u);
}

TEST(SampleTables, ALevelIsFoundInWhateverOrderTheRowsStand) {
    const std::vector<RankRow> rows{{10, 100}, {2, 20}, {4, 40}};
    const auto expOf = [&](int rank) { return RowAtLevel(rows, &RankRow::rank, rank).exp_max; };
    // A rank takes the nearest row at or above it, so 3 finds the row of 4 and gives 40. Above the
    // highest row, 11 falls back to 10 and gives 100.
    EXPECT_EQ((std::array{expOf(1), expOf(2), expOf(3), expOf(4), expOf(10), expOf(11)}),
              (std::array{20, 20, 20, 40, 100, 100}));
}

TEST(SampleTables, AnAttackTakesAwayAsManyEffectsAsItSays) {
    const auto rows = SampleTables().master.master_special_attack_detail;
    int promises = 0;
    for (const auto& row : rows) {
        if (!row.flavor_text.ends_with("解除")) continue;
        int taken = 0;
        // One attack may be spread over several rows of the same id and level, so the numbers are
        // added up: two rows that take 1 each must read as 2 in the text. The wording decides
        // whether buffs or debuffs are counted.
        for (const auto& part : rows)
            if (part.special_attack_id == row.special_attack_id && part.level == row.level)
                taken += row.flavor_text.contains("強化") ? part.delete_buff_number : part.delete_debuff_number;
        EXPECT_TRUE(row.flavor_text.ends_with(fmt::format("を{}つ解除", taken))) << row.flavor_text;
        ++promises;
    }
    // Without this count the test would pass even if no text matched. It has to change when the
    // table gains or loses such a text.
    EXPECT_EQ(promises, 7);
}

} // namespace
} // namespace orvane::sample
