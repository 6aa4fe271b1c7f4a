/*
 * Draws one character, or the entry that removes a slot's member, into a cell. Show and
 * ShowInPicker both go through ShowTexts and differ in the value shown and in how they set up the
 * icon. OnCreate must have run before either, as it binds the parts and finds or makes the icon. A
 * cell can be filled repeatedly, since ShowTexts resets the backgrounds and the support sign.
 */
#include "game/screens/character/list/CharacterSimple.h"

#include "game/data/character/CharacterData.h"
#include "game/data/growth/CharacterStatusCalculator.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"

namespace orvane {

namespace {

const auto characterSimpleCheck = PartsCheck::Of<CharacterSimple::Parts>(Archives::strength, "CharacterSimple");

std::string_view SupportActionSprite(int supportActionId) {
    switch (supportActionId) {
    case 2: return "cmnicn_sup_buff_s";
    case 3: return "cmnicn_sup_debuff_s";
    case 4: return "cmnicn_sup_heal_s";
    default: return "cmnicn_sup_atk_s";
    }
}

} // namespace

void CharacterSimple::Show(const CharacterData& character, Value value) {
    ShowTexts(character, value);
    icon->InitializeList(character);
}

void CharacterSimple::ShowInPicker(const CharacterData& character, int partyIndex) {
    ShowTexts(character, Value::Attack);
    icon->InitializeParty(character, partyIndex, false);
}

// Swaps the backgrounds and leaves texts and icon as they were; the node's name keeps this entry
// apart from the same character's ordinary cell.
void CharacterSimple::ShowRemoveEntry(std::int64_t userCharacterId) {
    GetNode().SetName(fmt::format("CharacterSimple_select_{}", userCharacterId));
    parts.background.SetActive(false);
    parts.removeBackground.SetActive(true);
}

void CharacterSimple::ShowSupportAction(const CharacterData* character) {
    // Null hides the sign and leaves its sprite untouched.
    parts.supportAction.SetActive(character != nullptr);
    if (character) parts.supportAction->SetSprite(SupportActionSprite(character->DefaultSupportActionId()));
}

void CharacterSimple::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // A frame already in the layout is used by adding the component to its node; otherwise a new
    // one is made in the holder, so `icon` is set either way.
    const Handle<CommonIconFrameCharacter> own = parts.iconHolder->GetBelow<CommonIconFrameCharacter>();
    icon = own ? own->GetNode().Add<CharacterIconFrame>() : CharacterIconFrame::Create(*parts.iconHolder);
}

void CharacterSimple::ShowTexts(const CharacterData& character, Value value) {
    GetNode().SetName(fmt::format("CharacterSimple_{}", character.UserCharacterId()));
    parts.background.SetActive(true);
    parts.removeBackground.SetActive(false);
    // Hidden on every fill, so a screen that wants the sign must call ShowSupportAction after
    // Show.
    ShowSupportAction(nullptr);
    parts.name->SetText(character.Name());
    parts.level->SetText(std::to_string(character.Level()));
    parts.frames.Show(character.Rarity());
    // The picture is optional, and the key icon is looked up only for layouts that have it.
    if (parts.cardPicture)
        ArchivePicture::Show(*parts.cardPicture, UserContainer::GetCharacterKeyIcon(character.CharacterId()),
                             SpriteConstant::CharIcon::Card);

    const auto show = [this](std::string_view name, int number) {
        parts.valueName->SetText(name);
        parts.value->SetText(std::to_string(number));
    };
    switch (value) {
    case Value::Attack: return show("ATK", CharacterStatusCalculator::GetCharacterAttack(character));
    case Value::Speed: return show("SPD", CharacterStatusCalculator::GetCharacterSpeed(character));
    case Value::Hp: return show("HP", CharacterStatusCalculator::GetCharacterHp(character));
    }
}

} // namespace orvane
