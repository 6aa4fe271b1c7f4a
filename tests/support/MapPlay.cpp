/*
 * Begins a quest's map and plays it by touches, with battles settled by a report instead of a
 * fight. OnMap opens the quest on the server and fetches the run into MapShareData before the
 * scene starts. From there SendOutParty, Attack and SettleBattle follow in that order. The
 * battle's stage is read from MapShareData and its result written back there, where SettleBattle
 * looks to choose the next scene.
 */
#include "tests/support/MapPlay.h"

#include "engine/draw/Camera.h"
#include "game/data/quest/MapShareData.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/map/CommonMapController.h"
#include "game/screens/quest/map/QuestMapSceneController.h"
#include "game/server/Send.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/QuestRequests.h"
#include "sample/server/Rows.h"

namespace orvane::test {

namespace {

// Runs a coroutine to its end from ordinary code: the routine is started among the overlays, and
// RunUntil steps the world until it has stopped. The local handle outlives the wait, so the lambda
// may refer to it.
void Await(std::string description, Task<> task) {
    const RunningRoutine routine = World::Current().Overlays().Start(std::move(task));
    RunUntil({std::move(description), [&] { return !routine.IsRunning(); }});
}

// The start request needs ids from two earlier answers: the map and the user's quest from the
// quest list, and the helper from the helper list. The quest must therefore be among the main
// quests, and at least one helper must be on offer, or at(0) throws.
Task<> BeginQuest(int questId, std::function<void(api::Map&)> amend) {
    const auto quests = co_await Send(api::QuestGetRequest{{CommonConstant::QUEST_CATEGORY::MAIN}});
    const auto helpers = co_await Send(api::QuestHelperGetRequest{});
    const api::UserQuest& quest = sample::RequireRow(quests->user_quest, &api::UserQuest::quest_id, questId);
    const std::int64_t helperId = helpers->helper_user_character.at(0).helper_character_id;
    const auto run = co_await Send(api::MapStartRequest{
        {.map_id = quest.map_id, .helper_character_id = helperId, .user_quest_id = quest.user_quest_id}});
    // Must come before the next line, which copies the map; a later change to `run` would not
    // reach the shared data.
    if (amend) amend(run->map);
    MapShareData::SetMapData(MakeShared<api::Map>(run->map));
}

// Makes up plausible figures for the outcome. With 1000 HP in the party, a win or an escape leaves
// 900 and a defeat 0. Of the invincible time 9000 is used up, but never more than there was: 60000
// leaves 51000, and 5000 leaves 0.
Task<> ReportEnd(Outcome outcome) {
    const api::BattleStage stage = *MapShareData::GetBattleStage();
    api::BattleEndRequest request{
        {.stage_id = stage.stage_id,
         .party_no = stage.player_party.party_no,
         .invincible_time = outcome == Outcome::Defeat ? 0 : std::max(stage.invincible_time - 9000, 0),
         .remnant_hp = outcome == Outcome::Defeat ? 0 : stage.player_party.hp_total * 9 / 10,
         .remnant_gear_gauge = stage.gear_gauge.max / 2}};
    // Only a win brings the enemies to 0; after a defeat or an escape an enemy with 500 HP is
    // reported with 250.
    for (const api::BattleEnemy& enemy : stage.enemy_party.enemy_list)
        request.param.enemy_list.push_back({enemy.slot_no, outcome == Outcome::Win ? 0 : enemy.hp / 2});
    // Against another player's party the list is replaced by a single entry in slot 0, which
    // stands for the HP of the whole party.
    if (stage.pvp_enemy_party)
        request.param.enemy_list = {{0, outcome == Outcome::Win ? 0 : stage.pvp_enemy_party->hp_total / 2}};
    const auto answer = co_await Send(request);
    MapShareData::SetBattleResult(*answer->battle_result);
    // Set even when the answer holds none, so that the result of an earlier battle does not decide
    // the scene after this one.
    MapShareData::SetPvPResult(answer->pvp_result);
    if (answer->change_result) MapShareData::SetCoin(answer->change_result->change_coin);
}

} // namespace

Start OnMap(int questId, std::function<void(sample::Player&, sample::Possessions)> prepare,
            std::function<void(api::Map&)> amend) {
    const auto reachQuest = [questId, prepare](sample::Player& player, sample::Possessions owned) {
        // Each round clears all the quests that are open and then opens those that have become
        // due, until the wanted one appears. The loop ends before that one is marked, so it stays
        // as it was opened. The limit of 20 rounds keeps an id that never opens from looping for
        // ever.
        for (int round = 0; round < 20 && !sample::FindRow(player.quests, &sample::OpenQuest::quest_id, questId);
             ++round) {
            for (sample::OpenQuest& quest : player.quests) quest.clear_flag = 1;
            owned.OpenDueQuests();
        }
        // Runs last, so the caller finds the quest open and has the final word on the player.
        if (prepare) prepare(player, owned);
    };
    const auto begin = [questId, amend] { Await("the quest has begun", BeginQuest(questId, amend)); };
    return {.scene = "QuestMapScene", .prepare = reachQuest, .handOver = begin, .waitsForPlayer = false};
}

void FormTwoParties(sample::Player& player, sample::Possessions owned) {
    // Uses at(), so a player with fewer than four characters makes this throw.
    const auto id = [&](int index) { return player.characters.at(index).user_character_id; };
    owned.FormParty(CommonConstant::PARTY_TYPE::QUEST, 3, {id(2), id(3)});
}

QuestMapSceneController& MapScene() {
    return *World::Current().Scene().GetBelow<QuestMapSceneController>();
}

CommonMapController& StageMap() {
    return *World::Current().Scene().GetBelow<CommonMapController>();
}

Condition MapIsAtRest() {
    return {"the map is at rest", [] { return Scene("QuestMapScene") && MapScene().IsRun() && PlayerMayAct(); }};
}

int StageOfParty(int partyNo) {
    for (const Handle<CommonMapStage>& stage : StageMap().Stages())
        if (stage->GetPlayer() && stage->GetPlayer()->PartyNo() == partyNo) return stage->Id();
    return 0;
}

void SendOutParty(int page) {
    RunUntil(Shown("QuestMapSortieDialog"));
    // Page 0 is the one that the dialog opens with, so no turn is made for it. The pause lets one
    // page settle before the next tap.
    for (int turn = 0; turn < page; ++turn) {
        Tap("NextPage");
        StepSeconds(0.4);
    }
    TapLabel("出撃する");
    RunUntil(MapIsAtRest());
}

void ReachAndTapStage(int stageId) {
    const Node& stage = StageMap().GetStage(stageId)->GetNode();
    // Within 420 by 180 of the middle a stage is tapped where it is. One at (500, -100) is too far
    // out: the drag goes from the middle to (-500, 100), which moves the map by as much and brings
    // the stage towards the middle.
    if (const Vec2 place = LocalToCanvas(stage); std::abs(place.x) > 420 || std::abs(place.y) > 180) {
        Press(Vec2{});
        MoveTo(-place);
        Step(2); // At rest, so that nothing glides on.
        Release();
    }
    // Asked anew, because the drag has changed the stage's place on the canvas.
    Tap(LocalToCanvas(stage));
}

void TapStage(int stageId) {
    RunUntil(MapIsAtRest());
    ReachAndTapStage(stageId);
}

void Attack(int stageId) {
    TapStage(stageId);
    Tap("BattleStartConfirm/YesButton");
    RunUntil(Scene("QuestBattleScene"));
}

void SettleBattle(Outcome outcome) {
    RunUntil(Scene("QuestBattleScene"));
    // Takes away the whole battle scene, so that no fight goes on during the wait and reports an
    // end of its own.
    World::Current().Scene().DestroyChildren();
    StepSeconds(10); // Nobody would believe in a quicker win.
    Await("the battle is reported", ReportEnd(outcome));
    // Chosen only after the report has finished, since that is what sets the PvP result.
    const std::string next = MapShareData::GetPvPResult() ? "PvpResultScene" : "QuestMapScene";
    SceneSwitcher::ChangeScene(next);
    RunUntil(Scene(next));
}

} // namespace orvane::test
