/*
 * Moves values between the game and the local save data as text: plain strings, the user id in
 * decimal, and records as JSON. The typed getters and setters are thin pairs over ReadRecord,
 * RecordOrDefault and WriteRecord, which in turn rest on GetText and SetText. Nothing is cached
 * here, so a getter looks up and parses the text again on each call, and a changed record reaches
 * storage only through its Save method.
 */
#include "game/data/settings/AppLocalSettings.h"

#include "engine/base/Parsing.h"
#include "engine/data/Record.h"
#include "game/framework/storage/SavedataLocalSettings.h"
#include "game/server/records/PvpRecords.h"

namespace orvane {

namespace {

using Key = AppLocalSettings::Key;

// The text on the right is what storage sees, not the enumerator. An altered text no longer finds
// what was stored under the former one.
constexpr std::pair<Key, std::string_view> keyNames[] = {
    {Key::Server, "Server"},
    {Key::DeviceUniqueIdentifier, "DeviceUniqueIdentifier"},
    {Key::OptionSetting, "OptionSetting"},
    {Key::NovelSetting, "NovelSetting"},
    {Key::CharacterSqueeze, "CharacterSqueeze"},
    {Key::CharacterSort, "CharacterSort"},
    {Key::CharacterOrder, "CharacterOrder"},
    {Key::GuardianSqueeze, "GuardianSqueeze"},
    {Key::GuardianSort, "GuardianSort"},
    {Key::GuardianOrder, "GuardianOrder"},
    {Key::WeaponSqueeze, "WeaponSqueeze"},
    {Key::WeaponSort, "WeaponSort"},
    {Key::WeaponOrder, "WeaponOrder"},
    {Key::CharacterPartySqueeze, "CharacterPartySqueeze"},
    {Key::CharacterPartySort, "CharacterPartySort"},
    {Key::CharacterPartyOrder, "CharacterPartyOrder"},
    {Key::GuardianPartySqueeze, "GuardianPartySqueeze"},
    {Key::GuardianPartySort, "GuardianPartySort"},
    {Key::GuardianPartyOrder, "GuardianPartyOrder"},
    {Key::DebugUser, "DebugUser"},
    {Key::AgreedTerms, "AgreedTerms"},
    {Key::UserId, "UserId"},
    {Key::PlayerInfoFavoriteSort, "PlayerInfoFavoriteSort"},
    {Key::PlayerInfoCommentSort, "PlayerInfoCommentSort"},
    {Key::PurchaseReceipt, "PurchaseReceipt"},
    {Key::PurchaseTransactionId, "PurchaseTransactionId"},
    {Key::DebugBattleParameter, "DebugBattleParametor"},
    {Key::TutorialProgress, "TutorialProgress"},
    {Key::ArenaNews, "ArenaNews"},
};
// Holds the table to one row per key: ArenaNews has the value 28, so 29 rows are needed. It relies
// on ArenaNews being the last enumerator; a key added behind it must be named here instead.
static_assert(std::size(keyNames) == std::to_underlying(Key::ArenaNews) + 1);

// Dereferences the search result without a test for the end, so a key without a row would be
// undefined behaviour. The count above guards against a forgotten row, but not against a key
// listed twice in place of another.
std::string_view NameOf(Key key) {
    return std::ranges::find(keyNames, key, [](const auto& pair) { return pair.first; })->second;
}

} // namespace

std::string AppLocalSettings::GetText(Key key) {
    return SavedataLocalSettings::GetString(NameOf(key)).value_or("");
}

// Saves at once, so several calls in a row mean as many saves.
void AppLocalSettings::SetText(Key key, std::string_view text) {
    SavedataLocalSettings::SetString(NameOf(key), text);
    SavedataLocalSettings::Save();
}

void AppLocalSettings::Clear(Key key) {
    SavedataLocalSettings::Delete(NameOf(key));
    SavedataLocalSettings::Save();
}

// Gives nullopt both for a key that was never written and for text that does not parse as T. The
// parse error itself is dropped, so callers can't tell the two apart.
template <class T> std::optional<T> AppLocalSettings::ReadRecord(Key key) {
    auto record = FromJson<T>(GetText(key));
    if (!record) return std::nullopt;
    return std::move(*record);
}

// Text that does not parse is treated like a missing one: the default overwrites it in storage,
// and the next read finds that default.
template <class T> T AppLocalSettings::RecordOrDefault(Key key) {
    if (auto record = ReadRecord<T>(key)) return std::move(*record);
    WriteRecord(key, T{});
    return {};
}

template <class T> void AppLocalSettings::WriteRecord(Key key, const T& record) {
    SetText(key, ToJson(record));
}

// Absent or unparsable text gives 0, the same as a stored 0.
std::int64_t AppLocalSettings::UserId() {
    return ParseNumber<std::int64_t>(GetText(Key::UserId)).value_or(0);
}

void AppLocalSettings::SetUserId(std::int64_t id) {
    SetText(Key::UserId, std::to_string(id));
}

// A getter that may write: the first call on a fresh device stores the default options and saves.
OptionSetting::GameOptionParam AppLocalSettings::GetGameOption() {
    return RecordOrDefault<OptionSetting::GameOptionParam>(Key::OptionSetting);
}

void AppLocalSettings::SaveGameOption(const OptionSetting::GameOptionParam& record) {
    WriteRecord(Key::OptionSetting, record);
}

NovelDataParam AppLocalSettings::GetNovelData() {
    return RecordOrDefault<NovelDataParam>(Key::NovelSetting);
}

void AppLocalSettings::SaveNovelData(const NovelDataParam& record) {
    WriteRecord(Key::NovelSetting, record);
}

SaveDataTutorialProgress AppLocalSettings::GetTutorialProgress() {
    return RecordOrDefault<SaveDataTutorialProgress>(Key::TutorialProgress);
}

void AppLocalSettings::SaveTutorialProgress(const SaveDataTutorialProgress& record) {
    WriteRecord(Key::TutorialProgress, record);
}

// Has no default to fall back on, because absence carries meaning here: nullopt says that no
// answer is waiting. Reading leaves the record in place until ClearArenaNews.
std::optional<api::PvpTop> AppLocalSettings::GetArenaNews() {
    return ReadRecord<api::PvpTop>(Key::ArenaNews);
}

void AppLocalSettings::SaveArenaNews(const api::PvpTop& answer) {
    WriteRecord(Key::ArenaNews, answer);
}

// The filters come back as optional and store nothing when absent, so the caller decides what an
// unset filter means.
std::optional<CharacterSqueezeConditionData> AppLocalSettings::GetCharacterSqueezeCondition() {
    return ReadRecord<CharacterSqueezeConditionData>(Key::CharacterSqueeze);
}

void AppLocalSettings::SaveCharacterSqueezeCondition(const CharacterSqueezeConditionData& record) {
    WriteRecord(Key::CharacterSqueeze, record);
}

// Same record type as the filter above but a key of its own, so the two lists are filtered
// independently.
std::optional<CharacterSqueezeConditionData> AppLocalSettings::GetCharacterPartySqueezeCondition() {
    return ReadRecord<CharacterSqueezeConditionData>(Key::CharacterPartySqueeze);
}

void AppLocalSettings::SaveCharacterPartySqueezeCondition(const CharacterSqueezeConditionData& record) {
    WriteRecord(Key::CharacterPartySqueeze, record);
}

std::optional<GuardianSqueezeConditionData> AppLocalSettings::GetGuardianSqueezeCondition() {
    return ReadRecord<GuardianSqueezeConditionData>(Key::GuardianSqueeze);
}

void AppLocalSettings::SaveGuardianSqueezeCondition(const GuardianSqueezeConditionData& record) {
    WriteRecord(Key::GuardianSqueeze, record);
}

std::optional<GuardianSqueezeConditionData> AppLocalSettings::GetGuardianPartySqueezeCondition() {
    return ReadRecord<GuardianSqueezeConditionData>(Key::GuardianPartySqueeze);
}

void AppLocalSettings::SaveGuardianPartySqueezeCondition(const GuardianSqueezeConditionData& record) {
    WriteRecord(Key::GuardianPartySqueeze, record);
}

std::optional<WeaponSqueezeConditionData> AppLocalSettings::GetWeaponSqueezeCondition() {
    return ReadRecord<WeaponSqueezeConditionData>(Key::WeaponSqueeze);
}

void AppLocalSettings::SaveWeaponSqueezeCondition(const WeaponSqueezeConditionData& record) {
    WriteRecord(Key::WeaponSqueeze, record);
}

// The first key is deleted without a save of its own, as the save inside Clear comes after both
// deletions.
void AppLocalSettings::ClearPlayerInfoSortCondition() {
    SavedataLocalSettings::Delete(NameOf(Key::PlayerInfoFavoriteSort));
    Clear(Key::PlayerInfoCommentSort);
}

// Only the keys listed here are dropped. UserId, DeviceUniqueIdentifier, AgreedTerms and the
// purchase keys are among those that stay. A new key that belongs to the player has to be added to
// the list by hand.
void AppLocalSettings::ClearChangeUserLocalSettingsInfo() {
    for (const Key key :
         {Key::TutorialProgress, Key::ArenaNews, Key::OptionSetting, Key::NovelSetting, Key::CharacterSqueeze,
          Key::CharacterSort, Key::CharacterOrder, Key::CharacterPartySqueeze, Key::GuardianSqueeze,
          Key::GuardianPartySqueeze, Key::WeaponSqueeze, Key::WeaponOrder, Key::WeaponSort})
        Clear(key);
}

} // namespace orvane
