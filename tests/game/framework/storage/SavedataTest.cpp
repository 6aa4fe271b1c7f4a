/*
 * Checks settings that are stored encrypted in the KeyValueStore: what was saved must be readable
 * after a restart, a value made by other tools must be understood, and a damaged one must count as
 * missing and leave a line in the log.
 */
#include "engine/base/Log.h"
#include "engine/platform/KeyValueStore.h"
#include "game/framework/storage/SavedataLocalSettings.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using Settings = SavedataLocalSettings;

// The setting "Option", made with Python's hashlib and libmcrypt.
constexpr char storedKey[] = "054b4f3ea543c990f6b125f41af6ebf7";
const std::string storedValue = "AAECAwQFBgcICQoLDA0OD2RlZmdoaWprbG1ub3BxcnN0dXZ3eHl6e3x9fn+AgYKDmziDvJ1L+qM/EGAC2Vn6"
                                "G9bY+yumulZD5GFybDUM7ZIs80ef2k8QOEnKv/tMTwZ8QW6zDYKdlr1O1xtAH9br6Q==";

// A string that was stored empty is still there, while a missing one gives nullopt. GetInt says
// why it failed: "Has Not Key" for a deleted name, "Decrypt Failed" for the empty text, and "Parse
// Failed" for the text of 0.53, which is no whole number. The float is compared exactly, so its
// stored form must keep enough digits.
TEST(SavedataLocalSettings, WhatOneRunWritesTheNextReads) {
    Settings::SetString("name", "ティカ");
    Settings::SetString("empty", "");
    Settings::SetInt("count", -5);
    Settings::SetFloat("volume", 0.53f);
    Settings::SetInt("deleted", 1);
    Settings::Delete("deleted");
    Settings::Save();

    RestartWorld();
    EXPECT_EQ(Settings::GetString("name"), "ティカ");
    EXPECT_EQ(Settings::GetString("empty"), "");
    EXPECT_EQ(Settings::GetInt("count"), -5);
    EXPECT_EQ(Settings::GetFloat("volume"), 0.53f);
    EXPECT_EQ(Settings::GetString("deleted"), std::nullopt);
    EXPECT_EQ(Settings::GetInt("deleted"), std::unexpected("Has Not Key"));
    EXPECT_EQ(Settings::GetInt("empty"), std::unexpected("Decrypt Failed"));
    EXPECT_EQ(Settings::GetInt("volume"), std::unexpected("Parse Failed"));
}

TEST(SavedataLocalSettings, ReadsWhatAnotherImplementationWrote) {
    // The value goes straight into the store, past SetString, so the test depends on the name and
    // the value being encoded just as the settings expect. The text is fifteen characters of three
    // UTF-8 bytes, 45 in all, more than one block of 32.
    KeyValueStore::Set(storedKey, storedValue);
    EXPECT_EQ(Settings::GetString("Option"), "設定は二つのブロックにまたがる");
}

TEST(SavedataLocalSettings, ADamagedValueReadsAsAbsentAndIsLogged) {
    std::string oneLetterChanged = storedValue;
    oneLetterChanged[70] = 'A';
    // The first fails as Base64 and the second is cut to 75 bytes, which is no whole number of
    // blocks. The third keeps its full length, so only its content can give it away.
    for (const std::string& damaged : {std::string("not Base64!"), storedValue.substr(0, 100), oneLetterChanged}) {
        std::string logged;
        const LogSink sink([&](LogLevel, std::string_view line) { logged += line; });
        KeyValueStore::Set(storedKey, damaged);
        EXPECT_EQ(Settings::GetString("Option"), std::nullopt);
        EXPECT_THAT(logged, testing::HasSubstr("Option is damaged"));
    }
}

} // namespace
} // namespace orvane::test
