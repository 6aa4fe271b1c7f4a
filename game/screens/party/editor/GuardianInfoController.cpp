#include "game/screens/party/editor/GuardianInfoController.h"

#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

namespace {

constexpr Color emptyLabelColor = Color::FromHex(0xC3D1DC);
constexpr Color barredLabelColor = Color::FromHex(0x787878);

} // namespace

void GuardianInfoController::Initialize(std::int64_t userGuardianId, const std::string& archive, std::string_view level,
                                        std::string_view shield, bool hasNoLeader) {
    const bool isFilled = userGuardianId != 0;
    parts.empty.SetActive(!isFilled);
    for (Node* part : {&parts.filled.GetNode(), &*parts.title, &*parts.base, parts.picture.GetNode().Parent()})
        part->SetActive(isFilled);

    if (!isFilled) {
        parts.empty->SetInteractable(!hasNoLeader);
        if (const Handle<Text> label = parts.empty.GetNode().GetBelow<Text>())
            label->SetColor(hasNoLeader ? barredLabelColor : emptyLabelColor);
        return;
    }
    parts.filled->SetInteractable(true);
    parts.level->SetText(level);
    parts.shield->SetText(shield);
    const auto fit = [this] {
        parts.picture->SetNativeSize();
        parts.picture.GetNode().SetLocalPosition({});
    };
    ArchivePicture::Show(*parts.picture, archive, SpriteConstant::GuardianIcon::Horizontal, {this, fit});
}

void GuardianInfoController::InitializeOnClick(Callback<> tap, Callback<> longPress) {
    parts.filled->SetOnClickEvent(this, [tap] { tap(); });
    parts.empty->SetOnClickEvent(this, [tap] { tap(); });
    parts.filled->SetOnLongClickEvent({this, [longPress](Button&) { longPress(); }});
}

void GuardianInfoController::SetButtonActive(bool active) {
    parts.filled->SetEnabled(active);
    parts.empty->SetEnabled(active);
}

} // namespace orvane
