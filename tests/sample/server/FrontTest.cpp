// nginx, as the guide sets it up, before the server. It is tried where it is installed, as by .ci/run.

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/net/Link.h"
#include "game/server/requests/AccountRequests.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Program.h"
#include "tests/support/TestWorld.h"

#include <unistd.h>

#include <thread>

namespace orvane::test {
namespace {

constexpr const char *nginx = "/usr/sbin/nginx", *streamModule = "/etc/nginx/modules-enabled/50-mod-stream.conf";

// The shipped configuration, on another port and without a certificate. It writes nowhere but here.
std::string FrontOf(const TestServer& server, int port) {
    const std::string folder = TestFolder().string();
    std::string folders;
    for (const char* use : {"client_body", "proxy", "fastcgi", "uwsgi", "scgi"})
        folders += fmt::format("{0}_temp_path {1}/{0}; ", use, folder);
    std::string text = Files::Read(std::filesystem::path(ORVANE_SOURCE_DIR) / "sample/server/nginx.conf").value();
    for (const auto& [shipped, own] : std::vector<std::pair<std::string, std::string>>{
             {"user www-data;", "user root;"},
             {"ssl_certificate /etc/nginx/game.crt;", folders},
             {"ssl_certificate_key /etc/nginx/game.key;", ""},
             {"/run/", folder + "/"},
             {"/var/log/nginx/", folder + "/"},
             {"listen 443 ssl", fmt::format("listen 127.0.0.1:{}", port)},
             {"listen 443 udp", fmt::format("listen 127.0.0.1:{} udp", port)},
             {"/srv/orvane/content", Folders::Content().string()},
             {"proxy_pass 127.0.0.1:8650", "proxy_pass " + server.RoomAddress()},
             {"127.0.0.1:8650", fmt::format("127.0.0.1:{}", server.Port())}}) {
        std::size_t place = text.find(shipped);
        EXPECT_NE(place, text.npos) << shipped;
        for (; place != text.npos; place = text.find(shipped, place + own.size()))
            text.replace(place, shipped.size(), own);
    }
    return text;
}

bool Comes(const std::function<bool()>& change) {
    for (int tries = 0; tries < 1000; ++tries, std::this_thread::sleep_for(std::chrono::milliseconds(20)))
        if (change()) return true;
    return false;
}

TEST(Front, LetsPlayersThroughAndNobodyTryPasswords) {
    if (!Files::Exists(nginx) || !Files::Exists(streamModule)) GTEST_SKIP() << "There is no nginx with UDP.";
    TestServer server({.isLive = true});
    const int port = 20000 + getpid() % 10000; // Below those that the system gives to others at any time.
    Files::Write(TestFolder() / "nginx.conf", FrontOf(server, port)).value();
    const Program front(nginx, fmt::format("-c '{0}/nginx.conf' -g 'daemon off;'", TestFolder().string()));

    ServerClient client(port);
    ASSERT_TRUE(Comes([&] { return client.Get("").status != 0; }));
    client.Login();
    EXPECT_EQ(client.Get("android/resource_version.json").body,
              Files::Read(Folders::Content() / "served/android/resource_version.json").value());

    const auto room = Link::Open(fmt::format("127.0.0.1:{}", port));
    EXPECT_TRUE(Comes([&] {
        const auto event = room->Poll();
        return event && event->kind == LinkEvent::Kind::Opened;
    }));

    ServerClient guesser(port, "stranger");
    int refused = 0; // By nginx. With the seconds one gets through again.
    for (int guess = 0; guess < 40; ++guess) {
        guesser.Post(api::AccountMigrationEnforceRequest::path, "{}");
        refused += guesser.header.status.empty();
    }
    EXPECT_GT(refused, 10);
    guesser.Post("strangers/words", "{}");
    EXPECT_THAT(Files::Read(TestFolder() / "access.log").value(), testing::Not(testing::ContainsRegex(" 429|words")));
    EXPECT_EQ(Files::Read(TestFolder() / "error.log"), "") << "strangers could fill the disk";
    client.HeaderBar();
}

} // namespace
} // namespace orvane::test
