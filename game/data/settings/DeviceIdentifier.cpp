/*
 * Keeps the text that identifies this installation and derives the device id from it. The
 * identifier lives in `AppLocalSettings`; when it is empty there, `GetDeviceId` takes it from the
 * backup, or makes a new one if the backup yields nothing. Setting an identifier also starts a job
 * that writes the backup as two files, the enciphered text and the digest of the plain text, which
 * must agree before it is used again.
 */
#include "game/data/settings/DeviceIdentifier.h"

#include "engine/base/DateTime.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/jobs/Job.h"
#include "engine/platform/KeyValueStore.h"
#include "engine/platform/Platform.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/framework/storage/Crypt.h"

namespace orvane {

namespace {

using kernel::Crypt;

std::filesystem::path BackupFile() {
    return Service<Folders>().persistent / "DeviceUniqueIdentifier.bk";
}

// The cipher does not notice damage; the digest in this file does.
std::filesystem::path BackupHashFile() {
    return Service<Folders>().persistent / "DeviceUniqueIdentifier.bkh";
}

std::string PassPhrase() {
    return Crypt::GetHash(OperatorSettings::Get().deviceBackupSecret);
}

// Empty when there is no usable backup.
std::string ReadBackup() {
    const auto backup = Files::Read(BackupFile());
    const auto hash = Files::Read(BackupHashFile());
    if (!backup || !hash) {
        Log::Debug("GetDeviceId: deviceId backup file not found");
        return {};
    }
    const auto identifier = Crypt::Decrypt(PassPhrase(), *backup);
    if (!identifier || Crypt::GetHash(*identifier) != *hash) {
        Log::Debug("GetDeviceId: deviceId restore failed");
        return {};
    }
    return *identifier;
}

// What is left of it may still help somebody to find the player's account.
void SetBackupAside() {
    for (const auto& file : {BackupFile(), BackupHashFile()})
        if (Files::Exists(file)) Files::SetAside(file);
}

// Its result is false when there is no room for it.
Job<bool> WriteBackup(std::string_view identifier) {
    // The paths, the enciphered text and the digest are made here, before the job runs, so the job
    // does not depend on what `identifier` views staying alive.
    return Job<bool>(Workplace::Settings, [file = BackupFile(), text = Crypt::Encrypt(PassPhrase(), identifier),
                                           hashFile = BackupHashFile(), hash = Crypt::GetHash(identifier)] {
        auto written = Files::Write(file, text);
        // Written second: if the run ends between the two writes, the old digest does not match a
        // new identifier and `ReadBackup` refuses the pair.
        if (written) written = Files::Write(hashFile, hash);
        if (!written) Log::Warn("the device identifier has no backup: {}", written.error());
        return written.has_value();
    });
}

std::string NewIdentifier() {
    return Platform::DeviceId() + DateTime::UtcNow().ToLocalTime().ToString("yyyyMMddHHmmssffff");
}

std::string DeviceIdOf(std::string_view identifier) {
    std::string digits = Crypt::GetHash(identifier);
    // From the back, so that a dash does not shift the places still to come: 32 digits become 36
    // characters. With fewer than 26 digits `insert` would throw.
    for (const std::size_t groupStart : {26, 19, 13, 6}) digits.insert(groupStart, "-");
    return digits;
}

} // namespace

std::string DeviceIdentifier::GetDeviceId() {
    if (GetUniqueIdentifier().empty()) {
        const std::string restored = ReadBackup();
        // Must come before the new identifier is set, because that writes a backup to the same two
        // paths.
        if (restored.empty()) SetBackupAside();
        SetUniqueIdentifier(restored.empty() ? NewIdentifier() : restored);
    }
    return DeviceIdOf(GetUniqueIdentifier());
}

std::string DeviceIdentifier::CreateDeviceId() {
    SetUniqueIdentifier(NewIdentifier());
    return GetDeviceId();
}

Task<bool> DeviceIdentifier::IsKept() {
    if (ReadBackup() == GetUniqueIdentifier()) co_return true;
    const Job<bool> backup = WriteBackup(GetUniqueIdentifier());
    co_await Until([&] { return backup.IsDone(); });
    if (backup.Wait()) co_return true;
    co_return co_await KeyValueStore::Saved();
}

std::string DeviceIdentifier::GetUniqueIdentifier() {
    return AppLocalSettings::UniqueIdentifier();
}

void DeviceIdentifier::SetUniqueIdentifier(std::string_view identifier) {
    AppLocalSettings::SetUniqueIdentifier(identifier);
    // Nobody waits for this job here. A failed write shows as a warning in the log, and `IsKept`
    // compares the backup and writes it again.
    WriteBackup(identifier);
}

} // namespace orvane
