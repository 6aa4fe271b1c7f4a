/*
 * Implements two dialogs on the opened record, whose data they read from the shared record class.
 * The battle log pages through the fights on one stage, making pages on demand and updating the
 * count and outcome once a page is turned. The party log rebuilds a single area for the player
 * whose tab is chosen. Both translate results stored from one side into the view of the player
 * looking at them.
 */
#include "game/screens/arena/history/PvpLogMapDialogs.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"
#include "game/server/CommonConstant.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {
namespace {

using Record = PvpRecordMapShareData;

constexpr char battleLogTemplate[] = "PvpLogMapBattleLogDialog";

const auto pvpLogMapBattleLogDialogCheck =
    PartsCheck::Of<PvpLogMapBattleLogDialog::Parts>(Archives::pvpLogMap, battleLogTemplate);

constexpr char sideTemplate[] = "PvpLogMapPartyArea";

struct RecordedSideParts {
    Part<Text> name{"PlayerNameText"};
    Part<Text> mapPower{"MapPowerText"};
    Part<Node> outcome{"Outcome"};
    Part<Node> parties{"Content"};
};

const auto pvpLogMapPartyLogDialogCheck = PartsCheck::Of<RecordedSideParts>(Archives::pvpLogMap, sideTemplate);

} // namespace

// The dialog's constructor takes the log by value, so the dialog keeps its own copy and the
// caller's may go.
PvpLogMapBattleLogDialog& PvpLogMapBattleLogDialog::Create(const api::PvpRecordStage& log) {
    return OpenDialog<PvpLogMapBattleLogDialog>(battleLogTemplate, DialogSizeType::LARGE, log);
}

// A log without any battle has one page, on which the attackers' slots are empty.
void PvpLogMapBattleLogDialog::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText("ステージ攻略詳細");
    // The page count is held to the battles really listed and to at least 1: a count of 3 with 2
    // listed gives 2 pages, and a count of 0 gives 1.
    parts.pager->SetPages(std::max(std::min(log.battle_count, static_cast<int>(log.pvp_record_battle_list.size())), 1));
    // A page is made while the turn begins, so it exists when it comes into view; the heading
    // follows when the turn is done. The first page is not turned to, hence the two direct calls
    // below.
    parts.pager->Turning.Connect(this, [this](int page, int) { MakePage(page); });
    parts.pager->Turned.Connect(this, [this](int page) { ShowResultOf(page); });
    MakePage(0);
    ShowResultOf(0);
}

// Pages are reached in their order.
void PvpLogMapBattleLogDialog::MakePage(int index) {
    // The number of children tells which pages exist, so page 2 is made when there are two
    // children. Skipping a page would put a later battle in its slot.
    if (index < parts.pages->ChildCount()) return;
    const Node& page = Instantiate("PvpLogMapBattlePage", *parts.pages);
    // The viewer's party goes into the SelfParty slot whichever side it fought on, so the slots
    // swap when the viewer defended.
    const Part<Node> attackers(page, Record::IsOffense() ? "SelfParty" : "OtherParty");
    const Part<Node> defenders(page, Record::IsOffense() ? "OtherParty" : "SelfParty");
    ShowRecordedParty(*attackers, Record::GetOffenseParty(index, log));
    // A defence can consist of monsters, which have their own display; a recorded player party is
    // looked up when there are none.
    if (const std::optional<api::EnemyParty> monsters = Record::GetDefenseEnemy(index, log))
        defenders->Add<QuestMapPartyContent>().Initialize(*monsters);
    else
        ShowRecordedParty(*defenders, Record::GetDefenseParty(index, log));
}

void PvpLogMapBattleLogDialog::ShowResultOf(int index) {
    parts.count->SetText(fmt::format("{}戦目 / 全{}戦", index + 1, parts.pager->PageCount()));
    std::optional<bool> hasViewerWon;
    // The stored result is the attacker's. If it is a win and the viewer defended, true == false
    // gives false: the viewer lost. Without a battle the value stays empty, and the negation for
    // the other side keeps it empty.
    if (const api::PvpRecordBattle* battle = Record::GetBattle(index, log))
        hasViewerWon = (battle->battle_result == CommonConstant::BATTLE_RESULT::WIN) == Record::IsOffense();
    ShowOutcome(*parts.selfTitle, hasViewerWon);
    ShowOutcome(*parts.otherTitle, hasViewerWon.transform(std::logical_not()));
}

PvpLogMapPartyLogDialog& PvpLogMapPartyLogDialog::Create() {
    return OpenDialog<PvpLogMapPartyLogDialog>("PvpLogMapPartyLogDialog", DialogSizeType::LARGE);
}

void PvpLogMapPartyLogDialog::Initialize() {
    SetText("攻防結果詳細");
    area = Part<Node>(Front(), "PartyArea");
    Part<CommonTabGroupController>(Front(), "TabArea")->Changed.Connect(this, [this](int tab) { ShowSide(tab == 0); });
    ShowSide(true);
}

void PvpLogMapPartyLogDialog::ShowSide(bool isSelf) {
    const api::PvpRecordMap& record = Record::GetPvpRecordMap();
    area->DestroyChildren();
    const auto parts = BindParts<RecordedSideParts>(Instantiate(sideTemplate, *area));
    parts.name->SetText(isSelf ? GlobalMemoryData::Player().Name() : record.opponent_user.user_name);
    parts.mapPower->SetText(std::to_string(record.map_total_power));
    // The result is the viewer's, so a win gives true on the viewer's tab and false on the
    // opponent's, and a loss the reverse.
    ShowOutcome(*parts.outcome, Record::GetBattleResultWin() == isSelf);

    // Without data for the player, the name and outcome still show and the list of parties stays
    // empty.
    if (const api::MapPlayer* player = isSelf ? Record::GetSelfPlayer() : Record::GetOtherPlayer())
        for (const api::SortieParty& party : player->party_list) {
            Node& card = Instantiate("PvpLogPartyCard", *parts.parties);
            Part<Text>(card, "Param/AttackLabel")->SetText("総攻撃力 :");
            Part<Text>(card, "Param/HpLabel")->SetText("H P      :");
            ShowRecordedParty(card, party);
        }
}

} // namespace orvane
