/*
 * Loads two HTML pages from a test server into page views, then checks their text, the assets
 * requested along the way and a final picture of both.
 */
#include "engine/ui/PageView.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

TEST(SamplePages, ShowInThePageView) {
    const test::TestServer server({});
    test::MountBuiltinArchives();
    Node& root = test::Build(R"(<Template name="Pages">
        <PageView name="news" at="top" size="1160 375"/>
        <PageView name="help" at="bottom" size="1160 375"/>
    </Template>)");
    for (const auto [name, words] : {std::pair{"news", "ようこそ"}, {"help", "ログインボーナス"}}) {
        const Handle<PageView> view = root.Find(name)->Get<PageView>();
        // For "news" the address ends in pages/news.html; no slash is added, so AssetAddress must
        // supply its own.
        view->Load(server.AssetAddress() + "pages/" + name + ".html");
        // ASSERT ends the test here if loading never finishes, so the text check doesn't run on a
        // half-loaded page.
        ASSERT_TRUE(test::StepUntil([&] { return !view->IsLoading(); }));
        EXPECT_THAT(view->PageText(), testing::HasSubstr(words));
    }
    test::Step(5);
    // Superset matching ignores order and extra calls, such as those for the pages themselves.
    EXPECT_THAT(server.Calls(), testing::IsSupersetOf({"pages/style.css", "banners/story.png"}));
    test::Picture("sample_pages");
}

} // namespace
} // namespace orvane
