/*
 * Builds the dialog that compares the members of a finished co-op battle. Open passes the member
 * list into the dialog, and Initialize walks that list once, letting AddRow clone, bind and fill a
 * row for each entry. IsThePlayer decides where a row goes and which of its parts show.
 */
#include "game/screens/coop/result/MultiResultDetailDialogController.h"

#include "engine/scene/Template.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/result/MultiBattleResultController.h"
#include "game/screens/coop/result/ResultMembers.h"
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"

namespace orvane {

static const auto multiResultDetailDialogCheck =
    PartsCheck::Of<MultiResultDetailDialogController::RowParts>(Archives::multiTop, "ListItemOriginal");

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
    // The parent is picked before the row exists: the player's row goes under OwnInfoPosition
    // wherever it stands in the list, and the rest are added under Content in list order.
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
    // The callback copies the id, so a later tap does not depend on the member reference.
    SetButtonEvent(*parts.detail,
                   {this, [userId = member.user_id] { CommonPlayerDetailManager::ShowOther(userId, nullptr, 1); }});
}

} // namespace orvane
