/*
 * Switches the guardian slot between a filled card and an empty button and passes on their
 * touches. Initialize may be called again with other data, while InitializeOnClick wires both
 * buttons to one tap callback, since only one of them is shown at a time.
 */
#include "game/screens/party/editor/GuardianInfoController.h"

#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

void GuardianInfoController::Initialize(std::int64_t userGuardianId, const std::string& archive, std::string_view level,
                                        std::string_view shield, bool hasNoLeader) {
    const bool isFilled = userGuardianId != 0;
    parts.empty.SetActive(!isFilled);
    // The filled look is spread over several nodes that are switched one by one; for the picture
    // it is the parent node that goes.
    for (Node* part : {&parts.filled.GetNode(), &*parts.title, &*parts.base, parts.picture.GetNode().Parent()})
        part->SetActive(isFilled);

    if (!isFilled) {
        parts.empty->SetInteractable(!hasNoLeader);
        parts.empty.GetNode().SetOpacity(hasNoLeader ? barredSlotOpacity : 1);
        return;
    }
    parts.filled->SetInteractable(true);
    parts.level->SetText(level);
    parts.shield->SetText(shield);
    // Handed to Show as its callback because the native size depends on the sprite.
    const auto fit = [this] {
        parts.picture->SetNativeSize();
        parts.picture.GetNode().SetLocalPosition({});
    };
    ArchivePicture::Show(*parts.picture, archive, SpriteConstant::GuardianIcon::Horizontal, {this, fit});
}

void GuardianInfoController::InitializeOnClick(Callback<> tap, Callback<> longPress) {
    parts.filled->Clicked.Connect(this, [tap] { tap(); });
    parts.empty->Clicked.Connect(this, [tap] { tap(); });
    parts.filled->SetOnLongClickEvent({this, [longPress](Button&) { longPress(); }});
}

void GuardianInfoController::SetButtonActive(bool active) {
    parts.filled->SetEnabled(active);
    parts.empty->SetEnabled(active);
}

} // namespace orvane
