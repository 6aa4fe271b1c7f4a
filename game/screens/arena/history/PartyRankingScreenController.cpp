/*
 * Builds a row for each of the first five parties, with its members, medal and totals, and lets
 * two buttons fold the totals in and out. The open state lives in the controller and not in the
 * row, because rows are destroyed and rebuilt with each new list.
 */
#include "game/screens/arena/history/PartyRankingScreenController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/screens/arena/Grades.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

constexpr char rankingRowTemplate[] = "PvpLogContent";

// Pairs a text node with the field it shows, so a further total needs just a pair here and a node
// of that name under the details.
constexpr std::pair<const char*, int api::MvpParty::*> totals[] = {
    {"GiveDamageNumText", &api::MvpParty::damage},        {"TakeDamageNumText", &api::MvpParty::receive_damage},
    {"HealVolumeNumText", &api::MvpParty::heal},          {"BuffCountNumText", &api::MvpParty::buff_count},
    {"DebuffCountNumText", &api::MvpParty::debuff_count}, {"ActionCountNumText", &api::MvpParty::action_count}};

struct PartyRow {
    void Unfold(bool isOpen) const {
        details.SetActive(isOpen);
        close.SetActive(isOpen);
        open.SetActive(!isOpen);
    }

    Part<Node> card{"PartyArea"};
    Part<Node> medal{"Medal"};
    Part<Node> details{"DetailInfoArea"};
    Part<Button> open{"DetailButtonOpen"};
    Part<Button> close{"DetailButtonClose"};
};

} // namespace

void PartyRankingScreenController::SetDisplayData(const std::vector<api::MvpParty>& entries) {
    const Part<Node> content(GetNode(), "Content");
    content->DestroyChildren();
    // Undoes the scrolling of the previous list, so the new one starts at its top.
    content->SetPosition({});
    // The flags go by place and not by party: if the second row was open, the second row of the
    // next list opens too.
    for (std::size_t index = 0; index < std::min(entries.size(), isRowOpen.size()); ++index)
        FillRow(Instantiate(rankingRowTemplate, *content), entries[index], isRowOpen[index]);
}

void PartyRankingScreenController::FillRow(Node& row, const api::MvpParty& entry, bool& isOpen) {
    const auto parts = BindParts<PartyRow>(row);
    ShowRecordedParty(*parts.card, PvpRecordMapShareData::GetSortieParty(entry.user_id, entry.party_no));
    ShowMedal(*parts.medal, entry.rank);
    for (const auto& [name, total] : totals) Part<Text>(*parts.details, name)->SetText(WithSeparators(entry.*total));

    parts.Unfold(isOpen);
    // One of the two buttons is visible at a time, so both can flip the same flag. The handler
    // copies the parts but refers to the controller's flag, which has to outlive the row.
    for (const Part<Button>& button : {parts.open, parts.close})
        button->Clicked.Connect(this, [parts, &isOpen] { parts.Unfold(isOpen = !isOpen); });
}

} // namespace orvane
