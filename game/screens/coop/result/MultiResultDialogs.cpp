/*
 * Runs two dialogs of a co-op result, one that lists the members' figures and one that offers to
 * follow them. Both take their data through Open, then clone one template row per entry in
 * Initialize. The detail rows are filled once, while the follow rows change later: a follow that
 * succeeds, or a condition reported by the player detail view, goes through ShowCondition, which
 * updates the stored profile and the row together. The candidates and rows vectors share one
 * index, and the callbacks carry it.
 */
#include "game/screens/coop/result/MultiResultDialogs.h"

#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/result/ResultMembers.h"
#include "game/screens/friends/FriendRequestController.h"
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"
#include "game/ui/InputLock.h"

namespace orvane {
namespace {

using CommonConstant::FOLLOW_STATUS;

const auto multiResultDetailDialogCheck =
    PartsCheck::Of<MultiResultDetailDialogController::RowParts>(Archives::multiTop, "ListItemOriginal");
const auto multiResultFollowApplyDialogCheck =
    PartsCheck::Of<MultiResultFollowApplyDialog::RowParts>(Archives::multiTop, "MultiFollowPlayer");

} // namespace

MultiResultDetailDialogController& MultiResultDetailDialogController::Open(Members members) {
    return OpenDialog<MultiResultDetailDialogController>("MultiResultDetailDialog", DialogSizeType::LARGE,
                                                         std::move(members));
}

void MultiResultDetailDialogController::Initialize() {
    SetText("マルチバトルリザルト詳細");
    for (const api::MultiResultMember& member : members) AddRow(member);
}

void MultiResultDetailDialogController::AddRow(const api::MultiResultMember& member) {
    const bool isOwn = IsThePlayer(member);
    // Only the player's own row is placed outside Content, so its position in the list does not
    // matter.
    Node& row = Instantiate("ListItemOriginal", *Part<Node>(Front(), isOwn ? "OwnInfoPosition" : "Content"));
    row.SetName(isOwn ? "OwnInfo" : fmt::format("member{}", member.user_id));

    const RowParts parts = BindParts<RowParts>(row);
    parts.ownBase.SetActive(isOwn);
    parts.othersBase.SetActive(!isOwn);
    ShowMemberIcon(*parts.icon, member);
    parts.level->SetText(std::to_string(member.level));
    parts.name->SetText(member.user_name);
    parts.rank->SetText(std::to_string(member.rank));
    parts.damage->SetText(std::to_string(member.total_damage));
    parts.contribution->SetText(std::to_string(member.capture_point));
    parts.detail.SetActive(!isOwn);
    SetButtonEvent(*parts.detail,
                   {this, [userId = member.user_id] { CommonPlayerDetailManager::ShowOther(userId, nullptr, 1); }});
}

MultiResultFollowApplyDialog& MultiResultFollowApplyDialog::Open(std::vector<Candidate> candidates) {
    return OpenDialog<MultiResultFollowApplyDialog>("MultiFollowApplyDialog", DialogSizeType::LARGE,
                                                    std::move(candidates));
}

void MultiResultFollowApplyDialog::Initialize() {
    SetText("フォローしますか？");
    SetAnswerButton(*Part<Button>(Front(), "OkButton"), DialogAnswer::Ok);
    const Part<Node> content(Front(), "Content");
    for (std::size_t index = 0; index < candidates.size(); ++index) {
        Node& row = Instantiate("MultiFollowPlayer", *content);
        row.SetName(fmt::format("MultiPlayer{}", candidates[index].member.user_id));
        // The row must be in rows before FillRow runs, which reads rows[index]. Pushing once per
        // candidate keeps both vectors in step.
        rows.push_back(BindParts<RowParts>(row));
        FillRow(index);
    }
}

void MultiResultFollowApplyDialog::FillRow(std::size_t index) {
    const auto& [member, profile] = candidates[index];
    const RowParts& row = rows[index];
    ShowMemberIcon(*row.icon, member);
    row.name->SetText(profile.user_name);
    row.level->SetText(std::to_string(member.level));
    row.rank->SetText(std::to_string(profile.rank));
    // Without a master record for the character or its leader skill, the template's own skill text
    // stays.
    if (const auto character = MasterContainer::GetCharacterMaster(profile.character_id))
        if (const auto skill = MasterContainer::GetLeaderSkillMaster(character->leader_skill_id))
            row.skill->SetText(skill->name);
    ShowCondition(index, profile.follow_condition);

    // The callbacks keep the index, not the row reference, because later push_back calls may move
    // the elements of rows.
    SetButtonEvent(*row.follow, {this, [this, index] { Start(Follow(index)); }});
    const CommonPlayerDetailManager::FinishFunction onClosed{
        this, [this, index](int condition, int) { ShowCondition(index, condition); }};
    SetButtonEvent(*row.detail, {this, [onClosed, userId = member.user_id] {
                                     CommonPlayerDetailManager::ShowOther(userId, onClosed);
                                 }});
}

// The condition is read as a set of bits. With FOLLOW alone the button gives way to the mark; with
// FOLLOWER alone the button stays and the follower sign shows as well. A value above MUTUALLY
// changes neither the row nor the stored profile.
void MultiResultFollowApplyDialog::ShowCondition(std::size_t index, int followCondition) {
    if (followCondition > FOLLOW_STATUS::MUTUALLY) return;
    candidates[index].profile.follow_condition = followCondition;
    const bool isFollowed = (followCondition & FOLLOW_STATUS::FOLLOW) != 0;
    rows[index].follow.SetActive(!isFollowed);
    rows[index].mark.SetActive(isFollowed);
    rows[index].follower.SetActive((followCondition & FOLLOW_STATUS::FOLLOWER) != 0);
}

Routine MultiResultFollowApplyDialog::Follow(std::size_t index) {
    const InputHold hold;
    // Adding the bit with OR keeps FOLLOWER, so someone who already follows the player still shows
    // as a follower afterwards. When FollowAdd yields false the row stays as it was.
    if (co_await FriendRequestController::FollowAdd(candidates[index].member.user_id))
        ShowCondition(index, candidates[index].profile.follow_condition | FOLLOW_STATUS::FOLLOW);
}

} // namespace orvane
