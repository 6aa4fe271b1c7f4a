/*
 * Checks how archives are downloaded, shared, searched and freed, with a scripted server that
 * answers for them. There are two ways to hold an archive: User awaits Load and holds it through
 * its assets, while RegisterCatalog and LoadAll hold it under a name until it is released. The
 * tests cross the two, and let downloads time out, be dropped or be refused, to see who waits, who
 * is stopped and who goes on with nothing. Because a.ab and b.ab both contain a note, its text
 * tells which one was searched.
 */
#include "game/media/assets/AppAssetManager.h"

#include "engine/data/TextAsset.h"
#include "game/framework/Boot.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/ResourceAssetBundle.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/media/assets/PathConstant.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using Manager = AppAssetManager;
using testing::ElementsAre;

struct User : Owner {
    explicit User(std::vector<std::string> paths) : loading(Start(Load(std::move(paths)))) {}

    // The paths are taken by value, so the coroutine's frame keeps them alive across the co_await.
    Routine Load(std::vector<std::string> paths) { assets = co_await Manager::Load(paths); }

    // Must be declared before loading: Start can finish the load at once, and if assets were
    // initialised after that, the result would be wiped. The check that a loaded archive needs no
    // wait relies on this.
    std::optional<LoadedAssets> assets;
    RunningRoutine loading;
};

std::string TextOf(const std::shared_ptr<const TextAsset>& asset) {
    return asset ? asset->text : "nothing";
}

std::string ByName(std::string_view name) {
    return TextOf(Manager::GetAsset<TextAsset>(name));
}

class AppAssetManagerTest : public testing::Test {
protected:
    AppAssetManagerTest() {
        Boot::KickStart();
        ResourceLoader::Global().SetConnection(kernel::Http::Connect(server.Address()));
        server.Answer("android/a.ab", {MakeZip({{"note.txt", "A"}, {"only_a.txt", "only A"}})});
        server.Answer("android/b.ab", {MakeZip({{"note.txt", "B"}})});
    }

    static void LoadAll() {
        Manager::LoadAll();
        ASSERT_TRUE(StepUntil(Manager::IsLoaded));
    }

    ScriptedServer server;
};

TEST_F(AppAssetManagerTest, AnArchiveIsLoadedOnceAndFreedWhenItsLastUserLetsGo) {
    User first({"a.ab"});
    User second({"b.ab", "a.ab"});
    Step(3);
    EXPECT_EQ(server.TakeCalls().size(), 2u);
    EXPECT_EQ(ByName("note"), "A");
    // The second user gets the note of b.ab, which it asked for first, while the lookup over
    // everything finds that of a.ab.
    EXPECT_EQ(TextOf(second.assets.value().Get<TextAsset>("note")), "B");
    EXPECT_TRUE(User({"a.ab"}).assets) << "what is loaded needs no wait";

    // Held weakly, since a shared pointer here would keep the archive alive and hide whether its
    // last user freed it.
    const std::weak_ptr archive = first.assets.value().Archive("a.ab");
    first.assets.reset();
    EXPECT_EQ(ByName("only_a"), "only A");
    second.assets.reset();
    EXPECT_EQ(ByName("only_a"), "nothing");
    EXPECT_TRUE(archive.expired());
}

TEST_F(AppAssetManagerTest, ASlowArchiveHoldsBackOnlyThoseWhoAskedForIt) {
    const ExpectedError error("onHttpComplete : Timeout");
    HttpClient::TimeOutNext("a.ab");
    const User slow({"a.ab"});
    const User quick({PathConstant::BuiltIn::Font::Path});
    Step(5);
    EXPECT_FALSE(slow.assets);
    EXPECT_THAT(quick.assets.value().Names(), testing::Not(testing::IsEmpty()));

    HttpDaemon::Instance().ErrorRequest()->Retry();
    StepSeconds(3.5);
    EXPECT_EQ(TextOf(slow.assets.value().Get<TextAsset>("note")), "A");
}

TEST_F(AppAssetManagerTest, LoadsDroppedOnTheWayToTheTitleStopTheirAskersAndCanBeMadeAgain) {
    for (const bool clearsLoader : {true, false}) {
        // With a filled cache the second round could find a.ab there and have no download to
        // interrupt.
        ResourceLoader::Global().ClearCache().Wait();
        const User interrupted({"a.ab"});
        Manager::RegisterCatalog("B", "b.ab");
        Manager::LoadAll();
        if (clearsLoader) ResourceLoader::Global().RequestClear();
        HttpDaemon::Instance().ClearAll();
        Step(2);
        EXPECT_FALSE(interrupted.loading.IsRunning() || interrupted.assets);
        EXPECT_TRUE(ResourceLoader::Global().IsLoadCompleted());

        const User again({"a.ab"});
        Manager::RegisterCatalog("B", "b.ab");
        LoadAll();
        EXPECT_EQ(ByName("only_a"), "only A");
        EXPECT_EQ(TextOf(Manager::GetAsset<TextAsset>("B", "note")), "B");
        Manager::ReleaseAssetBundle("B");
        EXPECT_FALSE(Manager::GetAssetNames("B"));
    }
}

TEST_F(AppAssetManagerTest, ADownloadGivenUpOnTheTitleLetsItsAskerGoOnAndIsTriedAgainNextTime) {
    const ExpectedError error("onHttpComplete");
    HttpClient::TimeOutNext("a.ab");
    const User unlucky({"a.ab"});
    Step();
    HttpDaemon::Instance().RefuseAll();
    Step(2);
    // The load ends with a result that lacks the archive. This differs from a dropped load, where
    // the asker is stopped and assets stays empty.
    EXPECT_FALSE(unlucky.assets.value().Archive("a.ab"));

    const User next({"a.ab"});
    Step(2);
    EXPECT_TRUE(next.assets.value().Archive("a.ab"));
}

TEST_F(AppAssetManagerTest, NamedCatalogsShareAPathAndCountTheirRegistrations) {
    // Short is registered twice and a.ab once, all on one path. After one release of each, one
    // registration of Short is left, so the note is still found.
    for (const char* name : {"Short", "Short", "a.ab"}) Manager::RegisterCatalog(name, "a.ab");
    EXPECT_FALSE(Manager::GetAssetNames("Short"));
    LoadAll();
    EXPECT_EQ(server.TakeCalls().size(), 1u);
    EXPECT_THAT(Manager::GetAssetNames("Short").value(), ElementsAre("note", "only_a"));

    Manager::ReleaseAssetBundle("a.ab");
    Manager::ReleaseAssetBundle("Short");
    EXPECT_EQ(ByName("note"), "A");
    Manager::RemoveAssetBundle("Short");
    // Removal takes the catalog out of the lookup by asset name alone; asking for Short by its own
    // name still finds the note.
    EXPECT_EQ(ByName("note"), "nothing");
    EXPECT_EQ(TextOf(Manager::GetAsset<TextAsset>("Short", "note")), "A");
}

TEST_F(AppAssetManagerTest, CategoriesLoadAndGoTogetherAndPreservedCatalogsStay) {
    Manager::RegisterCatalog("A", "a.ab", "Common", Manager::LoadSource::AssetBundle);
    Manager::RegisterCatalog("B", "b.ab");
    Manager::RegisterCatalog("List", "AssetBundleList", Manager::LoadSource::Resources);
    Manager::LoadCategoryAll("Common");
    EXPECT_THAT(Manager::RegisterAssetBundleList(), ElementsAre("A"));
    LoadAll();
    EXPECT_THAT(ByName("List"), testing::HasSubstr("ablist"));
    EXPECT_THAT(Manager::RegisterAssetList(), ElementsAre("List", "note", "only_a"));

    // Without a category this leaves Common in place, so A goes only with the second call.
    Manager::ReleaseAssets();
    EXPECT_THAT(Manager::RegisterAssetBundleList(), ElementsAre("A"));
    Manager::ReleaseAssets("Common");
    EXPECT_EQ(ByName("note"), "nothing");
}

TEST_F(AppAssetManagerTest, APreservedCatalogHasItsSubAssetsWhoeverLoadedTheArchiveFirst) {
    server.Answer("android/atlas.ab", {MakeZip({{"main/sub.txt", "S"}})});
    // A user has the archive loaded before the catalog is registered, so the catalog takes up an
    // archive that it did not load itself.
    const User first({"atlas.ab"});
    Manager::RegisterCatalog("Atlas", "atlas.ab", "Common", Manager::LoadSource::AssetBundle);
    LoadAll();
    EXPECT_EQ(TextOf(Manager::GetAssetBundle("Atlas")->GetSprite<TextAsset>("main", "sub")), "S");
}

} // namespace
} // namespace orvane::test
