/*
 * Pages through the user's parties and answers with a party number or `noParty`. Cards and page
 * count come from the same party list, so a page index and a party number convert into each other
 * through the model. Turning a page works out anew which buttons can be used and what the total
 * power would become.
 */
#include "game/screens/defence/dialogs/PvpMapMakeSortieDialog.h"

#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyContent.h"

namespace orvane {

using Model = PvpMapMakeShareData;

PvpMapMakeSortieDialog& PvpMapMakeSortieDialog::Create(int currentPartyNo) {
    return OpenDialog<PvpMapMakeSortieDialog>("PvpMapMakePartyDialog", DialogSizeType::LARGE, currentPartyNo);
}

void PvpMapMakeSortieDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText("パーティ選択");
    SetChoiceButton(*parts.remove, Model::noParty);
    SetButtonEvent(*parts.place, {this, [this] {
                                      // While the strip slides the page is not settled, so a tap
                                      // then is ignored instead of deciding for a neighbouring
                                      // party.
                                      if (parts.pager->IsSliding()) return;
                                      Decide(Model::GetPartyNoFromIndex(parts.pager->CurrentPage()));
                                  }});
    MakeCards();
    parts.pager->SetPages(static_cast<int>(Model::GetUserPartyList().size()),
                          Model::GetPartyIndexFromNo(currentPartyNo));
    parts.pager->Turned.Connect(this, [this](int page) { UpdateButtonAndTotalPower(page); });
    UpdateButtonAndTotalPower(parts.pager->CurrentPage());
}

void PvpMapMakeSortieDialog::MakeCards() {
    const api::PvpMap& map = Model::MapData();
    for (const api::SortieParty& party : Model::GetUserPartyList()) {
        Node& node = parts.card->Copy();
        node.SetActive(true);
        auto& card = node.Add<QuestMapPartyContent>();
        card.Initialize(party, map.character_list, map.guardian_list);
        card.SetPvpMapPartyStatus(map.stage_list);
    }
}

void PvpMapMakeSortieDialog::UpdateButtonAndTotalPower(int page) {
    const int partyNo = Model::GetPartyNoFromIndex(page);
    const bool isFree = partyNo > 0 && !QuestMapPartyContent::IsPvpMapSortieParty(partyNo, Model::MapData().stage_list);
    const bool isHere = partyNo > 0 && partyNo == currentPartyNo;
    parts.place->SetInteractable(isFree);
    parts.remove->SetInteractable(isHere);

    // With party 3 on this stage, the page of a free party 5 gives comes = 5 and goes = 3, a swap.
    // Party 3's own page gives no newcomer and goes = 3, a removal. A party held by another stage
    // gives `noParty` for both.
    const int comes = isFree ? partyNo : Model::noParty;
    const int goes = isFree || isHere ? currentPartyNo : Model::noParty;
    parts.before->SetText(std::to_string(Model::GetPvpMapTotalPower()));
    parts.after->SetText(std::to_string(Model::GetPvpMapTotalPower(comes, goes)));
}

} // namespace orvane
