/*
 * Fills a party card and win or lose marks; the card looks its characters and guardians up in the
 * record held by PvpRecordMapShareData, which must be set beforehand.
 */
#include "game/screens/arena/history/RecordWidgets.h"

#include "game/media/assets/Archives.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"

namespace orvane {

static const auto recordWidgetsCheck =
    PartsCheck::Of<QuestMapPartyContent::Parts>(Archives::pvpLogMap, "PvpLogPartyCard");

void ShowRecordedParty(Node& card, const api::SortieParty& party) {
    const api::Map& map = PvpRecordMapShareData::GetPvpRecordMap().map;
    card.Add<QuestMapPartyContent>().Initialize(party, map.character_list, map.guardian_list);
}

void ShowOutcome(const Node& marks, std::optional<bool> isWin) {
    // An empty optional equals neither true nor false, so an unknown outcome hides both marks.
    Part<Node>(marks, "Win").SetActive(isWin == true);
    Part<Node>(marks, "Lose").SetActive(isWin == false);
}

} // namespace orvane
