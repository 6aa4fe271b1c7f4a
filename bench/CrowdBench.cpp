/*
 * Times the sample server's answers when it holds many players or many open rooms. Requests go
 * straight to the server object through Send, which takes the access token out of one answer for
 * the next request, so the login in the constructor has to come first. The crowds of AskInACrowd
 * are kept in a static map and shared between benchmarks, while ListRooms fills a server of its
 * own. Test data is written through transactions on the same server, with one fixed date as the
 * present.
 */
#include "bench/Target.h"
#include "engine/data/Folders.h"
#include "engine/data/JsonValue.h"
#include "sample/server/GameApi.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/coop/CoopBattle.h"
#include "tests/support/TestDate.h"

#include <map>

#include <malloc.h>

namespace orvane::bench {
namespace {

// A server with that many grown players. Each has a defence map, every third is a legend, and a hundred follow the
// player who asks for the lists.
class CrowdedServer {
public:
    static CrowdedServer& With(int players) {
        // The library may run a benchmark function several times to find its iteration count, and
        // four benchmarks ask for the same sizes, so each size is built once and kept until the
        // process ends.
        static std::map<int, CrowdedServer> servers;
        // The first argument is the key and the second goes to the constructor, which runs only if
        // the key is absent.
        return servers.try_emplace(players, players).first->second;
    }

    explicit CrowdedServer(int players) {
        mallopt(M_TOP_PAD, 4 << 20); // As the server's program has it.
        const std::int64_t caller = server.CreatePlayer(sample::DeviceName(2, "phone"), now);
        // Number 0 is divisible by three, so the caller is a legend too, which the LegendsProfile
        // benchmark needs.
        server.Change(caller, now, [](sample::Player& player, sample::Possessions) {
            player.Area<sample::Standing>() = StandingOf(0);
        });
        server.Transact(now, [&](sample::Call& call) {
            for (int number = 0; number < players; ++number) AddPlayer(call, number, caller);
        });
        // Repeats the platform number and the name with which the caller was created above.
        Send("account/login", R"({"platform_type":2,"platform_user_id":"phone"})");
    }

    // As many fights as the room service takes, with eight in each.
    void FillRooms() {
        const std::int64_t first = FromJson<JsonValue>(Send("multi/create", R"({"multi_battle_id":1})"))
                                       .value()["content"]["multi_battle_result_id"]
                                       .Integer();
        server.Transact(now, [&](sample::Call& call) {
            sample::CoopBattle battle = sample::CoopBattle::Find(call, first).value();
            battle.NotePresence(call, {battle.hostId}, {});
            battle.Save(call);
        });
        Send("multi/start", fmt::format(R"({{"multi_battle_id":1,"multi_battle_result_id":{},"party_no":1}})", first));
        // The started room is the model: its first member and first stage are copied into the
        // others, so that none of them has to go through the requests.
        server.Transact(now, [&](sample::Call& call) {
            const sample::CoopBattle model = sample::CoopBattle::Find(call, first).value();
            // Counts from 1 because the first room is already open: 255 more make 256.
            for (int room = 1; room < 256; ++room) {
                sample::CoopBattle battle = sample::CoopBattle::Open(call, 1, {});
                battle.startedAt = now;
                for (int userId = 1; userId <= 8; ++userId) {
                    battle.members.push_back(model.members.at(0));
                    battle.members.back().userId = userId;
                    battle.AddStage(call, {userId, model.Stages(call).at(0).stage});
                }
                battle.NotePresence(call, {1, 2, 3, 4, 5, 6, 7, 8}, {});
                battle.Save(call);
            }
        });
    }

    std::string Send(std::string_view path, std::string content) {
        // The counter goes up before use, so a server's first request bears the number 1 and no
        // two bear the same.
        std::string answer =
            server.Answer(path, {.client_version = "1.0.0", .access_token = token, .content = std::move(content)}, now,
                          std::to_string(++calls));
        const auto header = FromJson<api::ResponseBase>(answer).value().header;
        // An answer without a token leaves the present one in force.
        if (!header->access_token.empty()) token = header->access_token;
        return answer;
    }

private:
    static constexpr std::int64_t now = test::testDate;

    static sample::Standing StandingOf(int number) {
        using CommonConstant::GRADE_PVP;
        // Number 250 gets 9250 % 9000 = 250 points. The remainder stays below 9000, and so below
        // the 9100 of a legend.
        if (number % 3 != 0) return {.points = number * 37 % 9000};
        const int period = sample::Period::At(now).number;
        return {
            .grade = GRADE_PVP::LEGEND, .points = 9100, .scores = {{period - 1, number}, {period, number * 7 % 3000}}};
    }

    // A neighbour's double, with many things of their own.
    static void AddPlayer(sample::Call& call, int number, std::int64_t followed) {
        // Created only for its fresh id and key. The copy below must take both over, or saving it
        // would write to the account it was copied from.
        const sample::Player blank = call.accounts.Create();
        // Takes the accounts 1 to 12 in turn, which must exist: number 13 copies account 2.
        sample::Player player = call.accounts.Find(1 + number % 12).value();
        player.id = blank.id;
        player.key = blank.key;
        player.follows = {1, 2, 3};
        // In the crowd of fifty, all fifty follow the caller.
        if (number < 100) player.follows.push_back(followed);
        player.Area<sample::Standing>() = StandingOf(number);
        sample::Possessions owned(player, call.tables, now);
        for (int count = 0; count < 80; ++count)
            owned.Receive({.type = sample::RESOURCE_TYPE::WEAPON, .id = 1 + count % 11, .number = 1});
        for (int count = 0; count < 50; ++count)
            owned.PutInPresentBox({.type = sample::RESOURCE_TYPE::MONEY, .number = 100}, "贈り物です。");
        call.accounts.Save(player);
    }

    sample::GameApi server{sample::Tables::Load(Folders::Content() / "tables").value(), {}, now};
    std::string token = "placeholder-login-access-token";
    int calls = 0;
};

// The whole call, but for HTTP.
void AskInACrowd(benchmark::State& state, const char* path, const char* content) {
    CrowdedServer& server = CrowdedServer::With(static_cast<int>(state.range(0)));
    for (auto _ : state)
        if (!server.Send(path, content).contains(R"("status":"ok")")) state.SkipWithError("The server has refused");
    TargetMilliseconds(state, 30);
}

void ListRooms(benchmark::State& state) {
    // Not taken from With, so the 256 rooms do not weigh on the other benchmarks.
    CrowdedServer server(50);
    server.FillRooms();
    for (auto _ : state)
        if (!server.Send("multi/get_room_list", "{}").contains(R"("room_status":)"))
            state.SkipWithError("No room is listed");
    TargetMilliseconds(state, 30);
}
BENCHMARK(ListRooms);

// Both sizes are held to the same target, so a cost that grows with the crowd shows at 5000.
BENCHMARK_CAPTURE(AskInACrowd, Opponents, "pvp/get_matching", "{}")->Arg(50)->Arg(5000);
BENCHMARK_CAPTURE(AskInACrowd, Ranking, "ranking/get_pvp_top", "{}")->Arg(50)->Arg(5000);
BENCHMARK_CAPTURE(AskInACrowd, Followers, "friend/get_list", R"({"mode":1})")->Arg(50)->Arg(5000);
BENCHMARK_CAPTURE(AskInACrowd, LegendsProfile, "player/get", "{}")->Arg(50)->Arg(5000);

} // namespace
} // namespace orvane::bench
