/*
 * Builds small zip archives in memory, mounts them and looks assets up by name and type, in one
 * archive or across the library. The type asked for supplies the file extension and the decoder,
 * so files of one name can stand side by side. The tests tell apart failures that are remembered,
 * such as damaged content, from a lack of room, which can pass.
 */
#include "engine/data/AssetLibrary.h"
#include "engine/data/TextAsset.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

using testing::ElementsAre;

// The least an asset type needs: an extension and a Decode that returns either the asset or a
// message. An empty file is refused, which gives the tests a damaged asset.
struct Note {
    static constexpr std::string_view extension = ".note";
    static std::expected<std::shared_ptr<const Note>, std::string> Decode(const AssetFile& file) {
        if (file.bytes.empty()) return std::unexpected("line 1: nothing is written");
        return std::make_shared<const Note>(std::string(file.bytes));
    }

    std::string text;
};

TEST(AssetArchive, FindsAnAssetByNameAndType) {
    const auto archive =
        test::MountFiles({{"b.txt", "text"}, {"b.note", "note"}, {"deep/a.note", "deep"}, {"c.png", ""}});
    // Folders and extensions are dropped, and "b" is listed once for its two files.
    EXPECT_THAT(archive->Names(), ElementsAre("b", "a", "c"));
    EXPECT_EQ(archive->Get<TextAsset>("b")->text, "text");
    EXPECT_EQ(archive->Get<Note>("b")->text, "note");
    EXPECT_EQ(archive->Get<Note>("a")->text, "deep");
    // Comparing pointers shows that both ways lead to the same decoded object.
    EXPECT_EQ(AssetLibrary::Find<Note>("deep/a"), archive->Get<Note>("a"));
    EXPECT_FALSE(archive->Get<Note>("c"));
    EXPECT_FALSE(AssetLibrary::Find<Note>("other/a"));
}

TEST(AssetArchive, ADamagedAssetIsLoggedOnceWithItsFile) {
    const auto archive = test::MountFiles({{"blank.note", ""}});
    const test::ExpectedError error("test.ab/blank.note: line 1");
    EXPECT_FALSE(archive->Get<Note>("blank"));
    EXPECT_FALSE(archive->Get<Note>("blank"));
    EXPECT_EQ(error.Count(), 1);
}

TEST(AssetArchive, WhatWasRefusedForWantOfRoomIsFoundOnceThereIsSome) {
    const std::string zip = test::MakeZip({{"long.note", std::string(400'000, 'x')}});
    std::vector<std::shared_ptr<const AssetArchive>> open;
    const test::ExpectedError error("the open archives hold more than");
    // Each archive kept in the list holds on to its decoded note, so the total grows until a note
    // is refused.
    while (error.Count() == 0) {
        open.push_back(AssetArchive::Open(zip, "x.ab").value());
        open.back()->Get<Note>("long");
    }
    EXPECT_FALSE(open.back()->Get<Note>("long"));
    EXPECT_EQ(error.Count(), 1);
    // Closing one archive frees its share, and the same request then succeeds, unlike one for a
    // damaged asset.
    open.erase(open.begin());
    EXPECT_TRUE(open.back()->Get<Note>("long"));
}

TEST(AssetArchive, NoticesDamagedBytes) {
    std::string bytes = test::MakeZip({{"a.txt", "whole"}, {"b.txt", "sound"}});
    for (const std::string& broken : {std::string(), std::string("<html>"), bytes.substr(0, bytes.size() / 2)})
        EXPECT_THAT(AssetArchive::Open(broken, "x.ab").error(), testing::StartsWith("x.ab: "));

    // Relies on the zip holding this text uncompressed. The altered byte no longer matches the
    // stored checksum, but only this entry is lost.
    bytes[bytes.find("whole")] = 'W';
    const auto archive = AssetArchive::Open(bytes, "x.ab").value();
    EXPECT_FALSE(archive->Verify());
    const test::ExpectedError error("x.ab/a.txt");
    EXPECT_FALSE(archive->Get<TextAsset>("a"));
    EXPECT_EQ(archive->Get<TextAsset>("b")->text, "sound");
}

TEST(AssetLibrary, TheFirstMountedArchiveWinsUntilItIsUnmounted) {
    const auto first = test::MountFiles({{"a.txt", "first"}});
    test::MountFiles({{"a.txt", "second"}, {"a.note", "note"}});
    // MountFiles has mounted it already, so this second mount has to be undone by an Unmount of
    // its own.
    AssetLibrary::Mount(first);
    AssetLibrary::Unmount(*first);
    EXPECT_EQ(AssetLibrary::Find<TextAsset>("a")->text, "first");
    EXPECT_EQ(AssetLibrary::Find<Note>("a")->text, "note");

    AssetLibrary::Unmount(*first);
    EXPECT_EQ(AssetLibrary::Find<TextAsset>("a")->text, "second");
}

} // namespace
} // namespace orvane
