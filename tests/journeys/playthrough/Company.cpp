/*
 * Leads a player from home through a co-op battle, an attack in the arena or the naming of a
 * defence map, and home again. Where dialogs may come in between, the waits press the buttons on
 * offer until the wanted scene is there. The battles play by themselves under WatchFight or a
 * watching QuestTrip, with a longer limit than other waits.
 */
#include "tests/journeys/playthrough/Company.h"

#include "engine/base/Clock.h"
#include "game/data/coop/MultiShareData.h"
#include "game/ui/layers/LayerController.h"
#include "tests/journeys/playthrough/Fighter.h"
#include "tests/journeys/playthrough/QuestTrip.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Arena.h"
#include "tests/support/Defence.h"
#include "tests/support/Lists.h"
#include "tests/support/Lobby.h"

namespace orvane::test {

namespace {

constexpr double longestFight = 1200; // Seconds.

bool PressAnyOf(std::initializer_list<std::string_view> buttons) {
    // Stops at the first button that is pressed, so the order of the names is their priority.
    return std::ranges::any_of(buttons, PressIfOffered);
}

// The arena first tells what has happened meanwhile.
void EnterTheArena() {
    GoTo("PvpScene", "PvPButton");
    RunUntil(
        {"the arena has told its news", [] { return !PressIfOffered("Front/OkButton") && IsOffered("GotoMatch"); }});
}

void AwaitWhilePressing(const Condition& end, std::initializer_list<std::string_view> buttons) {
    const auto press = [&] {
        // The end is tested before a press, so that nothing more is tapped once the wanted scene
        // is there.
        if (end) return true;
        if (Clock::FrameCount() % 8 == 0) PressAnyOf(buttons);
        return false;
    };
    RunUntil({end.description, press});
}

void ReadTheCoopResult() {
    AwaitWhilePressing(Scene("MultiTopScene"), {"Front/OkButton", "OkButton", "AllScreenButton"});
    ArriveAt("MultiTopScene");
}

} // namespace

std::string FightWithOthers(Journey& journey) {
    // Switched on for this trip only, and off again before going home, so that later steps of the
    // journey find the hall as it was without them.
    journey.Server().Hall().SetStandIns(true);
    GoTo("MultiTopScene", "MultiButton");
    if (Scene("MultiResultScene")) ReadTheCoopResult(); // Of a fight that ended while the client was gone.
    Recruit();
    RunUntil(Shown("PlayerInfoContent2/BaseNormal"), 120);
    // An error dialog may come in between, and swallow the tap.
    AwaitWhilePressing(Scene("MultiBattleScene"), {"OkButton", "StartReadyButton"});
    const auto fight = [] {
        // A dialog's button goes before the fight, because WatchFight is only asked when none was
        // pressed.
        if (Clock::FrameCount() % 4 == 0 && !PressAnyOf({"YesButton", "Front/OkButton"})) WatchFight();
        return bool(Scene("MultiResultScene"));
    };
    RunUntil({"the co-op battle is over", fight}, longestFight);
    const bool isWon = MultiShareData::Get().multiResult->result == CommonConstant::MULTI_BATTLE_RESULT::WIN;

    ReadTheCoopResult();
    journey.Server().Hall().SetStandIns(false);
    GoHome();
    return isWon ? "won in co-op" : "lost in co-op";
}

std::string AttackSomebodysMap() {
    EnterTheArena();
    OpenOpponents();
    Tap("Opponent0");
    Tap("BattleConfirmDialog/Yes");
    QuestTrip attack(QuestTrip::Style::Watching);
    // GoOn moves the attack along with each check, so it has to stand first; the result scene
    // counts only once there is nothing left to do.
    RunUntil({"the attack is over", [&] { return !attack.GoOn() && Scene("PvpResultScene"); }}, longestFight);
    HurryToResultsOk();
    // Read before the tap on OK, which leaves the result behind.
    const std::string points = TextOf("GetRankPointText");
    Tap("OkButtonBase");
    AwaitWhilePressing(Scene("PvpScene"), {"Yell1", "Front/OkButton"});
    ArriveAt("PvpScene");
    GoHome();
    return points + " points in the arena";
}

void BuildTheOwnMap() {
    EnterTheArena();
    Tap("GotoDefenseMap");
    ArriveAt("PvpMapEditScene");
    Tap("CustomButton");
    Tap("MapNameEditButton");
    Tap("NameInputField");
    Type("ハルカの砦");
    Tap("PvpMapMakeAnnounceNameDialog/YesButton");
    Tap("PvpMapMakeAnnounceDialog/YesButton");
    SaveDefenceMap();
    Tap("BackButton");
    ArriveAt("PvpScene");
    GoHome();
}

} // namespace orvane::test
