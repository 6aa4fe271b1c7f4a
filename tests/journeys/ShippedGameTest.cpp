// What a player gets: the program and its packaged content, with an operator's address in the settings.

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/support/Content.h"
#include "tests/support/Program.h"
#include "tests/support/TestServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

namespace fs = std::filesystem;

// Reads all the entries, swaps the text of the named one and writes the whole archive anew. The
// bytes are copied out first, so the list does not depend on the opened archive. A name that is
// not in the archive adds nothing.
void ReplaceInArchive(const fs::path& archive, std::string_view entry, const std::string& text) {
    const auto former = AssetArchive::OpenFile(archive, archive.string()).value();
    NamedFiles files;
    for (const std::string& name : former->FileNames())
        files.emplace_back(name, name == entry ? text : std::string(former->File(name)->bytes));
    ASSERT_TRUE(Files::Write(archive, MakeZip(files)));
}

TEST(ShippedGame, PlaysOnTheServerThatItsSettingsName) {
    const TestServer server({});
    const fs::path built = Folders::Content().parent_path(), shipped = TestFolder() / "shipped";
    fs::create_directories(shipped / "content");
    fs::copy_file(built / "orvane", shipped / "orvane");
    fs::copy(built / "content/packaged", shipped / "content/packaged", fs::copy_options::recursive);
    // The test server's addresses are known only at run time, so they are written into the copy's
    // settings. The doubled braces are format escapes and come out single.
    ReplaceInArchive(shipped / "content/packaged/ab/builtin/resources.ab", "ConnectConfig/connect.json",
                     fmt::format(R"({{"serverList": [{{"name": "cbt", "api": "{}", "cdn": "{}"}}]}})",
                                 server.ApiAddress(), server.AssetAddress()));

    const fs::path player = TestFolder() / "player";
    // The output goes to a log beside the player's folder, to be shown if the exit code is not 0.
    Program game(shipped / "orvane", fmt::format("--data '{0}' --quit-at TitleScene >'{0}.log' 2>&1", player.string()));
    EXPECT_EQ(game.Wait(), 0) << Files::Read(player.string() + ".log").value_or("");
    // This call shows that the program really went to the address from its archive.
    EXPECT_THAT(server.Calls(), testing::Contains("title/get"));
}

} // namespace
} // namespace orvane::test
