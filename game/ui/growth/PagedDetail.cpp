/*
 * Runs a detail screen that turns from entry to entry. Begin binds the stage and shows the first
 * entry through Change(0); later turns of the pages reach Change with their direction. Change
 * sends the old picture off, has the subclass fill in the entry and asks for the new picture,
 * whose arrival calls BringInPicture.
 */
#include "game/ui/growth/PagedDetail.h"

#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/growth/WholeBodyView.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {
const auto pagedDetailCheck = PartsCheck::Of<PagedDetail::StageParts>(Archives::characterDetail, "DetailStage");
} // namespace

Task<LoadedAssets> PagedDetail::LoadWith(std::string_view own) {
    return AppAssetManager::Load({PathConstant::Common::UI::IconFrame::Path, Archives::characterDetail,
                                  Archives::limitBreak, Archives::levelUpEffect, own});
}

void PagedDetail::Begin(int count, Callback<std::int64_t> onClosed) {
    closed = std::move(onClosed);
    stage = BindParts<StageParts>(GetNode());
    stage.back->Clicked.Connect(this, [this] { Close(); });
    stage.coming->Get<Button>()->Clicked.Connect(this, [this] { WholeBodyView::Open(GetNode(), ShownArchive()); });
    stage.pages->Turning.Connect(this, [this](int, int direction) { Change(direction); });
    stage.pages->SetPages(count);

    // The hold must exist before Change runs: a picture that is already loaded reaches
    // BringInPicture within that call, and a hold made afterwards would not be released by it.
    opening.emplace();
    if (!Guard::Run(*this, [this] { Change(0); })) opening.reset(); // Or the player could not even leave.
}

void PagedDetail::Change(int direction) {
    const bool wasInView = direction != 0 && stage.coming->IsActive();
    // Taken before ArchivePicture::Show below, which blanks or replaces the sprite. On opening,
    // direction is 0 and there is nothing to send off.
    ShowSprite(stage.leavingPicture, wasInView ? stage.picture->GetSprite() : nullptr);
    PlayNamed(*stage.leaving, direction > 0 ? "ToLeft" : "ToRight");

    ShowEntry();
    ArchivePicture::Show(*stage.picture, ShownArchive(), SpriteConstant::CharImage::BodyHalf,
                         {this, [this, direction] { BringInPicture(direction); }});
}

void PagedDetail::BringInPicture(int direction) {
    opening.reset();
    PlayNamed(*stage.coming, direction > 0 ? "FromRight" : "FromLeft");
    PlayNamed(GetNode(), "TweenIn");
    OnPictureShown();
}

void PagedDetail::Close() {
    closed(ShownId());
    OnClose();
    GetNode().Destroy();
    afterClosing();
}

} // namespace orvane
