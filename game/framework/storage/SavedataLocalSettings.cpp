/*
 * Stores settings as encrypted text under hashed names. The hash of a name is both the store's key
 * and the password of its value, so a value makes sense only under the name it was written for.
 * Numbers travel as text through SetString, and the getters share Read, which remembers what it
 * has deciphered.
 */
#include "game/framework/storage/SavedataLocalSettings.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/base/Services.h"
#include "engine/base/Utf8.h"
#include "engine/platform/KeyValueStore.h"
#include "game/framework/storage/Crypt.h"

namespace orvane {
namespace {

using kernel::Crypt;

constexpr char hasNotKey[] = "Has Not Key";
constexpr char decryptFailed[] = "Decrypt Failed";

// The format has no checksum, but a damaged cipher block decrypts to noise, and noise is hardly ever UTF-8.
bool IsText(const std::string& text) {
    return utf8::Encode(utf8::Decode(text)) == text;
}

// What was last read under each key: to decipher it takes a fifth of a millisecond, and screens read settings often.
struct Deciphered {
    struct Setting {
        std::string stored, text;
    };
    std::map<std::string, Setting> settings;
};

std::expected<std::string, std::string> Read(std::string_view name) {
    const std::string key = Crypt::GetHash(name);
    const std::optional<std::string> stored = KeyValueStore::Get(key);
    // Even an empty text is stored as 64 letters, for its salt and vector, so an empty entry did
    // not come from SetString.
    if (!stored || stored->empty()) return std::unexpected(hasNotKey);

    // A new entry starts empty and cannot match, since `stored` is not empty here.
    auto& [knownStored, knownText] = Service<Deciphered>().settings[key];
    // Comparing the stored form spares the setters any clearing: each encryption differs, so a
    // rewritten setting is deciphered anew.
    if (knownStored == *stored) return knownText;
    auto text = Crypt::Decrypt(key, *stored);
    if (text && IsText(*text)) {
        knownStored = *stored;
        return knownText = std::move(*text);
    }
    // Failures are not remembered, so each read of a damaged setting tries again and warns again.
    Log::Warn("The setting {} is damaged and reads as absent", name);
    return std::unexpected(decryptFailed);
}

template <class Number> std::expected<Number, std::string> ReadNumber(std::string_view name) {
    const auto text = Read(name);
    if (!text) return std::unexpected(text.error());
    // An empty text is a valid string but no number, and it is reported like a damaged one.
    if (text->empty()) return std::unexpected(decryptFailed);

    if (const auto number = ParseNumber<Number>(*text)) return *number;
    return std::unexpected("Parse Failed");
}

} // namespace

void SavedataLocalSettings::SetString(std::string_view name, std::string_view value) {
    const std::string key = Crypt::GetHash(name);
    KeyValueStore::Set(key, Crypt::Encrypt(key, value));
}

void SavedataLocalSettings::SetInt(std::string_view name, int value) {
    SetString(name, fmt::to_string(value));
}

void SavedataLocalSettings::SetFloat(std::string_view name, float value) {
    // fmt writes the shortest digits that read back as the same float, such as 0.1.
    SetString(name, fmt::to_string(value));
}

std::optional<std::string> SavedataLocalSettings::GetString(std::string_view name) {
    auto text = Read(name);
    return text ? std::optional(std::move(*text)) : std::nullopt;
}

std::expected<int, std::string> SavedataLocalSettings::GetInt(std::string_view name) {
    return ReadNumber<int>(name);
}

std::expected<float, std::string> SavedataLocalSettings::GetFloat(std::string_view name) {
    return ReadNumber<float>(name);
}

void SavedataLocalSettings::Delete(std::string_view name) {
    // The remembered text may stay, because Read asks the store first.
    KeyValueStore::Delete(Crypt::GetHash(name));
}

void SavedataLocalSettings::DeleteAll() {
    KeyValueStore::DeleteAll();
}

void SavedataLocalSettings::Save() {
    KeyValueStore::Save();
}

} // namespace orvane
