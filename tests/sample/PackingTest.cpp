#include "engine/data/AssetArchive.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "tests/support/TestWorld.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace orvane {
namespace {

class Packing : public testing::Test {
protected:
    void Write(const char* path, std::string_view text) { Files::Write(folder / "content" / path, text).value(); }

    // What the packer complains of.
    std::string Pack() {
        const int status = std::system(
            fmt::format("cd '{}' && XDG_CACHE_HOME=cache python3 '{}/tools/pack_content.py' content out 2>errors",
                        folder.string(), ORVANE_SOURCE_DIR)
                .c_str());
        const std::string errors = Files::Read(folder / "errors").value();
        EXPECT_EQ(status == 0, errors.empty());
        return errors;
    }

    std::map<std::string, std::int64_t> Versions() {
        std::map<std::string, std::int64_t> versions;
        const auto list = FromJson<JsonValue>(Files::Read(served / "resource_version.json").value()).value();
        for (const JsonValue& file : list["files"].Elements())
            versions[std::string(file["file"].Text())] = file["version"].Integer();
        return versions;
    }

    const std::filesystem::path folder = test::TestFolder();
    const std::filesystem::path served = folder / "out/served/android";
};

TEST_F(Packing, AChangeRepacksItsArchivesAloneAndGivesThemANewVersion) {
    const auto square = [](const char* colour) {
        return fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="{}"/></svg>)",
            colour);
    };
    Write("art/square.svg", square("red"));
    Write("ab/borrows.ab/borrowed.txt", "icon = art/square.svg crop=0,0,4,2 size=6x3\n");
    Write("ab/places.ab/scene.svg",
          R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><image href="art/square.svg"/></svg>)");
    Write("ab/stays.ab/a.txt", "a");
    Write("ab/goes.ab/b.txt", "b");
    ASSERT_EQ(Pack(), "");
    const auto before = Versions();
    const auto packedAt = last_write_time(served / "ab/stays.ab");
    const auto icon =
        AssetArchive::Open(Files::Read(served / "ab/borrows.ab").value(), "borrows.ab").value()->File("icon.png");
    EXPECT_EQ(icon.value().bytes.substr(16, 8), std::string_view("\0\0\0\6\0\0\0\3", 8)); // Width and height.

    Write("art/square.svg", square("blue"));
    Files::Remove(folder / "content/ab/goes.ab");
    ASSERT_EQ(Pack(), "");
    const auto after = Versions();
    EXPECT_NE(after.at("ab/borrows.ab"), before.at("ab/borrows.ab"));
    EXPECT_NE(after.at("ab/places.ab"), before.at("ab/places.ab"));
    EXPECT_TRUE(last_write_time(served / "ab/stays.ab") == packedAt);
    EXPECT_FALSE(after.contains("ab/goes.ab") || Files::Exists(served / "ab/goes.ab"));

    Files::Remove(folder / "out");
    ASSERT_EQ(Pack(), "");
    EXPECT_EQ(Versions(), after);
}

TEST_F(Packing, AFaultNamesItsFile) {
    Write("ab/a.ab/borrowed.txt", "# A note\nicon = art/missing.svg\n");
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/borrowed.txt:2"));
    Write("ab/a.ab/borrowed.txt", "");
    Write("ab/a.ab/torn.svg", R"(<svg width="8" height="8"><rect</svg>)");
    EXPECT_THAT(Pack(), testing::HasSubstr("a.ab/torn.svg"));
}

TEST_F(Packing, TwoDifferentAssetsOfOneNameAreRefusedOutsideTheArchivesOfRecords) {
    Write("ab/unit/first.ab/note.txt", "first");
    Write("ab/unit/second.ab/note.txt", "second");
    Write("ab/one.ab/note.txt", "same");
    Write("ab/two.ab/note.txt", "same");
    EXPECT_EQ(Pack(), "");
    Write("ab/two.ab/note.txt", "other");
    EXPECT_THAT(Pack(), testing::AllOf(testing::HasSubstr("one.ab/note.txt"), testing::HasSubstr("two.ab/note.txt")));
}

} // namespace
} // namespace orvane
