/*
 * Drives the defence map editor by taps on named parts and labels, waiting after each step until
 * the editor is ready for the next. The player comes from a Start that opens the editor's scene
 * directly.
 */
#include "tests/support/Defence.h"

#include "game/server/CommonConstant.h"
#include "tests/support/MapPlay.h"

namespace orvane::test {

Start InDefenceEditor(std::function<void(sample::Player&, sample::Possessions)> prepare) {
    return {.scene = "PvpMapEditScene", .prepare = std::move(prepare)};
}

void FormDefenceParties(sample::Player& player, sample::Possessions owned) {
    // Puts the fourth character into party 2; `at` throws when the player has fewer.
    owned.FormParty(CommonConstant::PARTY_TYPE::PVP, 2, {player.characters.at(3).user_character_id});
}

void ZoomOnStage(int stageId) {
    RunUntil(PlayerMayAct());
    ReachAndTapStage(stageId);
    RunUntil(Shown("StageEditMenu"));
}

void LeaveEditorMode() {
    Tap("MapEditDescPanel/BackButton");
    RunUntil(PlayerMayAct());
}

void ReturnToEditorTop() {
    // Stops as soon as the top panel shows, and after three steps back at the latest.
    for (int depth = 0; depth < 3 && !Shown("TopPanel"); ++depth) LeaveEditorMode();
    RunUntil(Shown("TopPanel"));
}

void SaveDefenceMap() {
    Tap("SaveButton");
    TapLabel("はい");
    RunUntil(Gone("ChangeNotice"));
}

} // namespace orvane::test
