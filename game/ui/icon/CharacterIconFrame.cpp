#include "game/ui/icon/CharacterIconFrame.h"

#include "game/data/character/CharacterData.h"
#include "game/data/user/UserContainer.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

CharacterIconFrame& CharacterIconFrame::Create(Node& parent) {
    return CommonIconFrameCharacter::Create(parent).GetNode().Add<CharacterIconFrame>();
}

void CharacterIconFrame::Initialize(const CharacterData& character) {
    GetNode().GetOrAdd<CommonIconFrameCharacter>().SetDefault(*character.MasterData(), nullptr);

    const auto parts = BindParts<CommonIconFrameCharacter::Parts>(GetNode());
    parts.partyNumber.SetActive(false);
    parts.newMark.SetActive(false);
    parts.level.SetActive(false);
    parts.levelUp.SetActive(false);
    ArchivePicture::Show(*parts.icon, UserContainer::GetCharacterKeyIcon(character.CharacterId()),
                         SpriteConstant::CharIcon::Square);
}

} // namespace orvane
