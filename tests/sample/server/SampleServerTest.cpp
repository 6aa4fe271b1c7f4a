/*
 * Plays the game's client against the sample server over HTTP and checks its answers, pages,
 * bonuses, accounts and behaviour under failure. In the fixture, client sends the requests, while
 * server does what no client can: move the clock, change a player's record or order a failure.
 * Refusal gives the code of the error, or -1 when nothing was refused. The account tests start
 * servers of their own on a database file, so that they can restart them or work on the file
 * beside them.
 */
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "game/data/app/AppInfo.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/FriendRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/NovelRequests.h"
#include "game/server/requests/PvpRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Database.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <httplib.h>

#include <csignal>
#include <thread>

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::RESOURCE_TYPE;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// In these lists 1 marks the bonus given with this answer, 2 one received earlier and 0 one still
// to come.
std::vector<int> Statuses(const std::vector<LoginBonusDetail>& line) {
    std::vector<int> statuses;
    for (const auto& day : line) statuses.push_back(day.status);
    return statuses;
}

TEST_F(SampleServerTest, ANewPlayerFindsAHome) {
    const auto home = client.Ask(MypageGetRequest{});
    EXPECT_EQ(client.header.server_time, testDate);
    EXPECT_FALSE(home.header_ui.name.empty());
    EXPECT_FALSE(home.favorite_character->voice_list.empty());
    EXPECT_EQ(home.current_quest->quest_id, 101);
    EXPECT_TRUE(home.login_bonus_flag);
    ASSERT_FALSE(home.banner.empty());
    // The query behind the address must not keep the file from being found.
    for (const Banner& banner : home.banner)
        EXPECT_EQ(client.Get(banner.image_url + "?t=1").status, 200) << banner.image_url;
}

TEST_F(SampleServerTest, HomeStaysAtTheLastQuestOfAStoryThatIsOver) {
    server.Change(client.userId, [](sample::Player& player, sample::Possessions) {
        // Both quests are cleared and none is open, so home has no next quest to show and stays at
        // 204.
        player.quests = {{.quest_id = 204, .clear_flag = 1}, {.quest_id = 101, .clear_flag = 1}};
    });
    EXPECT_EQ(client.Ask(MypageGetRequest{}).current_quest->quest_id, 204);
}

TEST_F(SampleServerTest, EveryAnswerComesInTheSameEnvelope) {
    // One that only reads, one that changes the player, one that is refused.
    for (const std::string path : {"mypage/get", "bonus/get_login", "no/such"}) {
        SCOPED_TRACE(path);
        // Posted without ServerClient, so that the HTTP status and headers can be seen. The
        // refused path also answers with 200, because errors travel inside the envelope.
        const httplib::Params form{{"client_version", "1.2.3"}, {"access_token", client.token}, {"content", "{}"}};
        const auto answer = httplib::Client("127.0.0.1", server.Port()).Post("/api/" + path, form);
        ASSERT_TRUE(answer);
        EXPECT_EQ(answer->status, 200);
        EXPECT_EQ(answer->get_header_value("Cache-Control"), "no-cache");

        const auto header = FromJson<ResponseBase>(answer->body).value().header;
        EXPECT_EQ(header->server_time, testDate);
        EXPECT_EQ(header->version_app, "1.2.3");
        EXPECT_EQ(header->version_res, AppInfo::ResourceVersion);
        EXPECT_EQ(header->maintenance.type, 0);
    }
}

TEST_F(SampleServerTest, ServesEveryPageThatTheTitleNames) {
    const auto title = ServerClient(server.Port()).Ask(TitleGetRequest{});
    // The addresses are absolute. Cutting off the server's own part leaves the path that Get
    // expects, so each page has to lie under AssetAddress.
    for (const std::string& url :
         {title.terms_url, title.support_url, title.privacy_url, title.copyright_url, title.credit_url,
          title.specified_commercial_transactions_url, title.migration_url, title.inquiry_url, title.information_url,
          title.help_url, title.gacha_url, title.app_store_url})
        EXPECT_EQ(client.Get(url.substr(server.AssetAddress().size())).status, 200) << url;
}

TEST(SampleServerAddress, PagesAreNamedAsTheProxyShowsThem) {
    const TestServer server({.address = "https://game.example/"});
    const auto title = ServerClient(server.Port()).Ask(TitleGetRequest{});
    EXPECT_TRUE(title.information_url.starts_with("https://game.example/")) << title.information_url;
}

TEST_F(SampleServerTest, TheNewsCountUntilTheirReaderOpensThem) {
    // A reader is named by the SHA-256 of the access token. No reader, an unfilled placeholder and
    // a bare user id all get the page without the player's own news, and none of them marks
    // anything as read.
    const std::string page = "pages/news.html?reader=";
    for (const std::string& nobody : {std::string(), std::string("{reader}"), std::to_string(client.userId)})
        EXPECT_THAT(client.Get(page + nobody).body, Not(HasSubstr("新しい物語")));
    EXPECT_EQ(client.HeaderBar().notice_count, 4);
    const std::string own = page + digest::Sha256(client.token);
    EXPECT_THAT(client.Get(own).body, HasSubstr("「何ごともなかった夜」「来るまで鳴らす」が、"));
    EXPECT_EQ(client.HeaderBar().notice_count, 0);

    // A quest opens two more, and one of the first is read.
    server.Change(client.userId, [](sample::Player& player, sample::Possessions) {
        sample::FindRow(player.quests, &sample::OpenQuest::quest_id, 101)->clear_flag = 1;
    });
    client.Ask(NovelUpdateRequest{{.user_novel_id = 100}});
    // The count is asked before the page is opened, because opening it sets the count back to 0.
    // The page named two unread stories; one is read and two are new, so it now names three, all
    // in a single notice.
    EXPECT_EQ(client.HeaderBar().notice_count, 1);
    EXPECT_THAT(client.Get(own).body, HasSubstr("「はじまりの朝」「来るまで鳴らす」「おれの頭と、おまえの指」が、"));
    EXPECT_EQ(client.HeaderBar().notice_count, 0);
}

// Real time passes here, but only without what is tested.
class SlowClients : public SampleServerTest {
protected:
    void ExpectOthersToBeServed() {
        // A login from another device stands for everybody else, and three seconds of real time
        // are its limit.
        const auto start = std::chrono::steady_clock::now();
        ServerClient(server.Port(), "tablet").Login();
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
    }
};

TEST_F(SlowClients, AnAnswerThatNobodyReadsKeepsOnlyItsPlayerWaiting) {
    static constexpr int longerThanTheLineHolds = 6 << 20, buffer = 4096; // Bytes.
    // The format fills an empty text with "x" up to the given width, so the answer carries six
    // megabytes of ballast.
    server.AmendNext("player/change_name", fmt::format(R"({{"ballast":"{:x<{}}"}})", "", longerThanTheLineHolds));
    std::atomic<bool> isArriving = false, isOver = false;
    const auto set = [](std::atomic<bool>& flag) {
        flag = true;
        flag.notify_all();
    };
    std::jthread player([&] {
        httplib::Request call;
        call.method = "POST";
        call.path = "/api/player/change_name";
        call.body = "access_token=" + client.token + R"(&content={"user_name":"ミナト"})";
        call.set_header("Content-Type", "application/x-www-form-urlencoded");
        // Blocks at the first piece of the answer, so the client stops reading and the server
        // cannot finish writing. Returning false then breaks the transfer off, which is why send
        // is expected to fail.
        call.content_receiver = [&](const char*, std::size_t, std::uint64_t, std::uint64_t) {
            set(isArriving);
            isOver.wait(false);
            return false;
        };
        httplib::Client http("127.0.0.1", server.Port());
        http.set_read_timeout(std::chrono::minutes(1));
        // A small receive buffer keeps the system from taking in much of the answer on the
        // client's behalf.
        http.set_socket_options([](int socket) { setsockopt(socket, SOL_SOCKET, SO_RCVBUF, &buffer, sizeof buffer); });
        EXPECT_FALSE(http.send(call));
        set(isArriving);
    });
    isArriving.wait(false);
    // An exception must not leave the test here: isOver would stay false, and the jthread would be
    // joined while its receiver waits for it.
    EXPECT_NO_THROW(ExpectOthersToBeServed());
    set(isOver);
}

TEST_F(SampleServerTest, BadInputIsRefusedAndChangesNothing) {
    const std::string before = client.Belongings();
    // Empty content, a list instead of an object, and an object without its closing brace.
    for (const char* content : {"", "[]", R"({"user_name":"ミナト")"}) {
        client.Post("player/change_name", content);
        EXPECT_EQ(client.header.error.code, ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_TYPE) << content;
    }
    // Only blanks, one of them full-width; markup; a line break; and sixteen characters, which are
    // too many.
    for (const char* name : {"　 ", "<b>x", "a\nb", "あいうえおかきくけこさしすせそた"})
        EXPECT_GT(client.Refusal(PlayerChangeNameRequest{{.user_name = name}}), 0) << name;
    // The name is valid but the setting type is not. The comparison at the end shows that the name
    // was not taken on its own.
    EXPECT_GT(client.Refusal(PlayerChangeNameRequest{{"ミナト", {{.setting_type = 9}}}}), 0);
    client.Post("no/such", "{}");
    EXPECT_EQ(client.header.error.code, ERROR_CODE::VALIDATION_REQUEST_NOT_API);

    // The stranger is a copy of the client, so the client keeps its own token for the last
    // comparison.
    for (const char* token : {"", "placeholder-login-access-token", "' OR 1=1 --"}) {
        ServerClient stranger = client;
        stranger.token = token;
        EXPECT_TRUE(stranger.IsLoggedOut()) << token;
    }
    EXPECT_EQ(client.Belongings(), before);
}

TEST_F(SampleServerTest, ServesNothingOutsideItsFolder) {
    // The third path hides its dots behind percent signs, so it has to be checked after decoding.
    // A folder inside the served one is merely not found.
    for (const char* path :
         {"../tables/rank.tsv", "android/../../tables/rank.tsv", "%2e%2e/tables/rank.tsv", "/etc/passwd"})
        EXPECT_EQ(client.Get(path).status, 400) << path;
    EXPECT_EQ(client.Get("android").status, 404);
}

TEST_F(SampleServerTest, NoRequestTakesAsMuchMemoryAsItLikes) {
    const std::string file = "/android/resource_version.json", call = "/api/title/get";
    const std::string whole = client.Get(file.substr(1)).body;
    struct Case {
        std::string method, path, header, value;
        int status;
        std::string body;
    };
    // Three overlapping ranges would multiply the file, so the answer is the plain file with 200.
    // The other cases expect an empty body: a header of 16 KiB, methods that a file does not have,
    // and a compressed body.
    for (const Case& hostile :
         {Case{"GET", file, "Range", "bytes=0-,0-,0-", 200, whole},
          Case{"GET", file, "X-Long", std::string(16 << 10, 'x'), 400}, Case{"PUT", file, "Accept", "*/*", 405},
          Case{"POST", file, "Accept", "*/*", 405}, Case{"POST", call, "Content-Encoding", "gzip", 415}}) {
        httplib::Request request;
        request.method = hostile.method;
        request.path = hostile.path;
        request.set_header(hostile.header, hostile.value);
        const auto answer = httplib::Client("127.0.0.1", server.Port()).send(request);
        // Status 0 stands for no answer at all.
        EXPECT_EQ(answer ? answer->status : 0, hostile.status) << hostile.method << ' ' << hostile.header;
        EXPECT_EQ(answer ? answer->body : "", hostile.body);
    }
}

TEST_F(SampleServerTest, AnOrderedFailureStrikesOnce) {
    const std::string list = "android/resource_version.json";
    const std::string whole = client.Get(list).body;
    // Each failure is ordered for a call and for a file. The order of the cases matters: the first
    // two stop the call before it runs, while from ClosedConnection on the name is changed for
    // good.
    for (const auto [failure, word, status] : {std::tuple{Failure::Refused, "ng", 404},
                                               {Failure::Fatal, "fatal", 500},
                                               {Failure::ClosedConnection, "", 0},
                                               {Failure::BrokenJson, "", 200}}) {
        server.FailNext("player/change_name", failure);
        server.FailNext(list, failure);
        client.Post("player/change_name", R"({"user_name":"ミナト"})");
        EXPECT_EQ(client.header.status, word);
        // In these cases the rule has run and only the answer is lost or broken, so the client
        // sees no status although its new name is stored.
        const bool hasRun = failure == Failure::ClosedConnection || failure == Failure::BrokenJson;
        EXPECT_EQ(client.HeaderBar().name == "ミナト", hasRun);
        const auto file = client.Get(list);
        EXPECT_EQ(file.status, status);
        EXPECT_NE(file.body, whole);
    }
    // Every ordered failure has been used up, so the file comes whole again.
    EXPECT_EQ(client.Get(list).body, whole);
    client.Ask(PlayerChangeNameRequest{{.user_name = "ミナト"}});
    EXPECT_EQ(server.Calls().back(), "player/change_name");
}

TEST_F(SampleServerTest, MaintenanceAndANewVersionStopAllButTheTitle) {
    server.SetMaintenance(true);
    // The title keeps answering because it is where the client learns of the maintenance.
    EXPECT_GT(client.Ask(TitleGetRequest{}).maintenance.type, 0);
    client.Post("mypage/get", "{}");
    EXPECT_EQ(client.header.status, "fatal");
    EXPECT_GT(client.header.maintenance.type, 0);

    server.SetMaintenance(false);
    server.SetNewVersion("1.0.10");
    EXPECT_EQ(client.Ask(TitleGetRequest{}).app_update.version, "1.0.10");
    client.Post("mypage/get", "{}");
    EXPECT_EQ(client.header.error.code, ERROR_CODE::CLIENT_VERSION);

    // This version asks for no update, so the title names none.
    server.SetNewVersion("1.0.0");
    EXPECT_EQ(client.Ask(TitleGetRequest{}).app_update.version, "");
}

TEST_F(SampleServerTest, TheNextLoginBringsSettingsTutorialsAndWhatWasInterrupted) {
    client.Post("player/change_name",
                R"({"tutorial_ids":[3,5],"setting_list":[{"setting_type":2,"setting_value":1}]})");
    client.Post("player/change_name",
                R"({"tutorial_ids":[5,1,99,-7,20001],"setting_list":[{"setting_type":2,"setting_value":0}]})");
    server.Interrupt(client.userId, true);

    const auto login = client.Login();
    // Ids appear once and in the order they came: 3 and 5, then only 1 from the second call, where
    // 5 is a repeat and 99, -7 and 20001 are dropped. The five-digit ids were not sent here. Of
    // the setting only the last value is left.
    EXPECT_THAT(login.tutorial.value().tutorial_id_list, ElementsAre(3, 5, 1, 10002, 10003, 10006, 10007));
    EXPECT_EQ(ToJson(login.setting_list), R"([{"setting_type":2,"setting_value":0}])");
    EXPECT_EQ(client.Ask(MapResumeRequest{{login.app_resume.map_token}}).header_ui.name, "旅人");
    client.Ask(BattleResumeRequest{{login.app_resume.battle_token}});
    // The map and the battle have a token each, and one does not open the other.
    EXPECT_GT(client.Refusal(BattleResumeRequest{{login.app_resume.map_token}}), 0);
}

TEST_F(SampleServerTest, EachTimeOfDayBringsOneLoginBonus) {
    const auto first = client.Ask(BonusGetLoginRequest{});
    EXPECT_THAT(Statuses(first.login_bonus.morning_list), ElementsAre(1, 0, 0, 0, 0, 0, 0));
    // The turn comes two hours after testDate, as the steps below show. The field is ahead of that
    // by nine hours, Japan's distance from UTC, so that it reads as local time.
    EXPECT_EQ(first.login_bonus.next_update_time, testDate + (2 + 9) * hour); // 11:00 on a clock in Japan.
    EXPECT_EQ(client.HeaderBar().present_count, 1);

    // One second before the turn there is nothing to fetch; the next second brings the afternoon's
    // bonus. The login count stays 1 because it counts days, not visits.
    server.AdvanceTime(2 * hour - 1);
    EXPECT_FALSE(client.Ask(MypageGetRequest{}).login_bonus_flag);
    EXPECT_TRUE(client.Ask(BonusGetLoginRequest{}).login_bonus.morning_list.empty());

    server.AdvanceTime(1);
    const auto noon = client.Ask(BonusGetLoginRequest{});
    EXPECT_THAT(Statuses(noon.login_bonus.morning_list), ElementsAre(2, 0, 0, 0, 0, 0, 0));
    EXPECT_THAT(Statuses(noon.login_bonus.afternoon_list), ElementsAre(1, 0, 0, 0, 0, 0, 0));
    EXPECT_EQ(noon.login_count, 1);
}

TEST_F(SampleServerTest, TheRegularBonusGoesRoundWhileTheBeginnersRunsThreeWeeksFromTheSecondDay) {
    for (int day = 0; day <= 22; ++day, server.AdvanceTime(24 * hour)) {
        SCOPED_TRACE(day);
        const auto answer = client.Ask(BonusGetLoginRequest{});
        EXPECT_EQ(answer.login_count, day + 1);
        EXPECT_EQ(answer.login_bonus.morning_list.at(day % 7).status, 1);

        const LoginBonusBeginner& beginner = answer.beginner_login_bonus;
        // For beginners the three lists are weeks, not times of day. Day 9, for example, is
        // weeks[1].at(1), the second day of the second week.
        const std::array weeks{beginner.morning_list, beginner.afternoon_list, beginner.night_list};
        if (day == 0 || day == 22)
            EXPECT_TRUE(beginner.morning_list.empty());
        else
            EXPECT_EQ(weeks[(day - 1) / 7].at((day - 1) % 7).status, 1);
    }
    // The regular bonus came on all 23 days and the beginner's on days 1 to 21.
    EXPECT_EQ(client.HeaderBar().present_count, 23 + 21);
}

TEST_F(SampleServerTest, AComebackTakesTheBeginnersPlaceForAWeek) {
    // Moves the clock and fetches the bonus in one go, so the hours are the time since the last
    // visit.
    const auto after = [&](int hours) {
        server.AdvanceTime(hours * hour);
        return client.Ask(BonusGetLoginRequest{});
    };
    after(0);
    // Six days away are not yet a comeback; the seven in the first turn of the loop are.
    EXPECT_TRUE(after(6 * 24).comeback_login_bonus.detail_list.empty());
    for (int day = 0; day < 7; ++day) {
        const auto answer = after(day == 0 ? 7 * 24 : 24);
        EXPECT_EQ(answer.comeback_login_bonus.detail_list.at(day).status, 1);
        EXPECT_TRUE(answer.beginner_login_bonus.morning_list.empty());
    }
    // The beginner's bonus paused meanwhile. Its first day came after the six days away, so it is
    // now marked 2, and today's is the second.
    EXPECT_THAT(Statuses(after(24).beginner_login_bonus.morning_list), ElementsAre(2, 1, 0, 0, 0, 0, 0));
    EXPECT_TRUE(after(3).beginner_login_bonus.morning_list.empty()); // The same day's afternoon.
    EXPECT_EQ(after(7 * 24).comeback_login_bonus.detail_list.at(0).status, 1);
    // Only one day of the new comeback week has been used, and thirty days away still open the
    // limited one.
    EXPECT_EQ(after(30 * 24).limited_comeback_login_bonus.detail_list.at(0).status, 1) << "in the middle of the other";
}

TEST_F(SampleServerTest, TheRestBonusGrowsWithTheTimeAwayAndIsGivenOnce) {
    // The hours are the time since the last login: none gives no bonus, one gives rank 1, 23 rank
    // 2 and 500 rank 4. So three presents come from four logins.
    for (const auto [hours, rank] : {std::pair{0, 0}, {1, 1}, {23, 2}, {500, 4}}) {
        server.AdvanceTime(hours * hour);
        client.Login();
        EXPECT_EQ(client.Ask(BonusGetLeaveRequest{}).reward_rank, rank);
        EXPECT_FALSE(client.Ask(BonusGetLeaveRequest{}).is_bonus);
    }
    EXPECT_EQ(client.HeaderBar().present_count, 3);
}

TEST_F(SampleServerTest, AFavouriteExistsOnlyBesideAFollow) {
    EXPECT_EQ(client.Refusal(FriendAddFavoriteRequest{{1}}), ERROR_CODE::FRIEND_FOLLOW_NONE);
    client.Ask(FriendAddFollowRequest{{1}});
    client.Ask(FriendAddFavoriteRequest{{1}});
    EXPECT_EQ(client.Refusal(FriendAddFavoriteRequest{{1}}), ERROR_CODE::FRIEND_FAVORITE_ALREADY);
    EXPECT_EQ(client.Ask(PlayerGetRequest{{.user_id = 1}}).player_information.favorite_flag, 1);

    // Ending the follow also ends the favourite, so removing that afterwards finds none.
    client.Ask(FriendRemoveFollowRequest{{1}});
    EXPECT_EQ(client.Refusal(FriendRemoveFollowRequest{{1}}), ERROR_CODE::FRIEND_FOLLOW_NONE);
    EXPECT_EQ(client.Refusal(FriendRemoveFavoriteRequest{{1}}), ERROR_CODE::FRIEND_FAVORITE_NONE);
}

TEST_F(SampleServerTest, FollowingHasItsLimits) {
    const auto follow = [&](std::int64_t id) { return client.Refusal(FriendAddFollowRequest{{id}}); };
    EXPECT_EQ(follow(client.userId), ERROR_CODE::FRIEND_MYSELF);
    EXPECT_EQ(follow(999), ERROR_CODE::NOT_FOUND_USER);
    for (int id = 1; id <= 10; ++id) client.Ask(FriendAddFollowRequest{{id}});
    // Ten follows are the limit. A repeated one is reported as such even then, so that check comes
    // before the limit.
    EXPECT_EQ(follow(1), ERROR_CODE::FRIEND_FOLLOWED);
    EXPECT_EQ(follow(11), ERROR_CODE::FRIEND_FOLLOW_LIMIT);

    const auto other = client.Ask(PlayerGetRequest{{.user_id = 1}}).player_information;
    EXPECT_EQ(other.follow_condition, CommonConstant::FOLLOW_STATUS::MUTUALLY); // Neighbours follow back.
    EXPECT_EQ(other.follower_count, 1);
}

TEST(SampleServerAccounts, AHandOverMovesTheAccountOnceAndStoresNoSecret) {
    const TestServer server({.database = TestFolder() / "server/players.db"});
    ServerClient oldPhone(server.Port(), "old-device-id"), newPhone(server.Port(), "new-device-id"),
        thief(server.Port(), "thief");
    const std::int64_t account = oldPhone.Login().account.user_id;
    // Seven characters, a blank inside, and characters outside ASCII.
    for (const char* password : {"short12", "with space", "パスワードですよね"})
        EXPECT_EQ(oldPhone.Refusal(AccountMigrationIssueRequest{{password}}), ERROR_CODE::INPUT_PASSWORD);
    const std::string code = oldPhone.Ask(AccountMigrationIssueRequest{{"Secret123"}}).migration_code;
    const auto takeOver = [&](const ServerClient& to, const char* password, bool onlyCheck) {
        return AccountMigrationEnforceRequest{{.platform_type = 2,
                                               .platform_user_id = to.device,
                                               .migration_code = code,
                                               .migration_pass = password,
                                               .is_verify = onlyCheck}};
    };

    // The password differs only in the case of one letter.
    EXPECT_EQ(newPhone.Refusal(takeOver(newPhone, "secret123", false)), ERROR_CODE::INPUT_MIGRATION);
    // With is_verify set the account is only shown. The login after it still opens another
    // account, so nothing has moved.
    EXPECT_EQ(newPhone.Ask(takeOver(newPhone, "Secret123", true)).account.user_id, account);
    EXPECT_NE(newPhone.Login().account.user_id, account);

    // The same device may repeat the call, for instance after losing the answer, and gets the same
    // account. For another device the code is spent by then.
    for (int attempt = 0; attempt < 2; ++attempt) newPhone.Ask(takeOver(newPhone, "Secret123", false));
    EXPECT_TRUE(oldPhone.IsLoggedOut());
    EXPECT_EQ(thief.Refusal(takeOver(thief, "Secret123", false)), ERROR_CODE::INPUT_MIGRATION);
    EXPECT_EQ(newPhone.Login().account.user_id, account);
    EXPECT_NE(oldPhone.Login().account.user_id, account);

    const std::string other = newPhone.Ask(AccountMigrationIssueRequest{{"Secret456"}}).migration_code;
    const auto tryOther = [&](const char* password) {
        return thief.Refusal(AccountMigrationEnforceRequest{{.platform_type = 2,
                                                             .platform_user_id = thief.device,
                                                             .migration_code = other,
                                                             .migration_pass = password,
                                                             .is_verify = true}});
    };
    // The right password works before the wrong guesses. After nine of them even the right one is
    // refused, so guessing uses the code up.
    EXPECT_EQ(tryOther("Secret456"), -1);
    for (int guess = 0; guess < 9; ++guess) EXPECT_EQ(tryOther("Secret000"), ERROR_CODE::INPUT_MIGRATION);
    EXPECT_EQ(tryOther("Secret456"), ERROR_CODE::INPUT_MIGRATION) << "a password can be guessed in time";

    // Reads every file in the server's folder, including any that the database keeps beside its
    // own. The folder holds nothing else, because the database was given one to itself.
    std::string stored;
    for (const std::string& name : Files::List(TestFolder() / "server")) {
        const auto file = TestFolder() / "server" / name;
        stored += Files::Read(file).value();
        EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms(0600)) << name;
    }
    // Finding the player's name proves that the stored text is readable here; without that, the
    // missing secrets below would prove nothing.
    ASSERT_TRUE(stored.contains("旅人"));
    for (const std::string& secret : {std::string("Secret123"), code, newPhone.token, newPhone.device})
        EXPECT_FALSE(stored.contains(secret)) << secret;
}

TEST_F(SlowClients, AFewPasswordsWaitAndWhoeverComesThenTriesAgain) {
    const AccountMigrationIssueRequest issue{{"Secret123"}};
    std::atomic<int> served = 0, refused = 0;
    {
        // Forty clients ask at once, each thread with its own copy of the client. The block ends
        // by joining them, so both counters are final when they are compared.
        std::vector<std::jthread> threads;
        for (int number = 0; number < 40; ++number)
            threads.emplace_back([&, other = client]() mutable {
                other.Post(issue.path, ToJson(issue.param));
                ++(other.header.status == "ok" ? served : refused);
            });
        ExpectOthersToBeServed();
    }
    EXPECT_GT(served, 0);
    EXPECT_GT(refused, 0);
    // A refusal is only for the moment: the same request succeeds once the crowd is gone.
    EXPECT_FALSE(client.Ask(issue).migration_code.empty());
}

TEST(SampleServerAccounts, LoginNameAndCharacterSurviveARestart) {
    const TestServer::Options options{.database = TestFolder() / "players.db"};
    std::optional<TestServer> server(options);
    ServerClient client(server->Port());
    client.Login();
    client.Ask(PlayerChangeNameRequest{{.user_name = "ミナト"}});
    server->Give(client.userId, RESOURCE_TYPE::CHARACTER, 1052);

    // emplace destroys the old server before it builds the new one, so the file is never held by
    // two. The client keeps its token and only learns the new port.
    client.port = server.emplace(options).Port();
    EXPECT_EQ(client.HeaderBar().name, "ミナト");
    EXPECT_EQ(client.Ask(CharacterGetRequest{}).characters.back().character_id, 1052);
}

TEST(SampleServerAccounts, AHandOverCodeEndsAfterNinetyDaysAlsoInTheDatabaseOfAnEarlierBuild) {
    const TestServer::Options options{.database = TestFolder() / "players.db"};
    std::optional<TestServer> server(options);
    ServerClient phone(server->Port()), tablet(server->Port(), "tablet");
    phone.Login();
    const std::string code = phone.Ask(AccountMigrationIssueRequest{{"Secret123"}}).migration_code;
    // The server has to let go of the file before its table is altered.
    server.reset();
    {
        sample::Database file(options.database);
        // Without these columns the file looks like one from before codes had an age and a count
        // of failures. The restarted server has to add them and still accept the code.
        for (const char* column : {"code_time", "code_failures"})
            file.Run(fmt::format("ALTER TABLE players DROP COLUMN {}", column).c_str());
    }

    tablet.port = server.emplace(options).Port();
    const AccountMigrationEnforceRequest check{{.platform_type = 2,
                                                .platform_user_id = tablet.device,
                                                .migration_code = code,
                                                .migration_pass = "Secret123",
                                                .is_verify = true}};
    EXPECT_EQ(tablet.Ask(check).account.user_id, phone.userId);
    // The issue time is gone from the file, yet 91 days later the code has ended, so the server
    // must have given it a new one.
    server->AdvanceTime(91 * 24 * 60 * 60);
    EXPECT_EQ(tablet.Refusal(check), ERROR_CODE::INPUT_MIGRATION);
}

TEST(SampleServerAccounts, ADamagedRecordShutsOutOnlyItsPlayerWhomTheLogNames) {
    const TestServer::Options options{.database = TestFolder() / "players.db"};
    const TestServer server(options);
    ServerClient unlucky(server.Port()), other(server.Port(), "tablet");
    unlucky.Login();
    unlucky.Ask(BonusGetLoginRequest{}); // Gives the record an area.
    other.Login();
    const std::string id = std::to_string(unlucky.userId);
    sample::Database file(options.database);
    // Kept to repair the record after each kind of damage, so that the next one starts from a
    // whole record.
    const std::string whole = file.Run("SELECT state FROM players WHERE id = ?", {id})->front();

    // These are SQL expressions and not values, so they are formatted into the statement instead
    // of being bound. The first two break the JSON; the third is whole but is the record of player
    // 1.
    for (const char* damage : {R"(replace(state, '"coin":', '"coin":,'))", R"(replace(state, '}"', '"'))",
                               "(SELECT state FROM players WHERE id = 1)"}) {
        SCOPED_TRACE(damage);
        const ExpectedError error(fmt::format("the record of player {} is damaged: ", id));
        file.Run(fmt::format("UPDATE players SET state = {} WHERE id = {}", damage, id).c_str());
        EXPECT_ANY_THROW(unlucky.Login());
        EXPECT_EQ(unlucky.header.status, "fatal");

        // The other player's calls meet the damaged record too: matching passes over it, and
        // following its owner finds nobody.
        other.Login();
        EXPECT_FALSE(other.Ask(PvpGetMatchingRequest{}).pvp_matching_list.empty());
        EXPECT_EQ(other.Refusal(FriendAddFollowRequest{{unlucky.userId}}), ERROR_CODE::NOT_FOUND_USER);
        file.Run("UPDATE players SET state = ? WHERE id = ?", {whole, id});
    }
    // The repaired record opens the same account, so the failed logins have not replaced it.
    EXPECT_EQ(unlucky.Login().account.user_id, std::stoll(id));
}

TEST(SampleServerAccounts, AKilledServerLosesAtMostTheLastCall) {
    const auto database = TestFolder() / "players.db";
    const auto program = Folders::Content().parent_path() / "orvane_server";
    // The shell prints its process id and exec then puts the server in its place, so the id read
    // below is the server's own. Port 0 leaves the choice to the server, which prints the address.
    // pclose waits for the process to end.
    const std::unique_ptr<FILE, decltype(&pclose)> output(
        popen(fmt::format("echo $$; exec '{}' '{}' 0", program.string(), database.string()).c_str(), "r"), pclose);
    int process = 0, port = 0;
    ASSERT_EQ(std::fscanf(output.get(), "%d api http://127.0.0.1:%d", &process, &port), 2);

    ServerClient client(port);
    std::atomic<int> confirmed = 0;
    // Declared after output and therefore joined before pclose. If the loop below ends early, the
    // stop request releases the wait, and the server is killed all the same, so pclose does not
    // wait for ever.
    std::jthread killer([&](std::stop_token stop) {
        while (confirmed < 10 && !stop.stop_requested()) std::this_thread::yield();
        std::this_thread::sleep_for(std::chrono::milliseconds(10)); // Into the middle of some call.
        kill(process, SIGKILL);
    });
    // Each name is the number of its call, and confirmed counts the answers that said ok. The loop
    // ends with the first call that the killed server does not answer.
    for (client.Login(); client.header.status == "ok"; confirmed += client.header.status == "ok")
        client.Post("player/change_name", fmt::format(R"({{"user_name":"{}"}})", confirmed + 1));

    const TestServer restarted({.database = database});
    client.port = restarted.Port();
    EXPECT_GE(confirmed, 10);
    // With 25 answers received the stored name is 25, or 26 if the last call was saved but its
    // answer never came.
    EXPECT_THAT(std::stoi(client.HeaderBar().name) - confirmed, testing::AnyOf(0, 1));
}

} // namespace
} // namespace orvane::test
