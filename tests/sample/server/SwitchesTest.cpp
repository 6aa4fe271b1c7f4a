/*
 * Checks how the switches are read from JSON and how a running server follows their file. Two
 * tests call Switches directly. The third starts the program, rewrites the file beside its
 * database and watches the answers and the log. Its steps build on one another, since what the
 * server does with a bad file depends on what it read before.
 */
#include "sample/server/Switches.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Program.h"
#include "tests/support/TestWorld.h"

#include <thread>

namespace orvane::test {
namespace {

using sample::Switches;
using testing::HasSubstr;

TEST(Switches, RefuseWhatWouldDoNothing) {
    // Each pair holds a faulty text and a word its error must contain, so that whoever wrote the
    // file can find the mistake. For example, "end" inside maintenance must be named as
    // maintenance.end.
    for (const auto& [mistaken, named] : {std::pair("", ""),
                                          {"[]", "object"},
                                          {R"({"maintenence": {"type": 2}})", "maintenence"},
                                          {R"({"maintenance": true})", "maintenance"},
                                          {R"({"maintenance": {}})", "maintenance.type"},
                                          {R"({"maintenance": {"type": 2, "end": 1798444800}})", "maintenance.end"},
                                          {R"({"newVersion": "v1.1.0"})", "newVersion"},
                                          {R"({"newVersion": "1.1"})", "newVersion"},
                                          {R"({"termsVersion": "two"})", "termsVersion"}}) {
        const auto read = Switches::Read(mistaken);
        ASSERT_FALSE(read) << mistaken;
        EXPECT_THAT(read.error(), HasSubstr(named));
    }
}

TEST(Switches, TakeTheFormOfTheLog) {
    for (const Switches& switches :
         {Switches(), Switches{.maintenance = {.type = 2, .end_time = 5}, .newVersion = "1.1.0"}})
        EXPECT_EQ(ToJson(Switches::Read(ToJson(switches)).value()), ToJson(switches));
}

// The program looks at the file every second.
TEST(Switches, HoldWhileTheServerRuns) {
    const std::string database = TestFolder() / "players.db", file = database + ".switches";
    // The bare word two is not JSON, so the server starts with a file it cannot read.
    Files::Write(file, R"({"termsVersion": two})");
    std::optional<Program> server;
    std::optional<ServerClient> client;
    const auto start = [&] {
        // The old program goes before the next one opens the same database and log. The new client
        // holds no token, so it has to log in again.
        server.reset();
        server.emplace("orvane_server", fmt::format("'{}' 0 2>'{}.log'", database, database));
        int port = 0;
        EXPECT_EQ(std::fscanf(server->output, " api http://127.0.0.1:%d", &port), 1);
        client.emplace(port);
    };

    start();
    const auto title = [&] { return client->Ask(api::TitleGetRequest{}); };
    const auto comes = [&](const std::function<bool()>& change) {
        // Ten tries a second make patience a number of seconds, besides the time the checks take.
        // The check after the loop catches a change that came during the last sleep.
        for (int tries = 0; tries < Program::patience * 10 && !change(); ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return change();
    };
    const auto isSaid = [&](std::string_view words) {
        return comes([&] { return Files::Read(database + ".log").value_or("").contains(words); });
    };
    EXPECT_EQ(title().maintenance.type, 1) << "a mistake may have been to close the game";
    Files::Write(file, R"({"termsVersion": 2})");
    EXPECT_TRUE(comes([&] { return title().terms_version == 2; }));
    // Logging in while the game is open gives the client a token, so the fatal status below comes
    // from the closure and not from a missing login.
    client->Login();

    Files::Write(file, R"({"maintenance": {"type": 2, "end_time": 1798444800}})");
    EXPECT_TRUE(comes([&] { return title().maintenance.end_time == 1798444800; }));
    client->Post("mypage/get", "{}");
    EXPECT_EQ(client->header.status, "fatal");

    Files::Write(file, R"({"maintenance": )"); // Half a file leaves the game closed.
    // Waiting for the log proves that the server has seen the new file. Without it, the type could
    // still be 2 merely because nobody had looked yet.
    EXPECT_TRUE(isSaid("stays as it is"));
    EXPECT_EQ(title().maintenance.type, 2);

    // What anybody may have written neither opens the game nor closes it.
    std::filesystem::permissions(file, std::filesystem::perms::others_write, std::filesystem::perm_options::add);
    EXPECT_TRUE(isSaid("does not count"));
    EXPECT_EQ(title().maintenance.type, 2);
    start();
    // Login throws unless the server answers ok, so it is the check here: after a restart there is
    // no earlier closure to keep, and the file that does not count closes nothing.
    client->Login();
}

} // namespace
} // namespace orvane::test
