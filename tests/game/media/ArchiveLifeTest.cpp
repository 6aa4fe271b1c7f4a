/*
 * Checks which archive a template is taken from and how long archives stay, in memory and in the
 * cache on disk. One test mounts two archives that both hold a Cell, one jumps to another scene
 * with two catalogs loaded, and one overwrites a cached file and restarts to see it downloaded
 * again.
 */
#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "tests/support/Content.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(ArchiveLife, ATemplateUsesItsOwnArchiveBeforeOneThatWasMountedEarlier) {
    MountFiles({{"Cell.xml", R"(<Template name="Cell"><Object name="Foreign"/></Template>)"}});
    MountFiles({{"Cell.xml", R"(<Template name="Cell"><Object name="Own"/></Template>)"},
                {"List.xml", R"(<Template name="List"><Use template="Cell"/></Template>)"}});
    EXPECT_TRUE(Instantiate("List", World::Current().Scene()).Find("Own"));
}

TEST(ArchiveLife, NamedCatalogsGoWithTheirSceneUnlessPreserved) {
    const std::string lion = "ab/unit/guardian/lion.ab", owl = "ab/unit/enemy/owl.ab";
    Journey journey(Start{});
    // Lion is registered in the Common category with an explicit source and Owl with the defaults;
    // this difference lets the lion outlive the jump.
    AppAssetManager::RegisterCatalog("Lion", lion, "Common", AppAssetManager::LoadSource::AssetBundle);
    AppAssetManager::RegisterCatalog("Owl", owl);
    AppAssetManager::LoadAll();
    RunUntil({"both are loaded", AppAssetManager::IsLoaded});
    ASSERT_TRUE(AssetLibrary::FindArchive(owl));

    JumpTo("MyPageScene");
    EXPECT_TRUE(AssetLibrary::FindArchive(lion));
    EXPECT_FALSE(AssetLibrary::FindArchive(owl));
}

TEST(ArchiveLife, ACachedArchiveThatChangedSinceItWasSealedIsFetchedAgain) {
    Journey journey(Start{});
    const std::filesystem::path folder = Service<Folders>().cache / "cache/ab/unit/enemy";
    const std::filesystem::path file = folder / Files::List(folder).front();
    // The new content is as long as the old, so the size of the file cannot give the change away.
    Files::Write(file, std::string(std::filesystem::file_size(file), 'x')).value();

    for (int launch = 0; launch < 2; ++launch) {
        journey.Restart("InitLoadScene");
        ArriveAt("MyPageScene");
        EXPECT_EQ(CountCalls(journey.Server(), ".ab"), 1);
    }
}

} // namespace
} // namespace orvane::test
