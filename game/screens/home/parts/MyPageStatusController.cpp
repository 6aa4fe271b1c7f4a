/*
 * Fills the plate from two sources: name, attribute, weapon and rarity come from the favourite's
 * master row, the level from the player's own character. Without a master row the whole plate is
 * hidden and nothing is bound.
 */
#include "game/screens/home/parts/MyPageStatusController.h"

#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/screens/home/MyPageSceneController.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

struct StatusParts {
    Part<Text> name{"CharacterName"};
    Part<Text> level{"CharacterParam"};
    Part<Node> star{"Rarity"};
    Part<Image> attribute{"AttributeIcon"};
    Part<Image> weapon{"WeaponTypeIcon"};
};

constexpr int mostStars = 5;

const auto myPageStatusCheck = MyPagePart::Check<StatusParts>("Status");

} // namespace

void MyPageStatusController::Initialize(MyPageSceneController& home) {
    const auto master = home.FavoriteMaster();
    if (!master) return GetNode().SetActive(false);

    const auto parts = BindParts<StatusParts>(GetNode());
    parts.name->SetText(Format(Localization::GetText(Labels::KEY_UNIT_MINI_PARM01), master->name));
    parts.level->SetText(Format(Localization::GetText(Labels::KEY_UNIT_MINI_PARM02), home.Favorite()->level));
    ShowSprite(parts.attribute, SpriteConstant::GetAttrBaseSpriteName(master->attribute));
    ShowSprite(parts.weapon, SpriteConstant::GetWeaponSpriteName(master->weapon_category));
    // The template's star serves only as a pattern and is hidden, while its copies are shown. A
    // rarity of 3 gives three copies, 7 is cut to five, and 0 or less gives none.
    parts.star.SetActive(false);
    for (int star = 0; star < std::min(master->rarity, mostStars); ++star) parts.star->Copy().SetActive(true);
}

} // namespace orvane
