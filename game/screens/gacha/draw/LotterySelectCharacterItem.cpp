/*
 * Fills one character's card from the master data when the component is created, and passes taps
 * on through a signal. The id given to the constructor decides everything shown; an id without a
 * master record yields the empty card.
 */
#include "game/screens/gacha/draw/LotterySelectCharacterItem.h"

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterMarks.h"

namespace orvane {

namespace {

struct CardParts {
    Part<Button> character{"Character"};
    Part<Node> empty{"Empty"};
    Part<Image> backColor{"BackColor"};
    Part<Image> picture{"CharaImage"};
    Part<RarityImageController> stars{"Rarity"};
    Part<AttributeAndWeaponIconController> attribute{"AttributeWeaponIcon"};
    Part<Text> name{"Name"};
    RarityFrames frames;
};

const auto lotterySelectCharacterItemCheck =
    PartsCheck::Of<CardParts>(Archives::lotteryDialogs, "LotterySelectCharacterItem");

} // namespace

void LotterySelectCharacterItem::OnCreate() {
    const auto parts = BindParts<CardParts>(GetNode());
    const auto master = MasterContainer::GetCharacterMaster(static_cast<int>(characterId));
    // Named before the record is looked at, so an empty card carries its id too: id 12 gives
    // Card12.
    GetNode().SetName(fmt::format("Card{}", characterId));
    // Exactly one of the two nodes is shown. The early return below keeps the missing record from
    // being read and leaves the button without a handler.
    parts.character.SetActive(bool(master));
    parts.empty.SetActive(!master);
    if (!master) return;

    parts.backColor->SetSprite(SpriteConstant::GetCharacterIconBgSpriteName(master->attribute));
    ArchivePicture::Show(*parts.picture, UserContainer::GetCharacterKeyIcon(master->character_id),
                         SpriteConstant::CharIcon::Vertical);
    parts.stars->Initialize(master->rarity);
    parts.attribute->SetAttributeAndWeaponTypeIconImage(master->attribute, master->weapon_category);
    parts.name->SetText(master->name);
    parts.frames.Show(master->rarity);
    // The signal carries no argument, so a listener learns from CharacterId() which card was
    // tapped.
    parts.character->SetOnClickEvent(this, [this] { Tapped.Fire(); });
}

} // namespace orvane
