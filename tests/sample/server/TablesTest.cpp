#include "sample/server/Tables.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::sample {
namespace {

std::expected<Tables, std::string> LoadOne(const char* name, const char* text) {
    const auto folder = test::TestFolder() / "tables";
    Files::Remove(folder);
    Files::Write(folder / name, text).value();
    return Tables::Load(folder);
}

Tables SampleTables() {
    return Tables::Load(Folders::Content() / "tables").value();
}

TEST(SampleTables, ReadsColumnsByName) {
    const auto tables = LoadOne("master_world.tsv", "# A note\nname\tworld_id\n\nOne\\nTwo\t7\nShort\n").value();
    ASSERT_EQ(tables.master.master_world.size(), 2u);
    EXPECT_EQ(tables.master.master_world[0].name, "One\nTwo");
    EXPECT_EQ(tables.master.master_world[0].world_id, 7);
}

TEST(SampleTables, AFaultNamesFileAndLine) {
    for (const auto [name, text, place] : {std::tuple{"rank.tsv", "rank\tcolour\n", "rank.tsv:1:"},
                                           {"rank.tsv", "rank\n# A note\n1x\n", "rank.tsv:3:"},
                                           {"rank.tsv", "rank\n1\t2\n", "rank.tsv:2:"},
                                           {"ranks.tsv", "rank\n", "ranks.tsv:"}})
        EXPECT_THAT(LoadOne(name, text).error(), testing::HasSubstr(place));
}

// The first column is the key; a column of that name in another table refers to it.
TEST(SampleTables, EveryIdNamesARow) {
    const auto master = ConvertRecord<JsonValue>(SampleTables().master);
    std::map<std::string, std::set<std::int64_t>> keys;
    for (const auto& [table, rows] : master.Members())
        for (const JsonValue& row : rows.Elements())
            EXPECT_TRUE(keys[row.Members()[0].first].insert(row.Members()[0].second.Integer()).second) << ToJson(row);
    keys["buff_group_id"] = keys["buff_id"];

    for (const auto& [table, rows] : master.Members())
        for (const JsonValue& row : rows.Elements())
            for (const auto& [column, cell] : row.Members())
                if (keys.contains(column) && cell.Integer() != 0)
                    EXPECT_TRUE(keys[column].contains(cell.Integer()))
                        << table << ": " << column << ' ' << cell.Integer();
}

TEST(SampleTables, AnAttackTakesAwayAsManyEffectsAsItSays) {
    const auto rows = SampleTables().master.master_special_attack_detail;
    int promises = 0;
    for (const auto& row : rows) {
        if (!row.flavor_text.ends_with("解除")) continue;
        int taken = 0;
        for (const auto& part : rows)
            if (part.special_attack_id == row.special_attack_id && part.level == row.level)
                taken += row.flavor_text.contains("強化") ? part.delete_buff_number : part.delete_debuff_number;
        EXPECT_TRUE(row.flavor_text.ends_with(fmt::format("を{}つ解除", taken))) << row.flavor_text;
        ++promises;
    }
    EXPECT_EQ(promises, 7);
}

TEST(SampleTables, EveryRowHasItsPictures) {
    const api::MasterPack master = SampleTables().master;
    const auto expectIn = [](const std::string& path, std::initializer_list<std::string> names) {
        for (const auto archive = test::MountArchive(path); const std::string& name : names)
            EXPECT_TRUE(archive->Has(name)) << path << ": " << name;
    };
    for (const auto& row : master.master_character) {
        expectIn(row.resource_path, {"SkeletonModel", "ImageBodyHalf", "ImageCutIn", "ImageCutInCB",
                                     "ImageCutInSpecial", "ImageRectHorisontalRank1"});
        expectIn(row.resource_path.substr(0, row.resource_path.size() - 3) + "_icon.ab",
                 {"IconSquare128", "IconRectVertical", "IconRectHorizontal", "ImageRectVerticalQuest"});
        expectIn(row.resource_voice_path, {"main"});
    }
    for (const auto& row : master.master_guardian)
        expectIn(row.resource_path, {"IconSquare128", "IconRing400", "IconRectHorizontal", "ImageBodyHalf"});
    for (const auto& row : master.master_weapon) expectIn(row.resource_path, {"IconSquare128", "IconSquare400"});
    for (const auto& row : master.master_enemy) expectIn(row.resource_path, {"SkeletonModel"});
    for (const auto& row : master.master_quest)
        expectIn(row.mypage_resource_path, {std::filesystem::path(row.mypage_resource_path).stem()});

    for (const auto all = ConvertRecord<JsonValue>(master); const auto& [table, rows] : all.Members())
        for (const JsonValue& row : rows.Elements())
            if (const auto sprite = row["resource_path"].Text();
                !sprite.empty() && !sprite.ends_with(".ab") && table != "master_bgm")
                expectIn(table.contains("yell") ? "ab/ui/multi/top.ab" : "ab/builtin/atlas.ab", {std::string(sprite)});
}

} // namespace
} // namespace orvane::sample
