#include "game/ui/icon/WeaponIconFrame.h"

#include "game/data/equipment/WeaponData.h"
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

void WeaponIconFrame::InitializeList(const WeaponData& weapon) {
    auto& frame = GetNode().GetOrAdd<CommonIconFrameWeapon>();
    frame.SetDefault(*weapon.MasterData(), nullptr);
    frame.ShowNew(weapon.NewFlag() == 1);
    ArchivePicture::Show(*picture, weapon.ResourcePath(), SpriteConstant::WeaponIcon::Small,
                         {this, [this] { SetUpdating(fade < 1); }});
}

void WeaponIconFrame::OnCreate() {
    picture = Part<Image>(GetNode(), "WeaponIcon");
    SetUpdating(false);
    ShowFade();
}

void WeaponIconFrame::OnUpdate() {
    fade = std::min(fade + fadePerStep, 1.f);
    SetUpdating(fade < 1);
    ShowFade();
}

void WeaponIconFrame::ShowFade() {
    picture->SetColor({fade, fade, fade, fade});
}

} // namespace orvane
