/*
 * Works out what a row or a dialog shows of a holding: the time left, the words for it and the
 * icon. The sign of the day count carries the state, and ExpiryText picks its words by it.
 * ShowIcon chooses between a picture in an archive of its own and a common sprite.
 */
#include "game/screens/rewards/items/UserItemConsumeScrollData.h"

#include "engine/ui/Image.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/screens/rewards/items/ItemBoxTexts.h"
#include "game/server/AppTime.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

namespace {

using CommonConstant::RESOURCE_TYPE;

// Empty for the kinds whose icons are common sprites.
std::string OwnArchiveOf(int resourceType, int id) {
    switch (resourceType) {
    case RESOURCE_TYPE::CHARACTER: return UserContainer::GetCharacterKeyIcon(id);
    case RESOURCE_TYPE::GUARDIAN: return UserContainer::GetGuardianKey(id);
    case RESOURCE_TYPE::WEAPON: return UserContainer::GetWeaponKey(id);
    default: return {};
    }
}

} // namespace

UserItemConsumeScrollData UserItemConsumeScrollData::Create(const api::RewardArray& reward) {
    // The resource path stays empty, so ShowIcon goes by type and id.
    return {{.item_id = reward.id, .number = reward.number}, reward.type, reward.name, reward.description};
}

float UserItemConsumeScrollData::GetExpiryDateCount() const {
    constexpr double secondsPerDay = 24 * 60 * 60;
    if (holding.limit_time == 0) return 0;
    // Subtracts in double, since a float would lose seconds at this size. A limit 129600 seconds
    // ahead gives 1.5.
    return static_cast<float>((double(holding.limit_time) - double(AppTime::GetNowTime())) / secondsPerDay);
}

Markup UserItemConsumeScrollData::ExpiryText() const {
    const float days = GetExpiryDateCount();
    // The cast drops the fraction: 1.5 days read as 1, and the last hours as 0.
    if (days > 0) return Format(Localization::GetText(Labels::KEY_CHALLENGE_05), static_cast<std::int64_t>(days));
    return days < 0 ? Markup(ItemBoxTexts::CellTextExpired) : Markup();
}

void UserItemConsumeScrollData::ShowIcon(Image& image) const {
    // A path that starts with "ab/" is itself the archive; with any other path the type decides
    // first.
    const std::string archive =
        resourcePath.starts_with("ab/") ? resourcePath : OwnArchiveOf(resourceType, holding.item_id);
    if (!archive.empty()) return ArchivePicture::Show(image, archive, SpriteConstant::CharIcon::Square);

    // The image may still be waiting for an archive picture from an earlier call, which must not
    // replace the sprite set here.
    ArchivePicture::Cancel(image);
    image.SetSprite(AppAssetManager::GetAsset<Sprite>(
        resourcePath.empty() ? SpriteConstant::GetResourceTypeIconName(resourceType, holding.item_id) : resourcePath));
    image.SetEnabled(image.GetSprite() != nullptr);
}

} // namespace orvane
