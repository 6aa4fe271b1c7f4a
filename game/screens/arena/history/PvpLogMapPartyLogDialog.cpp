/*
 * Shows one player of the opened record at a time, with name, map power, outcome and a card for
 * each party. Tab 0 is the viewer and another tab the opponent. Changing tabs discards the area's
 * content and builds it anew from the shared record, so nothing of a side is kept between visits.
 */
#include "game/screens/arena/history/PvpLogMapPartyLogDialog.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

namespace {

using Record = PvpRecordMapShareData;

constexpr char sideTemplate[] = "PvpLogMapPartyArea";

struct RecordedSideParts {
    Part<Text> name{"PlayerNameText"};
    Part<Text> mapPower{"MapPowerText"};
    Part<Node> outcome{"Outcome"};
    Part<Node> parties{"Content"};
};

const auto pvpLogMapPartyLogDialogCheck = PartsCheck::Of<RecordedSideParts>(Archives::pvpLogMap, sideTemplate);

} // namespace

PvpLogMapPartyLogDialog& PvpLogMapPartyLogDialog::Create() {
    return OpenDialog<PvpLogMapPartyLogDialog>("PvpLogMapPartyLogDialog", DialogSizeType::LARGE);
}

void PvpLogMapPartyLogDialog::Initialize() {
    SetText("攻防結果詳細");
    // Has to be set before ShowSide, which empties and fills this node.
    area = Part<Node>(Front(), "PartyArea");
    Part<CommonTabGroupController>(Front(), "TabArea")->Changed.Connect(this, [this](int tab) { ShowSide(tab == 0); });
    // Fills the viewer's side at once, without waiting for a tab to change.
    ShowSide(true);
}

void PvpLogMapPartyLogDialog::ShowSide(bool isSelf) {
    const api::PvpRecordMap& record = Record::GetPvpRecordMap();
    // The old side must go first, or both players' panels would share the area.
    area->DestroyChildren();
    const auto parts = BindParts<RecordedSideParts>(Instantiate(sideTemplate, *area));
    parts.name->SetText(isSelf ? GlobalMemoryData::Player().Name() : record.opponent_user.user_name);
    parts.mapPower->SetText(std::to_string(record.map_total_power));
    // Equality turns the viewer's result into that of the side shown: after a loss, false == false
    // marks the opponent as the winner.
    ShowOutcome(*parts.outcome, Record::GetBattleResultWin() == isSelf);

    if (const api::MapPlayer* player = isSelf ? Record::GetSelfPlayer() : Record::GetOtherPlayer())
        for (const api::SortieParty& party : player->party_list)
            ShowRecordedParty(Instantiate("PvpLogPartyCard", *parts.parties), party);
}

} // namespace orvane
