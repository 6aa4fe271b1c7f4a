#include "game/waiting/storage/SavedataStorage.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/data/Record.h"

namespace orvane {
namespace {

struct Values {
    std::map<std::string, std::variant<int, float, std::string>> byKey;
    std::string file;
};

// The file's format.
struct SaveData {
    std::vector<std::string> mIntKey;
    std::vector<int> mIntValue;
    std::vector<std::string> mFloatKey;
    std::vector<float> mFloatValue;
    std::vector<std::string> mStringKey;
    std::vector<std::string> mStringValue;
};

template <class T> T Get(const std::string& key) {
    const auto& values = Service<Values>().byKey;
    const auto found = values.find(key);
    return found != values.end() && std::holds_alternative<T>(found->second) ? std::get<T>(found->second) : T();
}

template <class T> void Collect(std::vector<std::string>& keys, std::vector<T>& values) {
    for (const auto& [key, value] : Service<Values>().byKey) {
        if (!std::holds_alternative<T>(value)) continue;
        keys.push_back(key);
        values.push_back(std::get<T>(value));
    }
}

template <class T> void Restore(const std::vector<std::string>& keys, const std::vector<T>& values) {
    for (std::size_t index = 0; index < std::min(keys.size(), values.size()); ++index)
        Service<Values>().byKey[keys[index]] = values[index];
}

void NameFile(const std::string& fileName) {
    Service<Values>().file = Service<Folders>().persistent.string() + fileName;
}

bool Fail(const std::string& reason) {
    Log::Warn("{}", reason);
    return false;
}

} // namespace

void SavedataStorage::SetInt(const std::string& key, int value) {
    Service<Values>().byKey[key] = value;
}

void SavedataStorage::SetFloat(const std::string& key, float value) {
    Service<Values>().byKey[key] = value;
}

void SavedataStorage::SetString(const std::string& key, std::string value) {
    Service<Values>().byKey[key] = std::move(value);
}

int SavedataStorage::GetInt(const std::string& key) {
    return Get<int>(key);
}

float SavedataStorage::GetFloat(const std::string& key) {
    return Get<float>(key);
}

std::string SavedataStorage::GetString(const std::string& key) {
    return Get<std::string>(key);
}

void SavedataStorage::Delete(const std::string& key) {
    Service<Values>().byKey.erase(key);
}

void SavedataStorage::DeleteAll() {
    Service<Values>().byKey.clear();
}

bool SavedataStorage::Save(const std::optional<std::string>& fileName, const CryptFunction& crypt) {
    if (fileName) NameFile(*fileName);
    const std::string& file = Service<Values>().file;
    if (file.empty()) return false;

    SaveData data;
    Collect(data.mIntKey, data.mIntValue);
    Collect(data.mFloatKey, data.mFloatValue);
    Collect(data.mStringKey, data.mStringValue);
    const auto written = Files::Write(file, crypt ? crypt(ToJson(data)) : ToJson(data));
    return written ? true : Fail(written.error());
}

bool SavedataStorage::Load(const std::string& fileName, const CryptFunction& crypt) {
    DeleteAll();
    NameFile(fileName);
    const std::string& file = Service<Values>().file;
    if (!Files::Exists(file)) return false;

    const auto bytes = Files::Read(file);
    if (!bytes) return Fail(bytes.error());
    const auto data = FromJson<SaveData>(crypt ? crypt(*bytes) : *bytes);
    if (!data) return Fail(file + ": " + data.error());
    Restore(data->mIntKey, data->mIntValue);
    Restore(data->mFloatKey, data->mFloatValue);
    Restore(data->mStringKey, data->mStringValue);
    return true;
}

} // namespace orvane
