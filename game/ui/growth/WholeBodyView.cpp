/*
 * Lays one picture over a parent node until a tap destroys it. Both ways to open it go through
 * Create, where adding the component runs OnCreate, so the image and the tap are bound before a
 * picture is set.
 */
#include "game/ui/growth/WholeBodyView.h"

#include "engine/scene/Template.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {
constexpr char templateName[] = "WholeBodyCharacterPanel";
const auto wholeBodyViewCheck = PartsCheck::Of<WholeBodyView::Parts>(Archives::characterDetail, templateName);
} // namespace

void WholeBodyView::Open(Node& parent, std::string archive) {
    WholeBodyView& view = Create(parent);
    // Held before the picture is asked for, as a loaded archive runs the callback within Show and
    // would find no hold to release.
    view.loading.emplace();
    ArchivePicture::Show(*view.parts.picture, std::move(archive), SpriteConstant::CharImage::BodyHalf,
                         {&view, [&view] { view.loading.reset(); }});
}

void WholeBodyView::Open(Node& parent, SpritePtr picture) {
    ShowSprite(Create(parent).parts.picture, std::move(picture));
}

WholeBodyView& WholeBodyView::Create(Node& parent) {
    return Instantiate(templateName, parent).Add<WholeBodyView>();
}

void WholeBodyView::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    GetNode().Get<Button>()->Clicked.Connect(this, [this] { GetNode().Destroy(); });
}

} // namespace orvane
