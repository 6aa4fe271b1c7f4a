/*
 * Shows the attack or the defence records as a list of rows and rebuilds it when the tab changes.
 * Both lists are handed over at construction, so a change of tab needs no new request. A press on
 * a row's button fires Opened with the record's id and its side, and what opens is left to the
 * listener.
 */
#include "game/screens/arena/history/PvpLogHistoryController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/arena/history/RecordWidgets.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyUnit.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"

namespace orvane {

namespace {

using CommonConstant::BATTLE_RESULT;
using CommonConstant::YELL_TYPE;

constexpr char historyRowTemplate[] = "PvpBattleResultElement";

struct PvpBattleResultElement {
    void Show(const api::PvpRecord& record) const {
        name->SetText(record.user_name);
        level->SetText(std::to_string(record.user_level));
        age->SetText(AppTime::GetBeforeTimeString(record.play_time));
        const bool isWin = record.battle_result == BATTLE_RESULT::WIN;
        // A result that is neither a win nor a loss leaves the outcome node as the template has
        // it.
        if (isWin || record.battle_result == BATTLE_RESULT::LOSE) ShowOutcome(*outcome, isWin);
        QuestMapPartyUnit::ShowCharacter(CommonIconFrameCharacter::Create(*icon), record.character_id,
                                         CommonIconFrameCharacter::Role::None);
        // The first yell of the list decides which mark is shown; an empty list counts as type 0.
        const int yell = record.yell_point_list.empty() ? 0 : record.yell_point_list.front().yell_type;
        nice.SetActive(yell == YELL_TYPE::NICE);
        strong.SetActive(yell == YELL_TYPE::STRONG);
    }

    Part<Text> name{"PlayerName"};
    Part<Text> level{"LevelText"};
    Part<Text> age{"Time"};
    Part<Node> outcome{"Outcome"};
    Part<Node> icon{"CharIconBase"};
    Part<Node> nice{"Yell_nice"};
    Part<Node> strong{"Yell_st"};
    Part<Button> open{"LogMapButton"};
};

const auto pvpLogHistoryCheck = PartsCheck::Of<PvpLogHistoryController::Parts>(Archives::pvpLogMap, "BattleHistory");
const auto pvpLogHistoryRowCheck = PartsCheck::Of<PvpBattleResultElement>(Archives::pvpLogMap, historyRowTemplate);

} // namespace

void PvpLogHistoryController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.tabs->Changed.Connect(this, [this](int tab) { MakeContent(tab == 0); });
    // Builds the attack list directly, so the first content does not depend on the tabs reporting
    // a change.
    MakeContent(true);
}

// Empties the list before refilling it, since rows of the other side would otherwise stay above
// the new ones.
void PvpLogHistoryController::MakeContent(bool isOffense) {
    const Records& records = isOffense ? offenseList : defenseList;
    parts.content->DestroyChildren();
    parts.content->SetPosition({});
    // Ends a scroll still under way, which could otherwise carry the new list away from its start.
    parts.list->StopMovement();
    parts.noneLog.SetActive(records.empty());
    for (const api::PvpRecord& record : records) {
        const auto row = BindParts<PvpBattleResultElement>(Instantiate(historyRowTemplate, *parts.content));
        row.Show(record);
        // The id and the side are captured by value, so the handler holds no reference to the
        // loop's record.
        row.open->Clicked.Connect(this, [this, id = record.pvp_record_id, isOffense] { Opened.Fire(id, isOffense); });
    }
}

} // namespace orvane
