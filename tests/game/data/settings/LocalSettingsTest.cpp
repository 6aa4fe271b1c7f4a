/*
 * Checks what the device remembers between sessions: options, player-bound records, the device
 * identifier and pending notifications. OptionSetting works on a copy in memory, which reaches the
 * stored settings only through Save, while AppLocalSettings reads and writes the stored records as
 * JSON. RestartWorld and KeyValueStore::DeleteAll stand for a restart and a loss of the store,
 * after which the tests look at what comes back. Notifications and the backup of the identifier
 * need Step calls before their effect can be seen.
 */
#include "game/data/settings/AppLocalSettings.h"

#include "engine/base/Clock.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Slider.h"
#include "game/data/settings/DeviceIdentifier.h"
#include "game/data/settings/NovelSetting.h"
#include "game/data/settings/OptionSetting.h"
#include "game/framework/Boot.h"
#include "game/framework/storage/SavedataLocalSettings.h"
#include "game/media/sound/AppSound.h"
#include "game/shell/push/NotificationManager.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(LocalSettings, OnlySavedOptionsOutliveARestart) {
    OptionSetting::GetVolume().bgm = 53;
    OptionSetting::Save();
    OptionSetting::GetVolume().se = 10;
    // GetGameOption reads the stored record, so it still has the default 100 while the copy in
    // memory has 10.
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.se, 100);
    // This is 2^53 + 1, the first whole number a double cannot hold; an id stored by way of a
    // double would come back one smaller.
    AppLocalSettings::SetUserId(9'007'199'254'740'993);

    RestartWorld();
    EXPECT_EQ(OptionSetting::GetVolume().bgm, 53);
    EXPECT_EQ(OptionSetting::GetVolume().se, 100);
    EXPECT_EQ(AppLocalSettings::UserId(), 9'007'199'254'740'993);
}

TEST(LocalSettings, WhatCannotBeReadCountsAsAbsent) {
    // A lenient number parser would stop at the brace and return 12, but a damaged UserId has to
    // read as 0.
    for (const char* key : {"OptionSetting", "WeaponSqueeze", "UserId"}) SavedataLocalSettings::SetString(key, "12{");
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.bgm, 100);
    EXPECT_FALSE(AppLocalSettings::GetWeaponSqueezeCondition());
    EXPECT_EQ(AppLocalSettings::UserId(), 0);
}

TEST(LocalSettings, RecordsAreStoredAsJsonUnderTheNameOfTheirKey) {
    // Called for its side effect: reading a record that does not exist yet also stores an empty
    // one.
    AppLocalSettings::GetTutorialProgress();
    AppLocalSettings::SaveNovelData({{{4}, {2}, {30}}});
    EXPECT_EQ(SavedataLocalSettings::GetString("TutorialProgress"), R"({"clearUnitTutorialIds":[]})");
    EXPECT_EQ(SavedataLocalSettings::GetString("NovelSetting"),
              R"({"Value":{"novelIdList":[4],"pageList":[2],"fontSizeList":[30]}})");
}

TEST(LocalSettings, AChangeOfPlayerKeepsWhatBelongsToTheDevice) {
    AppLocalSettings::SetVersionOfAgreeTerms("3");
    AppLocalSettings::SavePurchaseReceipt("receipt");
    AppLocalSettings::SetWeaponSortCondition("Atk");
    AppLocalSettings::SaveCharacterSqueezeCondition({});

    // The sort and squeeze conditions go with the player, while the accepted terms and a purchase
    // receipt have to survive the change.
    AppLocalSettings::ClearChangeUserLocalSettingsInfo();
    EXPECT_EQ(AppLocalSettings::VersionOfAgreeTerms(), "3");
    EXPECT_EQ(AppLocalSettings::GetPurchaseReceipt(), "receipt");
    EXPECT_EQ(AppLocalSettings::WeaponSortCondition(), "");
    EXPECT_FALSE(AppLocalSettings::GetCharacterSqueezeCondition());
}

// Plain truncation is not enough: 0.29f times 100 is about 28.9999992 and would become 28, so a
// volume would sink each time it is read back.
TEST(Options, AVolumeDoesNotSinkOnItsWayThroughTheSound) {
    for (int percent = 0; percent <= 100; ++percent)
        EXPECT_EQ(OptionSetting::VolumeToPercent(percent / 100.f), percent);
    // Rounding to the nearest is wrong too, since it would turn 99.9 into 100.
    EXPECT_EQ(OptionSetting::VolumeToPercent(0.999f), 99);
}

TEST(Options, ThePausePanelChangesSoundAndOptionsButSavesNothing) {
    Boot::KickStart();
    // Set before the panel is built, because the slider takes its first value, 0.4, from the
    // options.
    OptionSetting::GetVolume().voice = 40;
    std::string rows;
    // The panel finds its sliders by name, so each row needs one called after it, such as
    // SeSlider.
    for (const char* row : {"Bgm", "Se", "Voice"})
        rows += fmt::format(
            R"(<Object name="{0}"><Text name="MinText"/><Text name="MaxText"/><Slider name="{0}Slider"/></Object>)",
            row);
    const Node& panel = Build("<Template name=\"Panel\"><OptionSettingPanel/>" + rows + "</Template>");
    EXPECT_FLOAT_EQ(panel.Find<Slider>("VoiceSlider")->Value(), 0.4f);

    // The sound gets the exact 0.255, while the option keeps whole percents and cuts 25.5 down to
    // 25.
    panel.Find<Slider>("SeSlider")->SetValue(0.255f);
    EXPECT_EQ(OptionSetting::GetVolume().se, 25);
    EXPECT_FLOAT_EQ(AppSound::GetVolume(AppSound::Sound::se), 0.255f);
    EXPECT_EQ(AppLocalSettings::GetGameOption().Volumn.se, 100);
}

TEST(Options, TheServersPushSwitchesReplaceAllButTheStaminaSwitch) {
    OptionSetting::SetPush({.Stamina = 0, .Notice = 0});
    // An empty answer changes nothing, so Notice stays off.
    PushSettings::SavePostData({});
    EXPECT_EQ(OptionSetting::GetPush().Notice, 0);
    // Types the answer leaves out count as switched on, and the unknown type 9 is dropped: hence
    // 1=1, 2=0, 3=1 below.
    PushSettings::SavePostData({{2, 0}, {9, 0}});
    EXPECT_EQ(OptionSetting::GetPush().Stamina, 0);

    std::string posted;
    for (const auto& [type, value] : PushSettings::MakePostData(OptionSetting::GetPush()))
        posted += fmt::format("{}={} ", type, value);
    EXPECT_EQ(posted, "1=1 2=0 3=1 ");
}

TEST(DeviceIdentifier, TheDeviceIdIsTheGroupedDigest) {
    DeviceIdentifier::SetUniqueIdentifier("abc");
    // The MD5 digest of "abc", cut into groups of 6, 7, 6, 7 and 6 digits.
    EXPECT_EQ(DeviceIdentifier::GetDeviceId(), "900150-983cd24-fb0d69-63f7d28-e17f72");
}

TEST(DeviceIdentifier, OnlyAWholeBackupBringsALostIdentifierBack) {
    const auto backup = Service<Folders>().persistent / "DeviceUniqueIdentifier.bk";
    const auto hash = Service<Folders>().persistent / "DeviceUniqueIdentifier.bkh";
    // Each case damages the backup in its own way and says whether the old identifier may still
    // return. A missing or wrong hash spoils even an intact backup.
    const std::pair<std::function<void()>, bool> cases[] = {
        {[] {}, true},
        {[&] { Files::Remove(hash); }, false},
        {[&] { EXPECT_TRUE(Files::Write(hash, "0123")); }, false},
        {[&] { EXPECT_TRUE(Files::Write(backup, "no cipher text")); }, false},
    };
    for (const auto& [damage, isRestored] : cases) {
        const std::string before = DeviceIdentifier::GetDeviceId();
        Step();
        EXPECT_FALSE(Files::Read(backup).value().contains(DeviceIdentifier::GetUniqueIdentifier()));
        // With the stored copy gone, the backup is the one source left for the identifier.
        KeyValueStore::DeleteAll();
        damage();
        Step();
        // Read before the identifier is asked for again, to compare it with the copy that is set
        // aside as damaged.
        const auto left = Files::Read(backup);
        EXPECT_EQ(DeviceIdentifier::GetDeviceId() == before, isRestored);
        if (!isRestored) EXPECT_EQ(Files::Read(backup.string() + ".damaged"), left);
        // Removed so that the copy from one case cannot satisfy the check of the next.
        Files::Remove(backup.string() + ".damaged");
    }
}

TEST(Notifications, TheLastOneOfACodeIsShownWhenDue) {
    NotificationManager::SetLocalPush("early", "Orvane", 60, 200);
    NotificationManager::SetLocalPush("late", "Orvane", 600, 200);
    NotificationManager::SetLocalPush("cancelled", "Orvane", 60, 201);
    NotificationManager::CancelLocalPush(201);
    // Switched off before the push with code 202 is set, which therefore never appears.
    OptionSetting::GetPush().Stamina = 0;
    NotificationManager::SetLocalPush("switched off", "Orvane", 60, 202);

    // At 300 the early notice would be due, but the late one took over its code 200. At 700 the
    // late one, set for 600, is due.
    Clock::Skip(300);
    Step(3);
    EXPECT_TRUE(Platform::Asked().notices.empty());
    Clock::Skip(400);
    Step(3);
    ASSERT_EQ(Platform::Asked().notices.size(), 1);
    EXPECT_EQ(Platform::Asked().notices[0].text, "late");
}

} // namespace
} // namespace orvane::test
