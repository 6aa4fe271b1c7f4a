/*
 * Brings a journey into a battle and plays it by touch. PrepareBattle makes the requests that lead
 * up to a battle and leaves the answers in the shared map and party data, from which the scene is
 * opened. PlayOn makes one move at a time, and the waiting functions call it from within their
 * conditions, once for each check. The battle itself is reached through the scene's first child,
 * so it can be asked for its result just as long as that scene is there.
 */
#include "tests/support/Battles.h"

#include "game/battle/field/BattleField.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/scene/BattleSceneController.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/server/requests/BattleRequests.h"
#include "sample/server/Player.h"
#include "sample/server/maps/MapRun.h"
#include "tests/support/Call.h"
#include "tests/support/Road.h"

namespace orvane::test {

namespace {

using StageType = CommonConstant::STAGE_TYPE;

constexpr double longestBattle = 600; // Seconds.
// Taps that mean no unit and the flicks of the gear begin here.
constexpr Vec2 emptySky{0, 90};

// Null while the scene is empty or its first part is something else, which makes it the test for
// being in a battle at all.
Handle<BattleSceneController> FindBattleScene() {
    const Node& scene = World::Current().Scene();
    return scene.ChildCount() > 0 ? scene.ChildAt(0).Get<BattleSceneController>() : nullptr;
}

} // namespace

void PrepareBattle(Journey& journey, const QuestBattlePlan& plan) {
    const sample::Player player = journey.OnServer();
    // The quest must be among those open to the player: the result of the search is used as it is.
    const sample::OpenQuest& quest = *std::ranges::find(player.quests, plan.questId, &sample::OpenQuest::quest_id);
    const auto map = MakeShared<api::Map>(Call(api::MapStartRequest{{.user_quest_id = quest.user_quest_id}}).map);
    MapShareData::SetMapData(map);

    // Moves the first party to the first stage of that type. The map has to have one.
    const auto moveTo = [&](StageType type) {
        const int stageId = std::ranges::find(map->stage_list, type, &api::Stage::stage_type)->stage_id;
        return Call(api::BattleStartRequest{{.stage_id = stageId, .party_no = 1}});
    };
    // The move to the start comes first, as its answer holds the parties that go into the battle.
    MapPartyData::SetPartyList(moveTo(StageType::START).map_move_result.sortie_party_list);
    // Marks the normal stages as cleared, or takes the mark from all stages. The boss is entered
    // without the fights before it, so the way is open just for that one move.
    const auto openTheWay = [&](bool isOpen) {
        journey.ChangeOnServer([&](sample::Player& own, auto) {
            for (api::Stage& stage : own.Area<sample::MapRun>().openMap->map.stage_list)
                stage.clear_flag = isOpen && stage.stage_type == StageType::NORMAL;
        });
    };
    if (plan.isBoss) openTheWay(true);
    api::BattleStage stage = moveTo(plan.isBoss ? StageType::BOSS : StageType::NORMAL).battle_stage;
    if (plan.isBoss) openTheWay(false);
    // The stage is changed here once, and the result is copied to the server's open battle and to
    // the enemies on its map, so that both sides reckon with the same numbers.
    if (plan.amend) {
        plan.amend(stage);
        journey.ChangeOnServer([&](sample::Player& own, auto) {
            sample::MapRun& run = own.Area<sample::MapRun>();
            run.openBattle->stage = stage;
            sample::StageOf(run.openMap->map, stage.stage_id).enemy_party = stage.enemy_party;
        });
    }
    // Comes after the amendment, so the client stores the changed stage.
    MapShareData::SetSelectMap(stage.stage_id, 1);
    MapShareData::SetBattleStage(MakeShared<api::BattleStage>(stage));
}

void EnterBattle(Journey& journey, const QuestBattlePlan& plan) {
    PrepareBattle(journey, plan);
    JumpTo("QuestBattleScene");
}

void MakePartyFrail(api::BattleStage& stage) {
    stage.player_party.hp_total = 1;
    // Else the first hit could fall into the time in which the party takes no harm.
    stage.invincible_time = 0;
}

void MakeEnemiesFrail(api::BattleStage& stage) {
    for (api::BattleEnemy& enemy : stage.enemy_party.enemy_list) enemy.hp = 1;
}

StepHook KeepEnemiesStanding() {
    return StepHook([](double) {
        // Fills up the health in each step, so damage within a step still shows but does not add
        // up.
        for (EnemyUnit* enemy : PresentBattle().units.GetEnemyUnit()) enemy->status.nowHp = enemy->status.characterHp;
    });
}

BattleSceneController& BattleScene() {
    return *FindBattleScene();
}

BattleContainer& PresentBattle() {
    return BattleScene().Battle();
}

Condition BattleIsRunning() {
    // The order matters: the battle may be asked for only once its scene is known to be there.
    return {"the battle runs", [] { return FindBattleScene() && Shown("BattleUI") && PresentBattle().run.IsRun(); }};
}

Condition MusicIs(std::string cue) {
    return {"the music is " + cue + " alone", [cue] {
                const SoundManager::Phrases music = CueSoundDriver::Get().Manager().PhrasesOfChannel("bgm");
                // While one piece fades into another there are two phrases, and the condition does
                // not hold yet.
                return music.size() == 1 && music.front()->GetOrder().key == SoundManager::LibraryKey(cue, cue);
            }};
}

void BeginBattle() {
    // The condition acts as well as looks: it taps while the prompt is on the screen, then checks
    // anew whether the battle runs.
    RunUntil({"the battle runs", [] {
                  if (!BattleIsRunning() && FindBattleScene() && Reads("タップしてバトル")) Tap(emptySky);
                  return bool(BattleIsRunning());
              }});
}

void TapUnit(int memberId) {
    Tap(BattleScene().Field().SlotOf(*PresentBattle().units.GetUnit(memberId)));
}

void FlickGear(Vec2 direction) {
    // A direction of length 1 gives a drag of 120 units: {-1, 0} goes from (0, 90) to (-120, 90).
    Drag(emptySky, emptySky + direction * 120, 3);
}

// Makes one move at most. An open choice in a clock break goes first, then the guardian, then
// bullet time, and last the change to Accel. In auto mode a running battle is left to itself.
bool PlayOn() {
    if (!FindBattleScene()) return false;
    if (!BattleIsRunning()) {
        if (!Reads("タップしてバトル")) return false;
        Tap(emptySky);
        return true;
    }

    const BattleContainer& battle = PresentBattle();
    if (battle.clockBreak.Status() == ClockBreakStatus::Input) {
        if (battle.run.IsAuto()) return false;
        // The number of members chosen so far is the id of the next: with none chosen it taps 0,
        // after two it taps 2.
        TapUnit(static_cast<int>(battle.clockBreak.SelectedMembers().size()));
    } else if (!battle.run.IsInput() || battle.run.IsAuto() || battle.clockBreak.IsClockBreak()) {
        return false;
    } else if (battle.guardianGauge.IsReadyClockBreak() && Shown("GuardianIcon")) {
        Tap("GuardianIcon");
    } else if (battle.gear.IsBulletTimeReady()) {
        Tap("LimitTime");
    } else if (battle.gear.GetMode() != GearMode::Accel && !battle.gear.GetBulletTime()) {
        FlickGear({-1, 0});
    } else {
        return false;
    }
    return true;
}

void FightToTheEnd() {
    BeginBattle();
    // PlayOn comes first in the condition, so the result is looked at in a frame that had no move
    // left.
    RunUntil({"the battle has a result", [] { return !PlayOn() && PresentBattle().run.Result(); }}, longestBattle);
}

void WinBattle() {
    FightToTheEnd();
    // Has to be read before the scene is left, since the battle goes with it.
    if (PresentBattle().run.Result()->endState != BattleResult::EndState::Win)
        throw std::runtime_error("The battle was not won.\n" + DescribeScreen());
    RunUntil({"the battle's scene is left", [] { return !FindBattleScene(); }});
}

} // namespace orvane::test
