#include "game/ui/icon/WeaponIconFrame.h"

#include "game/data/equipment/WeaponData.h"
#include "game/data/master/MasterContainer.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CommonIconFrameWeapon.h"

namespace orvane {

namespace {

constexpr float fadePerStep = 0.3f;

} // namespace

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
    ChangeNewIcon(weapon.NewFlag() == 1);
}

void WeaponIconFrame::ChangeNewIcon(bool shown) {
    frame->ShowNew(shown);
}

void WeaponIconFrame::ClearWeaponIcon() {
    ArchivePicture::Cancel(*picture);
    frame->SetWeaponIcon(nullptr);
    shownWeaponId = 0;
    fade = 0;
    SetUpdating(false);
    ShowFade();
}

void WeaponIconFrame::OnCreate() {
    frame = GetNode().GetOrAdd<CommonIconFrameWeapon>();
    picture = Part<Image>(GetNode(), "WeaponIcon");
    ClearWeaponIcon();
}

void WeaponIconFrame::OnUpdate() {
    fade = std::min(fade + fadePerStep, 1.f);
    SetUpdating(fade < 1);
    ShowFade();
}

void WeaponIconFrame::Show(int weaponId) {
    const auto master = MasterContainer::GetWeaponMaster(weaponId);
    ChangeNewIcon(false);
    if (weaponId == shownWeaponId) return frame->SetDefault(*master, picture->GetSprite());

    shownWeaponId = weaponId;
    frame->SetDefault(*master, nullptr);
    ArchivePicture::Show(*picture, master->resource_path, SpriteConstant::WeaponIcon::Small,
                         {this, [this] { SetUpdating(fade < 1); }});
}

void WeaponIconFrame::ShowFade() {
    picture->SetColor({fade, fade, fade, fade});
}

} // namespace orvane
