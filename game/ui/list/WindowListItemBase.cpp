/*
 * Binds the named parts of a list row, passes its button's clicks to the stored callback and shows
 * its icons once they have a sprite.
 */
#include "game/ui/list/WindowListItemBase.h"

#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {
const auto windowListItemBaseCheck =
    PartsCheck::Of<WindowListItemBase::Parts>(PathConstant::BuiltIn::Dialog::Path, "WindowListItemBase");
} // namespace

void WindowListItemBase::SetIcon(SpritePtr sprite) {
    parts.icon.SetActive(true);
    parts.icon->SetSprite(std::move(sprite));
}

void WindowListItemBase::SetLoadingIcon(SpritePtr sprite) {
    parts.loadingIcon.SetActive(true);
    parts.loadingIcon->SetSprite(std::move(sprite));
}

void WindowListItemBase::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.progress.SetActive(true);
    // The callback is read at the click, so SetOnClick may also come after creation, but before
    // the first click.
    parts.button->Clicked.Connect(this, [this] { onClick(*this); });
}

} // namespace orvane
