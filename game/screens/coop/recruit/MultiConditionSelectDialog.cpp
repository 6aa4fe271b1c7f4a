/*
 * Lets the player set three switches and answers with the resulting condition. The switches write
 * straight into the dialog's own copy of the condition, so Confirm finds it up to date. Whether
 * `room` is set decides the rest: without a room the answer is given at once, with one the change
 * is reported first.
 */
#include "game/screens/coop/recruit/MultiConditionSelectDialog.h"

#include "engine/ui/Text.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/RoomReport.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr char templateName[] = "MultiConditionSelectDialog";

struct ConditionParts {
    Part<Node> roomId{"RoomId"};
    Part<Text> roomIdText{"RoomIdText"};
    Part<Node> beforeBattle{"InMultiText"};
    Part<Node> inBattle{"InBattleText"};
    Part<Node> ranker{"Ranker"};
    Part<Button> ok{"OkButton"};
};
const auto multiConditionSelectDialogCheck = PartsCheck::Of<ConditionParts>(Archives::multiTop, templateName);

} // namespace

MultiConditionSelectDialog& MultiConditionSelectDialog::Create() {
    return OpenDialog<MultiConditionSelectDialog>(templateName, DialogSizeType::MEDIUM, RoomCondition(), std::nullopt);
}

MultiConditionSelectDialog& MultiConditionSelectDialog::Create(RoomCondition condition, OpenRoom room) {
    return OpenDialog<MultiConditionSelectDialog>(templateName, DialogSizeType::MEDIUM, condition, room);
}

void MultiConditionSelectDialog::Initialize() {
    const auto parts = BindParts<ConditionParts>(Front());
    SetText("マルチバトル条件選択");
    parts.roomId.SetActive(room.has_value());
    parts.inBattle.SetActive(room.has_value());
    parts.beforeBattle.SetActive(!room);
    if (room) parts.roomIdText->SetText(std::to_string(room->roomId));
    parts.ranker.SetActive(room.has_value());
    BindSwitch("Rank", condition.ranker);
    BindSwitch("IdSearch", condition.id);
    BindSwitch("MutualFollow", condition.follower);
    SetButtonEvent(*parts.ok, {this, [this] { Start(Confirm()); }});
}

// Each of the two buttons is the look of one state, and leads to the other.
void MultiConditionSelectDialog::BindSwitch(const std::string& name, bool& flag) {
    // "Rank", for instance, stands for the buttons "RankOn" and "RankOff".
    const Part<Button> on(Front(), name + "On"), off(Front(), name + "Off");
    // The two buttons are captured by value, as the locals are gone by the time of a press. The
    // flag is captured by reference and must therefore belong to the dialog, as the members of
    // `condition` do.
    const auto set = [on, off, &flag](bool value) {
        flag = value;
        on.SetActive(value);
        off.SetActive(!value);
    };
    SetButtonEvent(*on, {this, [set] { set(false); }});
    SetButtonEvent(*off, {this, [set] { set(true); }});
    set(flag);
}

Routine MultiConditionSelectDialog::Confirm() {
    const InputHold hold;
    // Without a room the first test fails and nothing is sent. If the report fails, the routine
    // ends before Decide: the dialog stays open, the input is released, and the player can press
    // OK again.
    if (room && !co_await ShowWaitingFor(ReportRoom(room->roomId, condition, room->memberCount))) co_return;
    Decide(condition);
}

} // namespace orvane
