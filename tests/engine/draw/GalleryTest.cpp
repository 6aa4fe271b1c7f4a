#include "engine/data/Files.h"
#include "engine/scene/Template.h"
#include "engine/ui/InputField.h"
#include "engine/ui/PageView.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <thread>

namespace orvane::test {
namespace {

constexpr const char* page = R"(<body style="margin: 8px; font-size: 17px; color: #323C46">
    <div style="background: #2F4270; color: white; font-weight: bold; padding: 3px 8px">ウェブページ</div>
    <p style="margin: 8px 0">HTMLで書いたお知らせです。<a href="app:close">くわしくはこちら</a></p></body>)";

struct Gallery : testing::Test {
    Gallery() {
        server.set_keep_alive_max_count(1); // Or stopping it would wait for the client's connection.
        server.Get("/", [](const auto&, httplib::Response& response) { response.set_content(page, "text/html"); });
        url = fmt::format("http://127.0.0.1:{}/", server.bind_to_any_port("127.0.0.1"));
        serving = std::jthread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~Gallery() override { server.stop(); }

    httplib::Server server;
    std::string url;
    std::jthread serving;
};

// The picture is for people to look at; the test fails when anything in it logs an error.
TEST_F(Gallery, ShowsEveryWidget) {
    MountBuiltinArchives();
    MountArchive("ab/map/mypage/area_town.ab");
    MountFiles({{"Gallery.xml", Files::Read(ORVANE_SOURCE_DIR "/tests/engine/draw/Gallery.xml").value()}});
    Node& gallery = Instantiate("Gallery", World::Current().Scene());
    gallery.Find<InputField>("Name")->SetText("ミナト");
    gallery.Find<PageView>("Page")->Load(url);
    Step(13); // The sword has just struck.
    EXPECT_FALSE(gallery.Find<PageView>("Page")->IsLoading());
    Picture("gallery");
}

} // namespace
} // namespace orvane::test
