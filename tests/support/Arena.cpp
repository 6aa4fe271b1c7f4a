/*
 * Gives a player a standing in the arena and then walks its screens by touch. Each step ends where
 * the next can begin: the opponents' list, a challenge that leads to the map, and there either a
 * retreat or a win on each stage up to the boss. Waiting for the named scene or part keeps touches
 * from coming too early.
 */
#include "tests/support/Arena.h"

#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "game/data/quest/MapShareData.h"
#include "sample/server/arena/ChallengePoints.h"
#include "sample/server/arena/Standing.h"
#include "sample/server/maps/MapLayout.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"
#include "tests/support/TestDate.h"

namespace orvane::test {

void Contender::operator()(sample::Player& player, sample::Possessions) const {
    sample::Standing& standing =
        player.Area<sample::Standing>() = {.grade = grade, .points = points, .bestGrade = grade};
    // Asks the grade that was just stored. A legend's points belong to a period, so they go into
    // the scores and the plain points get a fixed number.
    if (standing.IsLegend()) {
        standing.points = 9100;
        standing.scores = {{sample::Period::At(testDate).number, points}};
    }
    // The log keeps what was spent, not what is left: to have 2 points, a contender has spent the
    // maximum less 2.
    player.Area<sample::ChallengeLog>() = {CommonConstant::PVP_POINT_MAX - challengePoints, testDate};
    player.freeQuartz = quartz;
    for (api::UserCharacter& character : player.characters) character.level = level;
}

Start InArena(const Contender& contender) {
    return {.scene = "PvpScene", .prepare = contender};
}

void OpenOpponents() {
    Tap("GotoMatch");
    RunUntil(Shown("Opponent0"));
    StepSeconds(0.4);
}

void Challenge(std::string_view words) {
    for (const Handle<Node>& row : OfferedButtons()) {
        const Handle<Text> name = row->Find<Text>("MapName");
        // Buttons without a map's name are not opponents. The first row that contains the words is
        // taken.
        if (!name || !name->GetText().contains(words)) continue;
        Tap(*row);
        Tap("BattleConfirmDialog/Yes");
        return RunUntil(Scene("QuestMapScene"));
    }
    throw std::runtime_error("No such opponent is within reach.\n" + DescribeScreen());
}

void RetireAtOnce() {
    SendOutParty();
    Tap("MenuBtn");
    Tap("RetireButton");
    TapLabel("リタイアする");
    RunUntil(Scene("PvpResultScene"));
}

std::vector<int> WayToTheBoss() {
    return sample::WayToTheBoss(*MapShareData::MapData());
}

void SettleTheWayToTheBoss() {
    // The list is made once before the first attack, so wins on the way do not change it.
    for (const int stageId : WayToTheBoss()) {
        Attack(stageId);
        SettleBattle(Outcome::Win);
    }
}

void HurryToResultsOk() {
    ArriveAt("PvpResultScene");
    // Gives up tapping after 30 rounds, which are 9 seconds; the wait below then decides.
    for (int taps = 0; taps < 30 && !Shown("OkButtonBase"); ++taps) {
        Tap(Vec2{0, 0});
        StepSeconds(0.3);
    }
    RunUntil(Shown("OkButtonBase"), 1);
}

} // namespace orvane::test
