/*
 * Sets up one quest or PvP battle and wires the states that play it. SceneStart makes the battle
 * from the stage in MapShareData before it registers the states, which work on that battle. The
 * states then follow each other by the names of their results, with a loop from the result through
 * a continue back to the fight. The way out to another scene is kept in `next`, which CallOff sets
 * when the battle cannot be fought or judged.
 */
#include "game/screens/quest/battle/QuestBattleSceneController.h"

#include "engine/scene/ElementType.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/quest/battle/QuestBattleResultState.h"
#include "game/screens/quest/battle/QuestBattleStates.h"
#include "game/server/records/BattleRecords.h"
#include "game/shell/flow/CommonSceneStates.h"

namespace orvane {

namespace {

const auto questBattleSceneElement = ElementType::Behaviour<QuestBattleSceneController>("QuestBattleSceneController");

} // namespace

void QuestBattleSceneController::SceneStart() {
    const Shared<api::BattleStage> stage = MapShareData::GetBattleStage();
    // All four conditions are needed: an opponent's map whose enemy party is missing or has no
    // main characters runs as a Quest battle. Without a stage this is false, and CreateBattleStage
    // supplies one.
    const bool isPvP = stage && !MapShareData::IsQuestMap() && stage->pvp_enemy_party &&
                       !stage->pvp_enemy_party->main_character_list.empty();
    SetBattle(std::make_unique<BattleContainer>(stage ? stage : BattleSetup::CreateBattleStage(),
                                                isPvP ? BattleKind::PvP : BattleKind::Quest));
    Battle().playerUserId = GlobalMemoryData::Player().userId;
    RegisterStates();
}

void QuestBattleSceneController::RegisterStates() {
    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    auto& soundLoad = machine.Add<QuestBattleSoundLoadState>();
    auto& backgroundLoad = machine.Add<QuestBattleBackgroundLoadState>();
    auto& characterLoad = machine.Add<QuestBattleCharacterLoadState>();
    auto& initialize = machine.Add<QuestBattleInitializeState>();
    auto& fadeIn = machine.Add<QuestBattleFadeInState>();
    auto& run = machine.Add<QuestBattleRunState>();
    auto& result = machine.Add<QuestBattleResultState>();
    auto& continued = machine.Add<BattleContinueState>();
    auto& retire = machine.Add<QuestBattleRetireState>();
    auto& fadeOut = machine.Add<BattleFadeOutState>();
    auto& finish = machine.Add<BattleFinishState>();

    machine.Chain({&start, &soundLoad, &backgroundLoad, &characterLoad, &initialize});
    // This state is the end of the chain above because it has two exits; "Back" skips the fight
    // and goes straight to the fade-out.
    machine.Register(initialize, {{"Next", fadeIn}, {"Back", fadeOut}});
    machine.Register(run, {{"Next", result}, {"Retire", retire}});
    // "Continue" returns to the fight without passing the loading states, so the same battle and
    // screen go on being used.
    machine.Register(result, {{"Next", fadeOut}, {"Continue", continued}, {"Retire", retire}});
    machine.Chain({&fadeIn, &run});
    machine.Chain({&continued, &run});
    machine.Chain({&retire, &fadeOut, &finish});
    machine.SetDefaultState(start);
}

// A map that went on moving by itself would begin the same battle again and again.
void QuestBattleSceneController::CallOff() {
    MapShareData::SetQuestMapAutoMode(MapAutoType::Manual);
    MapShareData::SetTargetStageId(0);
    // Without map data there is no map to go back to.
    next = MapShareData::MapData() ? SceneFlow::Trigger::QuestMap : SceneFlow::Trigger::MyPage;
}

} // namespace orvane
