/*
 * Draws a weapon's square icon with two components on one node. CommonIconFrameWeapon fills the
 * parts from a master record, while WeaponIconFrame has the picture loaded and fades it in. The
 * fills of the latter all go through Show, which remembers the weapon's id to avoid loading the
 * same picture twice.
 */
#include "game/ui/icon/WeaponIconFrame.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/records/MasterTables.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using PathConstant::Common::UI::IconFrame;

const auto commonIconFrameWeaponElement = ElementType::Behaviour<CommonIconFrameWeapon>("CommonIconFrameWeapon");
const auto commonIconFrameWeaponCheck =
    PartsCheck::Of<CommonIconFrameWeapon::Parts>(IconFrame::Path, IconFrame::AssetWeapon);

// The fade takes four updates: 0.3, 0.6, 0.9, and then 1, where OnUpdate caps it.
constexpr float fadePerStep = 0.3f;

} // namespace

CommonIconFrameWeapon& CommonIconFrameWeapon::Create(Node& parent) {
    return Instantiate(IconFrame::AssetWeapon, parent).GetOrAdd<CommonIconFrameWeapon>();
}

void CommonIconFrameWeapon::SetDefault(const api::CacheMasterWeapon& master, SpritePtr icon) {
    parts.filled.SetActive(true);
    parts.empty.SetActive(false);
    SetBackground(master.rarity);
    SetFrame(master.rarity);
    SetWeaponIcon(std::move(icon));
    SetWeaponCategory(master.weapon_category);
    SetRarity(master.rarity);
}

void CommonIconFrameWeapon::SetEmpty() {
    parts.filled.SetActive(false);
    parts.empty.SetActive(true);
}

void CommonIconFrameWeapon::SetBackground(int rarity) {
    ShowSprite(parts.background, SpriteConstant::GetRarityIconBgSpriteName(rarity));
}

void CommonIconFrameWeapon::SetFrame(int rarity) {
    ShowSprite(parts.frame, SpriteConstant::GetCharacterIconFrameSpriteName(rarity));
}

void CommonIconFrameWeapon::SetWeaponIcon(SpritePtr icon) {
    ShowSprite(parts.icon, std::move(icon));
}

void CommonIconFrameWeapon::SetWeaponCategory(int weaponCategory) {
    ShowSprite(parts.weaponCategory, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

void CommonIconFrameWeapon::SetRarity(int rarity) {
    RarityImageController::ShowStars(GetNode(), "Rarity", rarity);
}

WeaponIconFrame& WeaponIconFrame::Create(Node& parent) {
    return CommonIconFrameWeapon::Create(parent).GetNode().Add<WeaponIconFrame>();
}

void WeaponIconFrame::Initialize(const WeaponData& weapon) {
    Show(weapon.WeaponId());
}

void WeaponIconFrame::InitializeOther(const api::UserWeapon& record) {
    Show(record.weapon_id);
}

void WeaponIconFrame::InitializeList(const WeaponData& weapon) {
    Show(weapon.WeaponId());
    // Must follow Show, which takes the new mark away.
    ChangeNewIcon(weapon.NewFlag() == 1);
}

void WeaponIconFrame::ChangeNewIcon(bool shown) {
    frame->ShowNew(shown);
}

void WeaponIconFrame::ClearWeaponIcon() {
    // The load is cancelled first, so that a late picture does not land in the cleared frame.
    ArchivePicture::Cancel(*picture);
    frame->SetWeaponIcon(nullptr);
    // Forgetting the id makes the next Show load again, even for the same weapon.
    shownWeaponId = 0;
    fade = 0;
    SetUpdating(false);
    ShowFade();
}

void WeaponIconFrame::OnCreate() {
    frame = GetNode().GetOrAdd<CommonIconFrameWeapon>();
    picture = Part<Image>(GetNode(), "WeaponIcon");
    // Needs both the frame and the picture bound above.
    ClearWeaponIcon();
}

void WeaponIconFrame::OnUpdate() {
    fade = std::min(fade + fadePerStep, 1.f);
    // The component stops its own updates once the fade is complete.
    SetUpdating(fade < 1);
    ShowFade();
}

void WeaponIconFrame::Show(int weaponId) {
    const auto master = MasterContainer::GetWeaponMaster(weaponId);
    ChangeNewIcon(false);
    // The same weapon keeps its current sprite, and no second load is started.
    if (weaponId == shownWeaponId) return frame->SetDefault(*master, picture->GetSprite());

    shownWeaponId = weaponId;
    // The old picture goes before the new one is asked for, so it is not seen with the new
    // weapon's stars and category.
    frame->SetDefault(*master, nullptr);
    // The callback starts updates only while the fade is below 1. After the first picture it stays
    // at 1 until ClearWeaponIcon, so later pictures appear at once.
    ArchivePicture::Show(*picture, master->resource_path, SpriteConstant::WeaponIcon::Small,
                         {this, [this] { SetUpdating(fade < 1); }});
}

void WeaponIconFrame::ShowFade() {
    picture->SetColor({fade, fade, fade, fade});
}

} // namespace orvane
