/*
 * Fills the sample server with accounts and checks rankings, opponent offers, follower lists and
 * the upkeep of accounts. Tests on the Crowd fixture stay within the process: they save players
 * through accounts, change the caller in call.player and send requests with Ask. The two tests
 * with a ServerClient talk to a running server instead, since they are about logins and a restart.
 * Unreadable records are made by writing to the database directly.
 */
#include "engine/data/Files.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "sample/server/Friendships.h"
#include "sample/server/arena/LegendRanking.h"
#include "sample/server/arena/Matching.h"
#include "sample/server/defence/DefencePlan.h"
#include "tests/sample/server/SampleCallTest.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::GRADE_PVP;
using sample::Period;
using sample::Player;
using sample::Standing;
using testing::Each;
using testing::ElementsAre;

// Many other players on the server.
class Crowd : public SampleCallTest {
protected:
    // The account comes first because the name is made from its id. amend runs after the defaults,
    // so it may overwrite them, and before the save. The result is a copy, and later changes to it
    // need another Save.
    Player Join(const std::function<void(Player&)>& amend) {
        Player player = accounts.Create();
        player.name = fmt::format("P{}", player.id);
        player.rank = 1;
        amend(player);
        accounts.Save(player);
        return player;
    }

    // Moving the scores out inside the lambda works because Join calls amend once.
    Player JoinAsLegend(std::vector<Standing::Score> scores) {
        return Join([&](Player& player) { player.Area<Standing>() = LegendWith(std::move(scores)); });
    }

    static Standing LegendWith(std::vector<Standing::Score> scores) {
        return {.grade = GRADE_PVP::LEGEND, .points = 9100, .scores = std::move(scores)};
    }

    // Goes through JSON both ways, but without a network. The route works on the fixture's own
    // call, so its effects on call.player can be checked right afterwards, and a Rejection reaches
    // the test.
    template <class Request> Request::ResponseParam Ask(const Request& request) {
        const std::string answer = sample::Routes::Find(Request::path)->answer(call, ToJson(request.param));
        return FromJson<typename Request::ResponseParam>(answer).value();
    }

    static constexpr std::int64_t hour = 60 * 60;
    const int period = Period::At(testDate).number;
};

TEST_F(Crowd, LegendsAreRankedByTheirPointsAndEqualPointsShareAPlace) {
    constexpr int unbeaten = 1'000'000;
    const Player second = JoinAsLegend({{period - 1, unbeaten}, {period, unbeaten}});
    const Player third = JoinAsLegend({{period, unbeaten}});
    const Player absent = JoinAsLegend({});
    // With the leaders' score, this player would share first place if the grade were not looked
    // at.
    Join([&](Player& player) { player.Area<Standing>().scores = {{period, unbeaten}}; }); // No legend.
    // Changed in memory and not saved, yet the caller has to appear in the ranking.
    call.player.Area<Standing>() = LegendWith({{period, unbeaten}});

    const auto firstThree = [&](int periodsAgo) {
        std::vector<std::tuple<std::int64_t, std::string, std::int64_t>> rows;
        for (const UserRanking& row : sample::LegendRanking(call, {period - periodsAgo}).Top())
            if (rows.size() < 3) rows.emplace_back(row.ranking_rank, row.user_name, row.grade_point);
        return rows;
    };
    // The order of the rows counts too: among equals the caller comes first.
    EXPECT_THAT(firstThree(0), ElementsAre(std::tuple(1, call.player.name, unbeaten),
                                           std::tuple(1, second.name, unbeaten), std::tuple(1, third.name, unbeaten)));
    EXPECT_EQ(firstThree(1).front(), std::tuple(1, second.name, unbeaten));
    EXPECT_LT(std::get<2>(firstThree(1).at(1)), unbeaten) << "only who had a score takes part in a period that is over";

    sample::Call theirs = call;
    theirs.player = absent;
    const std::vector<UserRanking> last = sample::LegendRanking(theirs, {period}).AroundCaller();
    EXPECT_EQ(last.back().user_id, absent.id);
    // The two saved legends with a score and 99 distant ones make this place 102. The standing in
    // call.player was not saved, so it does not count here.
    EXPECT_EQ(last.back().ranking_rank, 2 + 99 + 1) << "behind the distant legends";
    EXPECT_EQ(sample::LegendRanking(theirs, {period - 1}).CallersPlace(), 0);
}

TEST_F(Crowd, OpponentsAreTheNearestWhoHaveAMapHoweverManyHaveNone) {
    const auto plan = accounts.Find(6)->Area<sample::DefencePlan>();
    const auto defend = [&](int points) {
        return Join([&](Player& player) {
            const Player model = accounts.Find(6).value();
            // These are copies, taken before the record is overwritten. With references, the new
            // player would take over the model's id and be saved as account 6.
            const auto [id, key, name] = std::tuple(player.id, player.key, player.name);
            player = model;
            std::tie(player.id, player.key, player.name) = std::tie(id, key, name);
            player.Area<Standing>().points = points;
            player.Area<sample::DefencePlan>().saved->map_name = std::to_string(points);
        });
    };
    // From the caller's 3,100 points, 3,090 and 3,110 are both 10 away, 4,990 is 1,890 away and
    // 9,999 is 6,899 away. 3,090 must join before 3,110 to be the older of the two.
    for (const int points : {3090, 3110, 4990, 9999}) defend(points);
    // Exactly the caller's points, but no map. A search that took the nearest 200 first and
    // dropped those without a map afterwards could end up empty.
    for (int count = 0; count < 200; ++count) Join([](Player& player) { player.Area<Standing>().points = 3100; });
    call.player.Area<Standing>().points = 3100;

    std::set<std::string> names;
    // Lists may differ from call to call, so 3110 needs to turn up in just one of the ten.
    for (int list = 0; list < 10; ++list) {
        const std::vector<PvpMatching> offers = sample::OfferOpponents(call);
        EXPECT_EQ(offers.size(), 5u);
        std::set<std::string> offered;
        for (const PvpMatching& offer : offers) offered.insert(offer.map_name);
        EXPECT_TRUE(offered.contains("ミナトの迷宮")) << "the nearest is always there";
        EXPECT_TRUE(offered.contains("3090")) << "and of two that are equally near, the older";
        names.merge(offered);
    }
    EXPECT_TRUE(names.contains("3110"));
    EXPECT_FALSE(names.contains("9999"));
}

TEST_F(Crowd, FollowersAreSortedWithoutTheirRecordsAndADamagedOneIsMissing) {
    const auto follow = [&](int rank, std::int64_t lastLogin) {
        return Join([&](Player& player) {
            player.rank = rank;
            player.lastLoginTime = lastLogin;
            player.characters = call.player.characters;
            player.follows = {call.player.id};
        });
    };
    std::vector<Player> followers;
    // Number 1 logged in most recently, number 25 longest ago. Numbers 5, 10, 15, 20 and 25 get
    // rank 1, and 4, 9, 14, 19 and 24 get rank 5.
    for (int number = 1; number <= 25; ++number) followers.push_back(follow(number % 5 + 1, testDate - number * hour));
    enum { ByLogin, ByRank };

    // Mode 1 lists those who follow the caller. The total covers all pages, the names this one.
    const auto page = [&](int number, int sort, int order) {
        std::vector<std::string> names;
        const auto list = Ask(FriendGetListRequest{{.mode = 1, .page = number, .sort = sort, .order = order}});
        for (const UserFriend& row : list.friend_list) names.push_back(row.user_name);
        return std::pair(list.total, names);
    };
    EXPECT_EQ(page(0, ByLogin, 0).second.front(), followers.front().name);
    EXPECT_EQ(page(2, ByLogin, 0).second.back(), followers.back().name);
    // Rank 1 comes first, in the order 5, 10, 15, 20, 25, which puts number 25 at index 4.
    EXPECT_EQ(page(0, ByRank, 0).second.at(4), followers.at(24).name);
    // Order 1 turns equal ranks round as well: of those with rank 5, number 24 leads and not
    // number 4.
    EXPECT_EQ(page(0, ByRank, 1).second.front(), followers.at(23).name);

    const ExpectedError error("is damaged");
    database.Run("UPDATE players SET state = '{' WHERE id = ?", {std::to_string(followers.front().id)});
    // This request is the first to come upon the broken record, so its answer is not checked.
    page(0, ByLogin, 0);
    EXPECT_EQ(page(0, ByLogin, 0).first, 24);
    EXPECT_EQ(page(0, ByLogin, 0).second.front(), followers.at(1).name);
}

TEST_F(Crowd, ANeighbourTakesEverybodyAnswersAndNeverSeemsToHaveQuit) {
    Player neighbour = accounts.Find(1).value();
    neighbour.followerCount = 5000;
    accounts.Save(neighbour);
    const std::string before = ToJson(accounts.Find(1)->follows);

    Ask(FriendAddFollowRequest{{1}});
    // The neighbour follows back at once. That shows in the caller's count, while the neighbour's
    // stored follows stay as they were.
    EXPECT_EQ(call.player.followerCount, 1);
    EXPECT_EQ(ToJson(accounts.Find(1)->follows), before) << "their records do not grow";
    call.now += 90 * 24 * hour;
    const auto followers = Ask(FriendGetListRequest{{.mode = 1}}).friend_list;
    ASSERT_EQ(followers.size(), 1u);
    EXPECT_EQ(followers.front().follow_condition, CommonConstant::FOLLOW_STATUS::MUTUALLY);
    EXPECT_GT(followers.front().last_login_time, call.now - 24 * hour);

    Ask(FriendRemoveFollowRequest{{1}});
    EXPECT_EQ(call.player.followerCount, 0);
    EXPECT_TRUE(Ask(FriendGetListRequest{{.mode = 1}}).friend_list.empty());
}

TEST_F(Crowd, AHundredStrangersKeepNoFriendOutAndTheLostTakeNoPlace) {
    Player idol = Join([&](Player& player) {
        player.characters = call.player.characters;
        player.followerCount = sample::mostFollowers;
    });
    EXPECT_THROW(Ask(FriendAddFollowRequest{{idol.id}}), sample::Rejection);
    // Once the idol follows the caller, the same request succeeds in spite of the full count.
    idol.follows = {call.player.id};
    accounts.Save(idol);
    const Player damaged = Join([](Player&) {});
    const ExpectedError error("is damaged");
    database.Run("UPDATE players SET state = '{' WHERE id = ?", {std::to_string(damaged.id)});
    // The last two of these ten lead nowhere: one record cannot be read, one id has no account.
    // Following the idol drops both and appends one, which leaves nine.
    call.player.follows = {1, 2, 3, 4, 5, 6, 7, 8, damaged.id, 1'000'000};
    Ask(FriendAddFollowRequest{{idol.id}});
    EXPECT_THAT(call.player.follows, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, idol.id));
}

TEST_F(SampleServerTest, AnAccountThatNeverDidAnythingGoesAfterAMonthAndNoOther) {
    ServerClient idle(server.Port(), "idle"), returning(server.Port(), "returning"), active(server.Port(), "active");
    for (ServerClient* newcomer : {&idle, &returning, &active}) newcomer->Login();
    active.Ask(FriendAddFollowRequest{{1}});
    server.AdvanceTime(20 * 24 * hour);
    returning.Login();
    // Now idle and active have both been away for 30 days and returning for 10. What saves active
    // is its one request on the first day.
    server.AdvanceTime(10 * 24 * hour);
    for (const char* device : {"new", "newer", "newest"}) ServerClient(server.Port(), device).Login();

    // A device whose account is gone gets another id at login, so the old id is noted before Login
    // replaces it.
    const auto isKnown = [](ServerClient& newcomer) {
        const std::int64_t id = newcomer.userId;
        newcomer.Login();
        return newcomer.userId == id;
    };
    EXPECT_FALSE(isKnown(idle));
    EXPECT_TRUE(isKnown(returning));
    EXPECT_TRUE(isKnown(active));
}

// The first account comes right after the neighbours.
TEST_F(Crowd, KeepsItsNeighboursWhateverBecomesOfTheirTable) {
    accounts.BindDevice(call.player, "phone");
    const std::filesystem::path folder = TestFolder() / "tables";
    std::filesystem::copy(Folders::Content() / "tables", folder, std::filesystem::copy_options::recursive);
    const std::string rows = Files::Read(folder / "neighbour.tsv").value();
    // Starting at size - 2 skips the line break that ends the file. With two rows of one letter
    // each, four characters in all, the search finds index 1 and the last row starts at 2.
    const std::size_t lastRow = rows.rfind('\n', rows.size() - 2) + 1;
    // One table repeats its last row and the other lacks it, but the border between neighbours and
    // players must stay put.
    for (const std::string& changed : {rows + rows.substr(lastRow), rows.substr(0, lastRow)}) {
        Files::Write(folder / "neighbour.tsv", changed);
        sample::Tables later = sample::Tables::Load(folder).value();
        for (const bool isOfAnEarlierBuild : {false, true}) {
            if (isOfAnEarlierBuild) database.Run("DELETE FROM documents WHERE key = 'neighbours'");
            sample::SettleNeighbours(accounts, later, call.now);
            EXPECT_TRUE(sample::IsNeighbour(later, call.player.id - 1));
            EXPECT_FALSE(sample::IsNeighbour(later, call.player.id));
        }
    }
}

// What a build without the index has stored.
TEST(CrowdOfAnEarlierBuild, IsFoundAfterTheUpdate) {
    const TestServer::Options options{.database = TestFolder() / "players.db"};
    std::optional<TestServer> server(options);
    ServerClient phone(server->Port()), tablet(server->Port(), "tablet"), broken(server->Port(), "broken");
    for (ServerClient* client : {&phone, &tablet, &broken}) client->Login();
    tablet.Ask(FriendAddFollowRequest{{phone.userId}});
    // The first server has to let go of the file before it is changed, and the block below closes
    // it again before the second one starts.
    server.reset();
    {
        sample::Database file(options.database);
        file.Run("DROP TABLE traits");
        file.Run("DELETE FROM documents WHERE key = 'traits'");
        // One unreadable record must not keep the others from being found.
        file.Run("UPDATE players SET state = '{' WHERE id = ?", {std::to_string(broken.userId)});
    }

    const ExpectedError error("is damaged");
    // The new server may listen on another port, while the phone keeps its account.
    phone.port = server.emplace(options).Port();
    const auto followers = phone.Ask(FriendGetListRequest{{.mode = 1}}).friend_list;
    ASSERT_EQ(followers.size(), 1u);
    EXPECT_EQ(followers.front().user_id, tablet.userId);
}

} // namespace
} // namespace orvane::test
