/*
 * Shows one place of the waiting room, either taken by a member or still open. A user id of 0
 * stands for an open place, and SetMember switches between the two looks; Initialize and
 * InitializeEmpty call it before they fill in the rest. A panel is filled again for whoever takes
 * the place next.
 */
#include "game/screens/coop/meetup/MultiPlayerInfoContent.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/MultiPartyDialogs.h"
#include "game/server/room/Gathering.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

const auto multiPlayerInfoContentCheck =
    PartsCheck::Of<MultiPlayerInfoContent::Parts>(Archives::multiTop, "MultiPlayerInfoContent");

} // namespace

void MultiPlayerInfoContent::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    // The lambda reads userId and partyNo at the press, so the button follows the member shown at
    // that time.
    parts.detail->Clicked.Connect(this, [this] { Start(MultiPartyDetailDialog::Open(userId, partyNo)); });
    InitializeEmpty();
}

void MultiPlayerInfoContent::Initialize(const RoomMember& member, bool isOwner, bool isMine) {
    SetMember(member.userId);
    partyNo = member.partyNo;
    parts.mine.SetActive(isMine);
    parts.owner.SetActive(isOwner);
    parts.state.SetActive(!isOwner);
    parts.rank->SetText(std::to_string(member.rank));
    parts.name->SetText(member.userName);
    ChangeReady(false);

    if (MasterContainer::GetCharacterMaster(member.leaderCharacterId))
        return ArchivePicture::Show(*parts.leader, UserContainer::GetCharacterKeyIcon(member.leaderCharacterId),
                                    SpriteConstant::CharIcon::Vertical);
    // Without master data there is no leader to show, and a picture asked for earlier must not
    // appear in its place.
    ArchivePicture::Cancel(*parts.leader);
    parts.leader->SetEnabled(false);
}

void MultiPlayerInfoContent::InitializeEmpty() {
    SetMember(0);
    parts.mine.SetActive(false);
    parts.name->SetText("参加者受付中");
}

void MultiPlayerInfoContent::SetMember(std::int64_t id) {
    // Stamps are cleared only when the id changes: filling the panel again for the same member
    // leaves a stamp that is still floating.
    if (std::exchange(userId, id) != id) parts.stamps->DestroyChildren();
    parts.empty.SetActive(id == 0);
    parts.filled.SetActive(id != 0);
}

void MultiPlayerInfoContent::ChangeReady(bool isReady) {
    parts.ready.SetActive(isReady);
    parts.setting.SetActive(!isReady);
}

// It replaces the last one, so that no flood of them piles up.
void MultiPlayerInfoContent::ShowStamp(int stampId) {
    const auto master = MasterContainer::GetStampMaster(stampId);
    if (!master) return;
    parts.stamps->DestroyChildren();
    Node& stamp = Instantiate("MeetUpStampAnim", *parts.stamps);
    ShowSprite(Part<Image>(stamp, "Picture"), master->resource_path);
    // The stamp removes itself when the tween ends. The callback names it as its owner, because
    // the next stamp may have destroyed it before then.
    PlayNamed(stamp, "FloatOut", {&stamp, [&stamp] { stamp.Destroy(); }});
}

} // namespace orvane
