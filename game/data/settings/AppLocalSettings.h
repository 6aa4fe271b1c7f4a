#pragma once

#include "game/data/settings/OptionSetting.h"
#include "game/data/settings/StoredRecords.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

namespace api {
struct PvpTop;
}

// Names everything that the game keeps on the device between runs. Each write is on its way to storage when it
// returns, and each read gives the latest. An absent text reads as empty, and what cannot be read counts as absent.
class AppLocalSettings {
public:
    // A value is stored under the name of its key.
    enum class Key {
        Server,
        DeviceUniqueIdentifier,
        OptionSetting,
        NovelSetting,
        CharacterSqueeze,
        CharacterSort,
        CharacterOrder,
        GuardianSqueeze,
        GuardianSort,
        GuardianOrder,
        WeaponSqueeze,
        WeaponSort,
        WeaponOrder,
        CharacterPartySqueeze,
        CharacterPartySort,
        CharacterPartyOrder,
        GuardianPartySqueeze,
        GuardianPartySort,
        GuardianPartyOrder,
        DebugUser,
        AgreedTerms,
        UserId,
        PlayerInfoFavoriteSort,
        PlayerInfoCommentSort,
        PurchaseReceipt,
        PurchaseTransactionId,
        DebugBattleParameter,
        TutorialProgress,
        ArenaNews,
    };

    // The device and its account.

    static std::string UniqueIdentifier() { return GetText(Key::DeviceUniqueIdentifier); }
    static void SetUniqueIdentifier(std::string_view text) { SetText(Key::DeviceUniqueIdentifier, text); }
    static std::string VersionOfAgreeTerms() { return GetText(Key::AgreedTerms); }
    static void SetVersionOfAgreeTerms(std::string_view text) { SetText(Key::AgreedTerms, text); }
    static std::int64_t UserId(); // 0 when absent.
    static void SetUserId(std::int64_t id);

    // Reading one of these when it is absent stores its default.
    static OptionSetting::GameOptionParam GetGameOption();
    static void SaveGameOption(const OptionSetting::GameOptionParam& record);
    static NovelDataParam GetNovelData();
    static void SaveNovelData(const NovelDataParam& record);
    static SaveDataTutorialProgress GetTutorialProgress();
    static void SaveTutorialProgress(const SaveDataTutorialProgress& record);
    static void ClearTutorialProgress() { Clear(Key::TutorialProgress); }

    // An answer whose news the arena has not told yet.
    static std::optional<api::PvpTop> GetArenaNews();
    static void SaveArenaNews(const api::PvpTop& answer);
    static void ClearArenaNews() { Clear(Key::ArenaNews); }

    // The filters of the lists.
    static std::optional<CharacterSqueezeConditionData> GetCharacterSqueezeCondition();
    static void SaveCharacterSqueezeCondition(const CharacterSqueezeConditionData& record);
    static std::optional<CharacterSqueezeConditionData> GetCharacterPartySqueezeCondition();
    static void SaveCharacterPartySqueezeCondition(const CharacterSqueezeConditionData& record);
    static std::optional<GuardianSqueezeConditionData> GetGuardianSqueezeCondition();
    static void SaveGuardianSqueezeCondition(const GuardianSqueezeConditionData& record);
    static std::optional<GuardianSqueezeConditionData> GetGuardianPartySqueezeCondition();
    static void SaveGuardianPartySqueezeCondition(const GuardianSqueezeConditionData& record);
    static std::optional<WeaponSqueezeConditionData> GetWeaponSqueezeCondition();
    static void SaveWeaponSqueezeCondition(const WeaponSqueezeConditionData& record);

    // The orders of the lists, as the names of their enumerators.
    static std::string CharacterSortCondition() { return GetText(Key::CharacterSort); }
    static void SetCharacterSortCondition(std::string_view text) { SetText(Key::CharacterSort, text); }
    static std::string CharacterOrderCondition() { return GetText(Key::CharacterOrder); }
    static void SetCharacterOrderCondition(std::string_view text) { SetText(Key::CharacterOrder, text); }
    static std::string WeaponSortCondition() { return GetText(Key::WeaponSort); }
    static void SetWeaponSortCondition(std::string_view text) { SetText(Key::WeaponSort, text); }
    static std::string WeaponOrderCondition() { return GetText(Key::WeaponOrder); }
    static void SetWeaponOrderCondition(std::string_view text) { SetText(Key::WeaponOrder, text); }
    // Such as "Rarity/Desc", under `PlayerInfoFavoriteSort` or `PlayerInfoCommentSort`.
    static std::string GetPlayerInfoSortCondition(Key key) { return GetText(key); }
    static void SavePlayerInfoSortCondition(Key key, std::string_view text) { SetText(key, text); }

    // For the Quartz shop of `game/waiting`: a purchase that is paid but not yet confirmed by the server.
    static std::string GetPurchaseReceipt() { return GetText(Key::PurchaseReceipt); }
    static void SavePurchaseReceipt(std::string_view text) { SetText(Key::PurchaseReceipt, text); }
    static void ClearPurchaseReceipt() { Clear(Key::PurchaseReceipt); }
    static std::string GetPurchaseTransactionId() { return GetText(Key::PurchaseTransactionId); }
    static void SavePurchaseTransactionId(std::string_view text) { SetText(Key::PurchaseTransactionId, text); }
    static void ClearPurchaseTransactionId() { Clear(Key::PurchaseTransactionId); }

    // Forgets what belongs to the player rather than to the device.
    static void ClearChangeUserLocalSettingsInfo();

    // No caller yet.
    static std::string ConnectServerName() { return GetText(Key::Server); }
    static void SetConnectServerName(std::string_view text) { SetText(Key::Server, text); }
    static std::string DevelopDebugUser() { return GetText(Key::DebugUser); }
    static void SetDevelopDebugUser(std::string_view text) { SetText(Key::DebugUser, text); }
    static std::string DebugBattleParameter() { return GetText(Key::DebugBattleParameter); }
    static void SetDebugBattleParameter(std::string_view text) { SetText(Key::DebugBattleParameter, text); }
    static void ClearGameOption() { Clear(Key::OptionSetting); }
    static void ClearNovelData() { Clear(Key::NovelSetting); }
    static void ClearCharacterSqueezeCondition() { Clear(Key::CharacterSqueeze); }
    static void ClearCharacterPartySqueezeCondition() { Clear(Key::CharacterPartySqueeze); }
    static void ClearGuardianSqueezeCondition() { Clear(Key::GuardianSqueeze); }
    static void ClearGuardianPartySqueezeCondition() { Clear(Key::GuardianPartySqueeze); }
    static void ClearWeaponSqueezeCondition() { Clear(Key::WeaponSqueeze); }
    static void ClearCharacterSortCondition() { Clear(Key::CharacterSort); }
    static void ClearCharacterOrderCondition() { Clear(Key::CharacterOrder); }
    static void ClearWeaponSortCondition() { Clear(Key::WeaponSort); }
    static void ClearWeaponOrderCondition() { Clear(Key::WeaponOrder); }
    static void ClearPlayerInfoSortCondition();

private:
    static std::string GetText(Key key);
    static void SetText(Key key, std::string_view text);
    static void Clear(Key key);

    template <class T> static std::optional<T> ReadRecord(Key key);
    template <class T> static T RecordOrDefault(Key key);
    template <class T> static void WriteRecord(Key key, const T& record);
};

} // namespace orvane
