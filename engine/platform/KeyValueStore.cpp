/*
 * Holds every text in one map in memory and writes the whole map as JSON when it has changed. Get,
 * Set and Delete work on the map alone; `Save` hands a snapshot of it to the Manuscript and begins
 * a job that writes it. The Manuscript is shared with the jobs and guarded by its own locks, while
 * the map and the record of what was last submitted stay with the callers.
 */
#include "engine/platform/KeyValueStore.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"
#include "engine/jobs/Job.h"

#include <mutex>

namespace orvane {
namespace {

using TextsByKey = std::map<std::string, std::string, std::less<>>;

// What the file is to hold next, and whether it holds what it was last given. Each save begins a job, and the first to
// have its turn writes the latest; those behind it find nothing left to do.
class Manuscript {
public:
    explicit Manuscript(std::filesystem::path file) : file(std::move(file)) {}

    void Replace(std::string newer) {
        const std::lock_guard lock(mutex);
        latest = std::move(newer);
    }

    bool Write() {
        // Held through the disk work, so that two writes never overlap. The other mutex is held
        // only while the text changes hands, so `Replace` does not wait for the disk.
        const std::lock_guard turn(writing);
        if (const auto text = TakeLatest()) {
            isWritten = Files::Save(file, *text);
            Files::SyncFolderOf(file);
        }
        // With nothing left to take, this is the outcome of the write before. If two saves are
        // queued before either runs, the first job writes the second text and both report the same
        // result.
        return isWritten;
    }

private:
    std::optional<std::string> TakeLatest() {
        const std::lock_guard lock(mutex);
        return std::exchange(latest, std::nullopt);
    }

    const std::filesystem::path file;
    std::mutex mutex;
    std::optional<std::string> latest;
    std::mutex writing;
    bool isWritten = true;
};

class StoredValues {
public:
    StoredValues() {
        if (!Files::Exists(file)) return;
        if (const auto read = Read(); !read) {
            Log::Error("{}", read.error());
            values.clear();
            SetAside();
        }
        saved = values;
    }
    // In place: no job is sure to have its turn any more.
    ~StoredValues() {
        // A text whose job has not run yet still lies in the Manuscript, so the write below is
        // made even when there is no news. It also waits for a write in progress.
        if (HasNews()) Submit();
        manuscript->Write();
    }

    void Save() {
        if (!HasNews()) return;
        Submit();
        // The job holds the Manuscript by a shared pointer of its own, so it does not depend on
        // this object's life.
        writing.emplace(Workplace::Settings, [manuscript = manuscript] { return manuscript->Write(); });
    }
    bool IsSaving() const { return writing && !writing->IsDone(); }
    // `IsDone` is asked first, so `Wait` does not block here.
    bool HasFailed() const { return isStuck || (writing && writing->IsDone() && !writing->Wait()); }

    TextsByKey values;
    std::filesystem::path setAside; // An unreadable file, until the player has been told.

private:
    // A failed write counts as news, so the next `Save` tries again even if no value has changed.
    // While stuck nothing is ever written, since that would replace the unreadable file.
    bool HasNews() const { return !isStuck && (values != saved || HasFailed()); }
    void Submit() {
        saved = values;
        manuscript->Replace(ToJson(values));
    }

    void SetAside() {
        const auto kept = Files::SetAside(file);
        if (!kept) Log::Error("No setting is saved: {}", kept.error());
        isStuck = !kept;
        setAside = kept.value_or("");
    }

    std::expected<void, std::string> Read() {
        const auto text = Files::Read(file);
        if (!text) return std::unexpected(text.error());
        const auto read = ReadJson(*text, values);
        return read ? read : std::unexpected(fmt::format("{}: {}", file.string(), read.error()));
    }

    // Must stay above `manuscript`, which is initialized from it.
    const std::filesystem::path file = Service<Folders>().persistent / "settings.json";
    const std::shared_ptr<Manuscript> manuscript = std::make_shared<Manuscript>(file);
    TextsByKey saved;
    std::optional<Job<bool>> writing; // The youngest.
    bool isStuck = false;             // The unreadable file is still in its place.
};

auto& Values() {
    return Service<StoredValues>().values;
}

} // namespace

std::optional<std::string> KeyValueStore::Get(std::string_view key) {
    const auto found = Values().find(key);
    return found == Values().end() ? std::nullopt : std::optional(found->second);
}

bool KeyValueStore::Has(std::string_view key) {
    return Values().contains(key);
}

void KeyValueStore::Set(std::string_view key, std::string value) {
    Values()[std::string(key)] = std::move(value);
}

void KeyValueStore::Delete(std::string_view key) {
    Values().erase(std::string(key));
}

void KeyValueStore::DeleteAll() {
    Values().clear();
}

void KeyValueStore::Save() {
    Service<StoredValues>().Save();
}

bool KeyValueStore::IsSaving() {
    return Service<StoredValues>().IsSaving();
}

Task<bool> KeyValueStore::Saved() {
    Save();
    // `IsSaving` looks at the youngest job, so a `Save` made elsewhere during the wait prolongs
    // it, and the result is that of the later job. With nothing new to write, the result is that
    // of the last one.
    co_await Until([] { return !IsSaving(); });
    co_return !Service<StoredValues>().HasFailed();
}

std::filesystem::path KeyValueStore::TakeSetAsideFile() {
    return std::exchange(Service<StoredValues>().setAside, {});
}

} // namespace orvane
