/*
 * Keeps settings in a map in memory and mirrors it to one JSON file. The file is read when
 * `StoredValues` is constructed; from then on getters and setters touch only the map, until `Save`
 * or the destructor writes it. A second copy, `saved`, tells whether there is anything to write.
 */
#include "engine/data/KeyValueStore.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Json.h"

namespace orvane {
namespace {

struct StoredValues {
    StoredValues() {
        if (!Files::Exists(file)) return;
        if (const auto read = Read(); !read) {
            Log::Error("{}", read.error());
            // Reading may have filled in some values before it failed.
            values.clear();
            SetAside();
        }
        saved = values;
    }
    ~StoredValues() { Save(); }

    void SetAside() {
        const auto kept = Files::SetAside(file);
        if (!kept) Log::Error("No setting is saved: {}", kept.error());
        // While the unreadable file is in its place, `Save` refuses to write, as that would
        // replace the old settings with the few new ones.
        isStuck = !kept;
        setAside = kept.value_or("");
    }

    std::expected<void, std::string> Read() {
        const auto text = Files::Read(file);
        if (!text) return std::unexpected(text.error());
        const auto read = ReadJson(*text, values);
        return read ? read : std::unexpected(fmt::format("{}: {}", file.string(), read.error()));
    }

    // Unchanged values count as success, even when stuck. After a failure `saved` stays as it was,
    // so the next call tries again.
    bool Save() {
        if (values == saved) return true;
        if (isStuck) return false;
        const auto written = Files::Write(file, ToJson(values));
        if (written)
            saved = values;
        else
            Log::Error("{}", written.error());
        return written.has_value();
    }

    std::filesystem::path file = Service<Folders>().persistent / "settings.json";
    // `std::less<>` lets `find` and `contains` take a `std::string_view` without making a string.
    std::map<std::string, std::string, std::less<>> values;
    decltype(values) saved;
    std::filesystem::path setAside; // An unreadable file, until the player has been told.
    bool isStuck = false;           // It is still in its place.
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

// The file keeps its contents until the next save.
void KeyValueStore::DeleteAll() {
    Values().clear();
}

bool KeyValueStore::Save() {
    return Service<StoredValues>().Save();
}

std::filesystem::path KeyValueStore::TakeSetAsideFile() {
    return std::exchange(Service<StoredValues>().setAside, {});
}

} // namespace orvane
