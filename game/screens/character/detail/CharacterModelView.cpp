/*
 * Switches between a character's still picture and a figure that is built on demand and destroyed
 * on the way back. Whether `model` is set tells which of the two is showing. Character and weapon
 * arrive separately: a weapon that comes while the picture shows is only remembered, and ShowSkin
 * applies it once there is a figure.
 */
#include "game/screens/character/detail/CharacterModelView.h"

#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

const auto characterModelViewCheck =
    PartsCheck::Of<CharacterModelView::Parts>(Archives::characterDetail, "CharacterDetailPanel");

constexpr std::string_view idle = "wait";
constexpr std::array<std::string_view, 4> motions{"win", "standby", "damage", "attack"};
constexpr float modelScale = 1.2f;

} // namespace

void CharacterModelView::Initialize(Shared<CharacterData> shown) {
    character = std::move(shown);
    ShowPicture();
}

void CharacterModelView::SetWeapon(Shared<WeaponData> held) {
    weapon = std::move(held);
    if (figure) ShowSkin();
}

void CharacterModelView::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.toggle->Clicked.Connect(this, [this] { model ? ShowPicture() : ShowModel(); });
    parts.stand->Clicked.Connect(this, [this] { ChangeMotion(); });
}

void CharacterModelView::ShowPicture() {
    // Initialize comes through here as well, so the figure of the previous character never stays
    // on a new page.
    if (model) model->Destroy();
    parts.stand.SetActive(false);
    parts.picture.SetActive(true);
    parts.toggle->SetButtonImage("chrbtn_motion");
    parts.toggle->SetLabelText("モーション");
}

void CharacterModelView::ShowModel() {
    // The picture stays while its archive is still on its way, or has no figure.
    const auto asset = AppAssetManager::GetAsset<Template>(character->ResourcePath(), "SkeletonModel");
    if (!asset) return;

    parts.picture.SetActive(false);
    parts.stand.SetActive(true);
    parts.toggle->SetButtonImage("chrbtn_illust");
    parts.toggle->SetLabelText("イラスト");

    Node& holder = parts.stand.GetNode().AddChild("Model");
    holder.SetLocalPosition({});
    holder.SetScale(modelScale);
    // This is the holder and not the skeleton, so destroying it removes the figure along with it.
    model = holder;
    figure = asset->Instantiate(holder).GetBelow<Skeleton>();
    figure->SetMixTime(0);
    ShowSkin();
    motion = 0;
    figure->Play(idle, true);
    figure->Completed.Connect(this, [this](std::string_view ended) {
        // Each other motion plays once and falls back to idle. Idle loops by itself and must not
        // be restarted here.
        if (ended != idle) figure->Play(idle, true);
    });
}

void CharacterModelView::ShowSkin() {
    const auto& skins = figure->Data().skins;
    if (skins.size() < 2) return;

    // A weapon made for this character with skin number 2 selects "weapon_2". No weapon, another
    // character's weapon or skin number 0 selects the second skin in the list, which is why fewer
    // than two skins end the method above.
    const bool isExclusive = weapon && weapon->CharacterId() == character->CharacterId() && weapon->SkinNo() > 0;
    figure->SetSkin(isExclusive ? fmt::format("weapon_{}", weapon->SkinNo()) : skins[1].name);
    figure->SetToSetupPose();
}

void CharacterModelView::ChangeMotion() {
    // Advances before playing, and ShowModel starts at 0, so the taps give standby, damage,
    // attack, win and then standby again.
    motion = (motion + 1) % motions.size();
    figure->Play(motions[motion], false);
    figure->SetToSetupPose();
}

} // namespace orvane
