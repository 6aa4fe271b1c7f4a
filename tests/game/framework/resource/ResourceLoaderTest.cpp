/*
 * Runs the resource loader against a scripted server and a real cache folder. Publish puts an
 * archive on the server and returns its catalog entry; the loader turns an entry into a resource,
 * from the cache, the package or a download, and NoteOf steps the world until loading ends and
 * reads the text inside. The requests the server saw and the files in the cache show which way was
 * taken. Other tests go through the error path, where HttpDaemon holds failed requests until
 * Retry, or use a request object and a bundle without the loader.
 */
#include "game/framework/resource/ResourceLoader.h"

#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/Template.h"
#include "game/framework/Boot.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/framework/resource/ResourceAssetBundle.h"
#include "game/framework/resource/ResourceRequest.h"
#include "game/framework/storage/Crypt.h"
#include "game/waiting/resources/TemplateResource.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

#include <thread>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The path as a catalog lists it. The server keeps the same file under the platform folder, as in
// the address below.
constexpr char archive[] = "ab/ui/a_1.ab";
constexpr char address[] = "android/ab/ui/a_1.ab";

// The server is a member of the fixture, so its answers and the cache folder outlast StartClient,
// which stands for a new start of the game.
class ResourceLoaderTest : public testing::Test {
protected:
    ResourceLoaderTest() { StartClient(); }

    void StartClient() {
        RestartWorld();
        Boot::KickStart();
        // Has to follow the restart and the boot, because the loader belongs to the world that was
        // just started.
        Loader().SetConnection(kernel::Http::Connect(server.Address()));
    }

    // Puts that version on the server, and returns its entry of the version list.
    ResourceCatalog Publish(int version) {
        // Kept in a member so that tests can damage a copy or compare a cached file with the
        // original bytes. Publishing again replaces the lasting answer at the same address.
        served = MakeZip({{"note.txt", fmt::format("version {}", version)}});
        server.Answer(address, {served});
        return {.name = "a",
                .archiveFilePath = archive,
                .version = version,
                .size = std::ssize(served),
                .md5 = kernel::Crypt::GetHash(served)};
    }

    static ResourceLoader& Loader() { return ResourceLoader::Global(); }
    static std::vector<std::string> Cached() { return Files::List(Service<Folders>().cache); }

    // Waits for the whole loader, not just this resource. A bundle without the note yields
    // "nothing" rather than a crash.
    static std::string NoteOf(const Shared<Resource>& resource) {
        EXPECT_TRUE(StepUntil([] { return Loader().IsLoadCompleted(); }));
        const auto note = resource.As<ResourceAssetBundle>()->GetAsset<TextAsset>("note");
        return note ? note->text : "nothing";
    }
    static std::string LoadNote(const ResourceCatalog& catalog) { return NoteOf(Loader().Load(catalog)); }

    ScriptedServer server;
    std::string served;
    // Lists neither version nor digest, so it accepts whichever copy the cache holds, and a
    // download is stored under the plain archive path without a version suffix.
    const ResourceCatalog anyVersion{.name = "a", .archiveFilePath = archive};
};

TEST_F(ResourceLoaderTest, AJourneyOverFiveStarts) {
    // The first start downloads.
    const ResourceCatalog five = Publish(5);
    EXPECT_EQ(LoadNote(five), "version 5");
    EXPECT_THAT(server.TakeTargets(), ElementsAre("android/ab/ui/a_1.ab?=5"));
    // The cached name is "cache/", the archive path and the version: "ab/ui/a_1.ab" at version 5
    // becomes "cache/ab/ui/a_1.ab_5".
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_5"));

    // The second reads the cache, without traffic.
    StartClient();
    EXPECT_EQ(LoadNote(five), "version 5");
    EXPECT_EQ(LoadNote(anyVersion), "version 5");
    EXPECT_THAT(server.TakeTargets(), IsEmpty());

    // A new version replaces the old file.
    StartClient();
    const ResourceCatalog six = Publish(6);
    EXPECT_EQ(LoadNote(six), "version 6");
    EXPECT_THAT(server.TakeTargets(), ElementsAre("android/ab/ui/a_1.ab?=6"));
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_6"));

    // A truncated file heals itself, whether its digest gives it away or the attempt to open it.
    StartClient();
    const auto file = Service<Folders>().cache / "cache/ab/ui/a_1.ab_6";
    // The entry for version 6 has a digest to compare, while the other has none and notices the
    // damage on opening. Either way there is exactly one download, and the file is whole again.
    for (const ResourceCatalog& catalog : {six, anyVersion}) {
        std::filesystem::resize_file(file, served.size() / 2);
        EXPECT_EQ(LoadNote(catalog), "version 6");
        EXPECT_EQ(server.TakeTargets().size(), 1u);
        EXPECT_EQ(Files::Read(file), served);
    }

    // A broken connection is retried without a restart, and leaves nothing half-written meanwhile.
    StartClient();
    const ExpectedError error("onHttpComplete : Invalid");
    const ResourceCatalog seven = Publish(7);
    // Comes after Publish because it needs the new bytes in served. The broken answer is used up
    // by the first request, so the retry gets the lasting one.
    server.AnswerOnce(address, {.body = served, .breaksOff = true});
    const Shared<Resource> resource = Loader().Load(seven);
    Step(10);
    EXPECT_FALSE(Loader().IsLoadCompleted());
    // The file of version 6 is gone as well by now, so the cache stays empty until version 7 has
    // arrived whole.
    EXPECT_THAT(Cached(), IsEmpty());
    HttpDaemon::Instance().ErrorRequest()->Retry();
    EXPECT_EQ(NoteOf(resource), "version 7");
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_7"));
}

TEST_F(ResourceLoaderTest, ADamagedDownloadIsFetchedOnceMoreAndThenReportedForARetry) {
    ResourceCatalog catalog = Publish(1);
    catalog.loadedExpansion = false; // So that only the digest can tell.
    std::string flipped = served;
    // Byte 10 of a zip file lies in the modification time of the first entry's header. The
    // contents and their checksums still agree, which leaves the digest as the only witness.
    flipped[10] ^= 1;
    // Two damaged answers use up the first request and the automatic second one. Only then is the
    // error held for a retry, whose third request gets the good archive.
    for (int time = 0; time < 2; ++time) server.AnswerOnce(address, {flipped});

    const ExpectedError error("is damaged");
    const Shared<Resource> resource = Loader().Load(catalog);
    Step(10);
    EXPECT_EQ(server.TakeTargets().size(), 2u);
    EXPECT_THAT(Cached(), IsEmpty());

    HttpDaemon::Instance().ErrorRequest()->Retry();
    ASSERT_TRUE(StepUntil([&] { return resource->IsAvailable(); }));
    // With loadedExpansion off the archive is stored but not opened, so there are no asset names
    // to give.
    EXPECT_FALSE(resource.As<ResourceAssetBundle>()->GetAllAssetNames());
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_1"));
}

TEST_F(ResourceLoaderTest, CutFilesHoldUpNoOthersAndOneAnswerFetchesThemAll) {
    const ExpectedError error("onHttpComplete : Invalid");
    ResourceCatalog catalog = Publish(1);
    std::vector<Shared<Resource>> resources;
    for (int number = 0; number < 9; ++number) {
        catalog.archiveFilePath = fmt::format("ab/{}.ab", number);
        const std::string place = "android/" + catalog.archiveFilePath;
        server.Answer(place, {served});
        // Cuts the connection for numbers 0, 4 and 8. The other six must arrive while those three
        // wait, and a single Retry then brings the count from 6 to 9.
        if (number % 4 == 0) server.AnswerOnce(place, {.body = served, .breaksOff = true});
        resources.push_back(Loader().Load(catalog));
    }
    const auto arrived = [&] {
        return std::ranges::count_if(resources, [](const auto& resource) { return resource->IsAvailable(); });
    };
    ASSERT_TRUE(StepUntil([] { return bool(HttpDaemon::Instance().ErrorRequest()); }));
    EXPECT_EQ(arrived(), 6);
    HttpDaemon::Instance().ErrorRequest()->Retry();
    ASSERT_TRUE(StepUntil([] { return Loader().IsLoadCompleted(); }));
    EXPECT_EQ(arrived(), 9);
    EXPECT_EQ(error.Count(), 3);
}

TEST_F(ResourceLoaderTest, ADeadLineIsToldOfWithinAMinuteAndOneAnswerFetchesAllFiles) {
    const ExpectedError error("onHttpComplete : Timeout");
    ResourceCatalog catalog = Publish(1);
    // Two files fit beside the call at once, while forty have to queue. Both cases must reach the
    // error in time.
    for (const int files : {2, 40}) {
        // A call may wait for its answer for much longer.
        const auto call = MakeShared<WebApiRequest>();
        call->Initialize(kernel::Http::Connect(server.Address()), "call", "");
        HttpClient::SetDelay(HttpDaemon::timeout);
        HttpClient::TimeOutNext("call");
        call->SendToServer();

        HttpClient::SetDelay(HttpClient::longestFileSilence);
        std::vector<Shared<Resource>> resources;
        for (int number = 0; number < files; ++number) {
            if (number < 6) HttpClient::TimeOutNext(".ab"); // Three at a time beside the call.
            // The number of files is part of the name, so the second round cannot find files that
            // the first one left in the cache.
            catalog.archiveFilePath = fmt::format("ab/{}_of_{}.ab", number, files);
            server.Answer("android/" + catalog.archiveFilePath, {served});
            resources.push_back(Loader().Load(catalog));
        }
        ASSERT_TRUE(StepUntil([] { return bool(HttpDaemon::Instance().ErrorRequest()); }, 60));

        // Must come before the retry, or the repeated requests would be delayed as long as the
        // first ones.
        HttpClient::SetDelay(0);
        HttpDaemon::Instance().ErrorRequest()->Retry();
        ASSERT_TRUE(StepUntil([] { return Loader().IsLoadCompleted(); }));
        for (const auto& resource : resources) EXPECT_TRUE(resource->IsAvailable());
        // Drops the call that is still waiting, so that it does not take part in the next round.
        HttpDaemon::Instance().ClearAll();
    }
    // The expected error spans both rounds: two reports with 2 files and three with 40.
    EXPECT_EQ(error.Count(), 2 + 3);
}

TEST_F(ResourceLoaderTest, TheLineWaitsForTheDisk) {
    std::atomic<bool> isDiskFree = false;
    // Occupies the place where files are written. The flag is declared before the job because the
    // job's function refers to it and locals are destroyed in reverse order.
    const Job<int> busy(Workplace::Files, [&] {
        isDiskFree.wait(false);
        return 0;
    });
    ResourceCatalog catalog = Publish(1);
    for (int number = 0; number < 9; ++number) {
        catalog.archiveFilePath = fmt::format("ab/{}.ab", number);
        server.Answer("android/" + catalog.archiveFilePath, {served});
        Loader().Load(catalog);
    }
    const auto playOn = [] { // Other steps wait for the disk.
        for (int frame = 0; frame < 50; ++frame) {
            World::Current().Step();
            // Gives the background threads about 100 ms of real time over the 50 frames, since
            // frames alone pass too quickly for them.
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    };
    playOn();
    // Downloads that cannot be written must hold back further ones, so fewer than nine requests
    // have reached the server.
    EXPECT_LT(server.TakeTargets().size(), 9u);

    // A call to the web API writes no file and therefore has to get through while the downloads
    // are stuck.
    const auto call = MakeShared<WebApiRequest>();
    call->Initialize(kernel::Http::Connect(server.Address()), "call", "");
    server.Answer("call", {"answer"});
    call->SendToServer();
    playOn();
    EXPECT_TRUE(call->IsOk());

    isDiskFree = true;
    // Setting the flag is not enough: a thread blocked in wait looks at the value again when it is
    // notified.
    isDiskFree.notify_all();
    ASSERT_TRUE(StepUntil([] { return Loader().IsLoadCompleted(); }));
    EXPECT_EQ(Cached().size(), 9u);
}

TEST_F(ResourceLoaderTest, ADownloadWithoutADigestIsCheckedByItsOwnChecksums) {
    Publish(1);
    std::string flipped = served;
    // "PK\1\2" starts the zip directory, so three bytes before it is still file data. The archive
    // opens as usual, as the next line asserts, and the flaw shows only when the file's checksum
    // is computed.
    flipped[flipped.find("PK\1\2") - 3] ^= 1; // In the last file, just before the directory.
    ASSERT_TRUE(AssetArchive::Open(flipped, "a"));
    server.AnswerOnce(address, {flipped});

    EXPECT_EQ(LoadNote(anyVersion), "version 1");
    // The damaged first answer was replaced by a second download before anything was kept, so the
    // cached bytes equal the published ones.
    EXPECT_EQ(Files::Read(Service<Folders>().cache / archive), served);
}

// The digest of a large one takes longer than a frame may.
TEST_F(ResourceLoaderTest, ADownloadIsCheckedBesideTheMainThread) {
    Publish(1);
    // Empty until the check has run. The assertion further down tells a check that was skipped
    // from one that ran on the wrong thread.
    std::optional<std::thread::id> checker;
    const auto check = [&](std::string_view) {
        checker = std::this_thread::get_id();
        return true;
    };
    const auto request = std::make_shared<ResourceRequest>(kernel::Http::Connect(server.Address()),
                                                           Resource::Create("a", "", "AssetBundle"),
                                                           ResourceRequest::Source{.path = address, .isWhole = check});
    request->Start(nullptr);
    ASSERT_TRUE(StepUntil([&] {
        // The request is not registered with the loader, so the test has to drive it by hand.
        request->Update();
        return request->IsDone();
    }));
    ASSERT_TRUE(checker);
    EXPECT_NE(*checker, std::this_thread::get_id());
}

TEST_F(ResourceLoaderTest, TheListedSizeSetsADownloadsLimit) {
    std::vector<std::int64_t> limits;
    const Owner listener;
    HttpClient::Started().Connect(&listener, [&](const HttpCall& call) { limits.push_back(call.longestAnswer); });
    for (const std::int64_t size : {std::int64_t(0), std::int64_t(1000), HttpCall::usualLimit * 2})
        Loader().Load({.name = "b", .archiveFilePath = "b.ab", .size = size});
    HttpDaemon::Instance().ClearAll(); // The server would wait for them.
    // A listed size of 0 leaves the usual limit, a small one such as 1000 is raised to 16 MiB (16
    // << 20), and one above the usual limit is taken as it is.
    EXPECT_THAT(limits, ElementsAre(HttpCall::usualLimit, 16 << 20, HttpCall::usualLimit * 2));
}

// Lives outside the test because Renewed is a plain function and cannot capture anything.
ResourceCatalog listedNow;
Task<ResourceCatalog> Renewed(ResourceCatalog) {
    co_return listedNow;
}

TEST_F(ResourceLoaderTest, AFileThatWasReplacedIsFetchedAsItIsListedNow) {
    ResourceCatalog former = Publish(1);
    former.renew = &Renewed;
    // Replaces the file at the address, so the first request, still for version 1, gets bytes that
    // do not fit the old digest. The loader then asks renew for the present entry and fetches
    // version 2.
    listedNow = Publish(2);
    EXPECT_EQ(LoadNote(former), "version 2");
    EXPECT_THAT(server.TakeTargets(), ElementsAre("android/ab/ui/a_1.ab?=1", "android/ab/ui/a_1.ab?=2"));

    StartClient();
    EXPECT_EQ(LoadNote(listedNow), "version 2");
    EXPECT_THAT(server.TakeTargets(), IsEmpty());
}

TEST_F(ResourceLoaderTest, AStartClearsAwayWhatAKilledWriteLeft) {
    // Has the form of a cached name followed by ".unfinished-" and a random part, which is how an
    // interrupted write is recognised at the next start.
    const auto draft = Service<Folders>().cache / "cache/ab/a.ab_3.unfinished-x1y2z3";
    ASSERT_TRUE(Files::Write(draft, "half"));
    StartClient();
    EXPECT_FALSE(Files::Exists(draft));
}

TEST_F(ResourceLoaderTest, ABuiltInAssetStandsInAtOnceAndWithoutTraffic) {
    // Nothing is published and no frame is stepped, so the resource must be available when Load
    // returns. The asset is found in the game's own content and the archive path is not followed.
    const Shared<Resource> resource = Loader().Load({.name = "gears",
                                                     .assetName = "GameLayer/Templates/LoadingGears",
                                                     .archiveFilePath = archive,
                                                     .typeName = Resource::TypeName::SpriteEngine});
    EXPECT_TRUE(resource->IsAvailable() && resource.As<TemplateResource>()->Object());
    EXPECT_TRUE(Loader().IsLoadCompleted());
}

TEST_F(ResourceLoaderTest, AStorageRequestFetchesAnAddressAndEndsAlsoWhenNothingComes) {
    Publish(1);
    for (const bool exists : {true, false}) {
        const Shared<Resource> resource = Resource::Create("a", "", "AssetBundle");
        // Takes a full address instead of a catalog path. With "none" the server has nothing to
        // give, yet the callback must still run exactly once and the request end in error.
        ResourceStorageRequest request(resource, server.Address() + (exists ? address : "none"));
        int finishes = 0;
        request.Start([&](IResourceRequest&) { ++finishes; });
        Step();
        request.Update();
        EXPECT_EQ(finishes, 1);
        EXPECT_EQ(resource->IsAvailable(), exists);
        EXPECT_EQ(request.IsError(), !exists);
    }
}

TEST_F(ResourceLoaderTest, ACopyOfUnknownVersionGivesWayToAListedOneAndGoesWithTheCache) {
    Publish(1);
    EXPECT_EQ(LoadNote(anyVersion), "version 1");
    // Without a listed version the copy lies directly under its archive path, so ClearCache has to
    // cover more than the "cache" subfolder.
    EXPECT_THAT(Cached(), ElementsAre(archive));
    EXPECT_THAT(Loader().ClearCache().Wait(), IsEmpty());
    EXPECT_THAT(Cached(), IsEmpty());

    LoadNote(anyVersion);
    Publish(2);
    // Unlike an entry without a version, one that lists version 2 does not accept the copy of
    // unknown version. It downloads, and the old copy disappears.
    EXPECT_EQ(LoadNote({.name = "a", .archiveFilePath = archive, .version = 2}), "version 2");
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_2"));
}

TEST_F(ResourceLoaderTest, TheHigherVersionOfANameStaysAndUncachedCatalogsAlwaysDownload) {
    Publish(1);
    // Registering 2 after 3 must not lower the entry. The server holds the same bytes for both, so
    // the version shows in the request and in the cached name.
    for (const int version : {3, 2})
        Loader().RegisterCatalog({.name = "a", .archiveFilePath = archive, .version = version});
    Loader().RegisterCatalog(
        {.name = "fresh", .archiveFilePath = archive, .storageCache = ResourceCatalog::StorageCacheType::None});

    // Fetches what is still missing from the cache. The second call finds nothing left to do, and
    // the entry without storage is not counted as missing.
    NoteOf(Loader().FetchCacheAll().at(0));
    EXPECT_THAT(Loader().FetchCacheAll(), IsEmpty());
    NoteOf(Loader().Load("fresh"));
    EXPECT_THAT(server.TakeTargets(), ElementsAre("android/ab/ui/a_1.ab?=3", "android/ab/ui/a_1.ab?=0"));
    EXPECT_THAT(Cached(), ElementsAre("cache/ab/ui/a_1.ab_3"));
    EXPECT_FALSE(Loader().Load("unknown"));
}

TEST_F(ResourceLoaderTest, PathsThatLeadOutOfTheCacheAreRefused) {
    // The paths climb out directly, start at the root, climb from within, climb from the packaged
    // folder, and are empty. Each must be refused before a resource is created.
    for (const char* path : {"../settings", "/etc/passwd", "ab/../../x", "ab/builtin/../../../x", ""}) {
        const ExpectedError error("is refused");
        EXPECT_FALSE(Loader().Load({.name = "a", .archiveFilePath = path, .version = 1})) << path;
    }
}

TEST_F(ResourceLoaderTest, AMissingPackagedArchiveIsReportedAndHoldsNobodyUp) {
    const ExpectedError error("ab/builtin/none.ab is missing or damaged");
    // Archives under "ab/builtin/" come with the game, so the server is not asked. The loader
    // still counts as finished, or NoteOf would not get past its wait.
    EXPECT_EQ(LoadNote({.name = "none", .archiveFilePath = "ab/builtin/none.ab"}), "nothing");
    EXPECT_THAT(server.TakeTargets(), IsEmpty());
}

TEST(ResourceAssetBundle, NamesWhatIsMissingAndOnlyADependencyKeepsItsSubAssets) {
    for (const bool isDependency : {false, true}) {
        const auto bundle = Resource::Create("b", "", "AssetBundle").As<ResourceAssetBundle>();
        // Has to be set before Load, which decides whether "main/sub.txt" stays reachable as the
        // sub-asset "sub" of "main".
        if (isDependency) bundle->SetDependencies();
        bundle->Load(MakeZip({{"note.txt", "n"}, {"main/sub.txt", "s"}}));
        EXPECT_EQ(bundle->GetSprite<TextAsset>("main", "sub") != nullptr, isDependency);
        EXPECT_FALSE(bundle->GetAsset<Template>("note"));

        const ExpectedError error("bというアセットバンドルには、\"other\"というアセットは無いよ");
        EXPECT_FALSE(bundle->GetAsset<TextAsset>("other"));
    }
    EXPECT_FALSE(Resource::Create("b", "", "Foo"));
}

TEST(ResourceAssetBundle, OneOfItsAssetsBecomesAResourceOfItsOwn) {
    const auto bundle = Resource::Create("b", "", "AssetBundle").As<ResourceAssetBundle>();
    bundle->Load(MakeZip({{"Thing.xml", "<Template name='Thing'/>"}}));
    // The first name is that of the new resource, the second that of the asset inside the bundle.
    const Shared<Resource> thing = bundle->GetResource("thing", "Thing", Resource::TypeName::ModelEngine);
    EXPECT_EQ(thing.As<TemplateResource>()->Instantiate().Name(), "Thing");
}

} // namespace
} // namespace orvane::test
