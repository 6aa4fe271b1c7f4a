/*
 * Fills a slot with a character's framed icon. A frame from an earlier call is used again, so a
 * slot can be refilled many times without piling up frames.
 */
#include "game/screens/arena/top/Faces.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"

namespace orvane {

void ShowFace(Node& slot, int characterId) {
    constexpr float frameScale = 0.78125f;
    Handle<CommonIconFrameCharacter> frame = slot.GetBelow<CommonIconFrameCharacter>();
    if (!frame) {
        frame = CommonIconFrameCharacter::Create(slot);
        frame->GetNode().SetScale(frameScale);
    }

    const Part<Image> picture(frame->GetNode(), "CharacterIcon");
    // Comes before the early return below: a picture still on its way for the previous character
    // could otherwise turn up in the new one's frame or in an empty one.
    ArchivePicture::Cancel(*picture);
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    if (!master) return frame->SetEmpty();
    frame->SetDefault(*master, nullptr);
    ArchivePicture::Show(*picture, UserContainer::GetCharacterKeyIcon(characterId), SpriteConstant::CharIcon::Square);
}

} // namespace orvane
