/*
 * Turns the choice of side and category into one ranked list on the MVP screen. OnCreate binds the
 * parts, adds a list component to each of the two list nodes and listens to both tab groups. Each
 * change then runs DisplayData, which filters and ranks a copy of the stored record's entries and
 * fills one of the lists, or shows a message if nothing is left.
 */
#include "game/screens/arena/history/PvpMvpUIController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/history/CharacterRankingScreenController.h"
#include "game/screens/arena/history/MvpRanks.h"
#include "game/screens/arena/history/PartyRankingScreenController.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"

namespace orvane {

namespace {

using enum PvpMvpDisplayType;

// By `PvpMvpDisplayType`.
constexpr const char* titles[] = {"Party", "Attacker", "Supporter", "Healer"};

const auto pvpMvpUICheck = PartsCheck::Of<PvpMvpUIController::Parts>(Archives::pvpLogMvp, "PvpLogRanking");

// The parameter is a copy, so erasing from it leaves the shared record complete for the other
// side.
template <class Entry> std::vector<Entry> OfSide(std::vector<Entry> entries, bool isOwn) {
    std::erase_if(entries,
                  [&](const Entry& entry) { return (entry.user_id == GlobalMemoryData::Player().userId) != isOwn; });
    return entries;
}

// Returns a reference into the record; the copy is made only when OfSide takes it. `party` would
// fall through to the healers' list, so the caller has to deal with that type first.
const std::vector<api::MvpCharacter>& CharactersOf(const api::PvpRecordMap& record, PvpMvpDisplayType type) {
    if (type == attacker) return record.mvp_attack_character_list;
    return type == support ? record.mvp_buff_character_list : record.mvp_heal_character_list;
}

} // namespace

void PvpMvpUIController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    partyList = parts.parties->Add<PartyRankingScreenController>();
    characterList = parts.characters->Add<CharacterRankingScreenController>();
    for (const auto& tabs : {parts.sides, parts.categories})
        tabs->Changed.Connect(this, [this](int) { DisplayData(); });
    DisplayData();
}

void PvpMvpUIController::DisplayData() {
    const api::PvpRecordMap& record = PvpRecordMapShareData::GetPvpRecordMap();
    const bool isOwn = parts.sides->SelectedIndex() == 0;
    // The tab's index becomes the enum value unchecked, so the tabs, the enum and `titles` must
    // keep one order: index 1 is `attacker`, titled "Attacker".
    const auto type = static_cast<PvpMvpDisplayType>(parts.categories->SelectedIndex());
    // At most one of these gets entries, and their emptiness alone steers the visibility of the
    // lists and the message below.
    std::vector<api::MvpParty> parties;
    std::vector<api::MvpCharacter> characters;
    if (type == party)
        parties = RankParties(OfSide(record.mvp_party_list, isOwn));
    else
        characters = RankCharacters(OfSide(CharactersOf(record, type), isOwn));

    parts.title->SetText(titles[std::to_underlying(type)]);
    parts.parties.SetActive(!parties.empty());
    parts.characters.SetActive(!characters.empty());
    parts.message.SetActive(parties.empty() && characters.empty());
    parts.message->SetText(Localization::GetText(type == party ? Labels::KEY_PVP_085 : Labels::KEY_PVP_070));
    // Only a list with entries is refilled; the other is hidden and keeps its former rows until
    // its next turn.
    if (!parties.empty()) partyList->SetDisplayData(parties);
    if (!characters.empty()) characterList->SetDisplayData(type, characters);
}

} // namespace orvane
