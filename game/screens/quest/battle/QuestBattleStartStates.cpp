/*
 * Takes a quest battle from its music to the moment it may start. The steps share Battle().stage:
 * sound, background and characters come first, then the sides and the screen are built, and the
 * fade-in decides whether to wait for the player. Characters are loaded before the build, which
 * looks them up through the same MapPartyData.
 */
#include "game/screens/quest/battle/QuestBattleStartStates.h"

#include "engine/base/Log.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/screens/quest/battle/QuestBattleSceneController.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {

namespace {

// Helpers come first, then the enemy's main and support characters. Each member adds one entry,
// and the lookup's result is not checked: 1 helper, 3 main and 2 support characters give 6
// entries.
std::vector<Shared<CharacterData>> OthersOf(const api::BattleStage& stage) {
    std::vector<Shared<CharacterData>> characters;
    const auto addOthers = [&](const auto& members) {
        for (const auto& member : members)
            characters.push_back(MapPartyData::GetCharacterData(member.user_id, member.user_character_id));
    };
    addOthers(stage.helper_list);
    if (stage.pvp_enemy_party) {
        addOthers(stage.pvp_enemy_party->main_character_list);
        addOthers(stage.pvp_enemy_party->support_character_list);
    }
    return characters;
}

} // namespace

void QuestBattleSoundLoadState::OnStart() {
    using enum BattleMusic::Kind;
    BattleMusic::Kind kind = Battle().IsBossStage() ? Boss : Normal;
    // An opponent's map overrides the choice above, so a boss stage there still gets PvP music.
    if (!MapShareData::IsQuestMap()) {
        Log::Debug("PvPバトル - 階級 : {}", static_cast<int>(MapShareData::GetGradePvp()));
        kind = MapShareData::GetGradePvp() == CommonConstant::GRADE_PVP::LEGEND ? PvpLegend : Pvp;
    }
    Scene().StartSound(kind, Battle().stage->invincible_time > 0);
    SetResult("Next");
}

Task<> QuestBattleBackgroundLoadState::Load() {
    co_await Scene().LoadStage();
    if (Battle().IsBossStage()) ReportToInitialTutorial(Tutorial::Step::QuestBattleBossStageStart);
}

void QuestBattleCharacterLoadState::OnStart() {
    NextAfter(Scene().LoadUnits(OthersOf(*Battle().stage)));
}

void QuestBattleInitializeState::OnStart() {
    const BattleSetup::Sources sources{
        .otherCharacter = MapPartyData::GetCharacterData,
        .defenderGuardian = MapPartyData::GetPvPGuardianData,
        .motions = BattleField::MotionsOf,
    };
    // The exit scene is set before "Back" is reported, and the screen is not built for a battle
    // without two sides.
    if (!BattleSetup::Build(Battle(), sources)) {
        SceneController<QuestBattleSceneController>().CallOff();
        return SetResult("Back");
    }
    Scene().BuildScreen();
    if (IsInitialTutorialRunning()) { // Its script frees them one by one.
        Hud().DoActionButtonEnableState(false);
        Hud().Support().SetInteractable(false);
    }
    SetResult("Next");
}

bool QuestBattleFadeInState::StartsUnasked() {
    if (MapShareData::QuestMapAutoMode() == MapAutoType::Manual) return false;
    // The rules and the button are set separately, and both are needed for the switch to show what
    // the battle does.
    Battle().run.SetAuto(true);
    Hud().AutoChange().SetButton(true);
    return true;
}

} // namespace orvane
