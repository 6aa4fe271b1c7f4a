// The real programs, as three processes: two games meet in a room of one server, over UDP.

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "game/data/app/AppInfo.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/server/requests/MultiRequests.h"
#include "sample/server/LoginBonusCalendar.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Journey.h"
#include "tests/support/Program.h"

#include <thread>

namespace orvane::test {
namespace {

class Server : public Program {
public:
    explicit Server(const std::filesystem::path& database)
        : Program("orvane_server", fmt::format("'{}' 0 --no-stand-ins", database.string())) {
        // The ports are read from what the server prints, so the constructor returns once that
        // text has come. %*s skips a word without storing or counting it; two stored numbers are
        // therefore the full match, and output that ends early or reads otherwise throws.
        if (std::fscanf(output, " api http://127.0.0.1:%d%*s cdn %*s rooms 127.0.0.1:%d", &port, &roomPort) != 2)
            throw std::runtime_error("the server does not say where it is");
    }

    int port = 0, roomPort = 0;
};

// The log of "phone" is phone.log, beside the data folder phone and not in it.
std::string LogOf(const std::string& device) {
    return (TestFolder() / device).string() + ".log";
}

// From the title to the co-op top, and on.
Program Play(const Server& server, const std::string& device, const std::string& taps, const std::string& lastScene) {
    // The taps are appended as they are, so they must be empty or begin with a comma:
    // ",EntryButton" makes "Start/Group,MultiButton,EntryButton". A second run for the same device
    // finds the same data folder, hence the same account, but overwrites the log.
    return Program("orvane", fmt::format("--api http://127.0.0.1:{0}/api/ --assets http://127.0.0.1:{0}/ "
                                         "--rooms 127.0.0.1:{1} --data '{2}' --quit-at {3} --tap {4} >'{5}' 2>&1",
                                         server.port, server.roomPort, (TestFolder() / device).string(), lastScene,
                                         "Start/Group,MultiButton" + taps, LogOf(device)));
}

const std::string recruiting = ",RecruitmentButton,QuestTab/Normal,Quest1,OkButton,YesButton";

// Two devices that have been played on, and their accounts in that file, with today's bonus taken.
std::vector<std::int64_t> PrepareDevices(const std::filesystem::path& database) {
    // The journey lends its device identities and an account whose tutorials are cleared; the
    // accounts that count are made in the database file. Both objects are gone on return, before a
    // server program opens that file.
    TestServer lasting({.database = database});
    Journey journey(Start{});
    // The phone's account comes first and the tablet's second, because AddClient runs before the
    // second identifier is read.
    std::vector<std::int64_t> users;
    for (const bool isSecond : {false, true}) {
        if (isSecond) journey.AddClient("tablet");
        users.push_back(lasting.CreatePlayer(AppInfo::PlatformType(), AppLocalSettings::UniqueIdentifier()));
        lasting.Change(users.back(), [&, now = lasting.Time()](sample::Player& player, sample::Possessions) {
            player.clearedTutorials = journey.OnServer().clearedTutorials;
            player.Area<sample::BonusLog>().lastBonusTime = now;
        });
    }
    return users;
}

// 0 when none is opened, or fights, in time.
int AwaitARoom(int port, int status = CommonConstant::MULTI_BATTLE_ROOM_STATUS::WAIT) {
    ServerClient onlooker(port, "onlooker");
    onlooker.Login();
    // Two tries for each unit of patience, half a second apart: a patience of 30 would give 60
    // tries and at least 30 seconds.
    for (int tries = 0; tries < Program::patience * 2; ++tries) {
        const auto rooms = onlooker.Ask(api::MultiGetRoomListRequest{}).multi_room_list;
        // Just the first room listed is looked at, which is enough while a test opens a single
        // one.
        if (!rooms.empty() && rooms.front().room_status == status) return rooms.front().room_id;
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
    }
    return 0;
}

TEST(TwoPrograms, MeetInARoomAndSetOutTogether) {
    const auto database = TestFolder() / "players.db";
    const std::vector<std::int64_t> users = PrepareDevices(database);

    const Server server(database);
    // The host starts only after a look at the guest's party.
    Program host = Play(server, "phone",
                        recruiting + ",PlayerInfoContent2/PartyDetail,MultiPartyDetailDialog/CloseButton,"
                                     "StartReadyButton,OkButton",
                        "MultiBattleScene");
    // The guest's taps name the room, so the guest cannot be started before the host's room has an
    // id: 7 becomes Room7.
    const int roomId = AwaitARoom(server.port);
    Program guest = Play(server, "tablet", fmt::format(",EntryButton,Room{},YesButton", roomId), "MultiBattleScene");
    EXPECT_EQ(host.Wait(), 0) << Files::Read(LogOf("phone")).value_or("");
    EXPECT_EQ(guest.Wait(), 0) << Files::Read(LogOf("tablet")).value_or("");

    const TestServer afterwards({.database = database});
    for (const std::int64_t user : users) EXPECT_EQ(afterwards.PlayerWith(user).stamina, 15);
}

TEST(TwoPrograms, AFightSurvivesAKilledClientAndCostsNothingAfterAKilledServer) {
    const auto database = TestFolder() / "players.db";
    const std::int64_t user = PrepareDevices(database).front();
    {
        Server server(database);
        Program host = Play(server, "phone", recruiting + ",StartReadyButton,OkButton", "MultiResultScene");
        // The client must be killed while the fight is on, so the room's status is awaited first.
        ASSERT_NE(AwaitARoom(server.port, CommonConstant::MULTI_BATTLE_ROOM_STATUS::BATTLE), 0);
        host.Kill();
        // No taps beyond the co-op button are given, so the game has to find its own way back into
        // the running battle.
        EXPECT_EQ(Play(server, "phone", "", "MultiBattleScene").Wait(), 0) << Files::Read(LogOf("phone")).value_or("");
        server.Kill();
    }
    // The temporary server lives until Wait has returned, so it serves the game for the whole run.
    EXPECT_EQ(Play(Server(database), "phone", ",OkButton,YellButton", "MultiYellTreasureBoxScene").Wait(), 0)
        << Files::Read(LogOf("phone")).value_or("");
    // An account that has paid is left with 15 in the test above; 20 or more means the price is
    // not missing here.
    EXPECT_GE(TestServer({.database = database}).PlayerWith(user).stamina, 20);
}

} // namespace
} // namespace orvane::test
