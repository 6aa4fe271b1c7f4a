/*
 * Assembles the scene of a battle and drives its rules. SetBattle has to come first, as the other
 * steps read the battle; StartSound precedes LoadUnits, which hands the voices to the sound
 * manager; BuildScreen comes last and creates the field, the HUD and the menu. From then on each
 * frame moves the rules forward. The loaded archives are collected in one member, which keeps them
 * with the scene.
 */
#include "game/battle/scene/BattleSceneController.h"

#include "engine/base/Clock.h"
#include "engine/data/TextAsset.h"
#include "engine/scene/Template.h"
#include "game/battle/field/BattleField.h"
#include "game/battle/hud/BattleHud.h"
#include "game/battle/hud/PauseMenu.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/show/InvincibleShow.h"
#include "game/battle/sound/BattleSoundManager.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/server/records/BattleRecords.h"

namespace orvane {
namespace {

std::vector<std::string> ArchivesOfEnemiesAndGuardians(const api::BattleStage& stage) {
    // Enemies and guardians without master data are left out, so the list may be shorter than the
    // party.
    std::vector<std::string> archives;
    for (const api::BattleEnemy& enemy : stage.enemy_party.enemy_list)
        if (const auto master = MasterContainer::GetEnemyMaster(enemy.enemy_id))
            archives.push_back(master->resource_path);
    for (const api::PartyGuardian& guardian : stage.player_party.guardian_list)
        if (const auto master = MasterContainer::GetGuardianMaster(guardian.guardian_id))
            archives.push_back(master->resource_path);
    return archives;
}

} // namespace

// Defined here, not in the header, because the unique_ptr needs the complete BattleContainer to
// destroy it, and the header only declares that class.
BattleSceneController::BattleSceneController() = default;
BattleSceneController::~BattleSceneController() = default;

void BattleSceneController::SetBattle(std::unique_ptr<BattleContainer> value) {
    battle = std::move(value);
}

void BattleSceneController::StartSound(BattleMusic::Kind kind, bool isInvincible) {
    sound = GetNode().Add<BattleSoundManager>(*battle, kind);
    sound->Music().FirstPlayBgm(isInvincible);
}

Task<> BattleSceneController::LoadStage() {
    std::vector<std::string> archives = BattleField::Archives(battle->stage->stage_bg_id);
    // Only the opening that fits the stage is loaded. BattleFadeInState makes the same choice with
    // the same test, so the two must agree.
    archives.insert(archives.end(), {battle->IsBossStage() ? Archives::bossBattleStart : Archives::battleStart,
                                     Archives::battleResult, Archives::volumeDialog});
    assets.Add(co_await AppAssetManager::Load(std::move(archives)));
}

// Takes the characters by value, so the coroutine owns the list while it is suspended. The stage's
// own party is appended to it.
Task<> BattleSceneController::LoadUnits(std::vector<Shared<CharacterData>> characters) {
    const api::BattleStage& stage = *battle->stage;
    for (const auto* members : {&stage.player_party.main_character_list, &stage.player_party.support_character_list})
        for (const api::PartyCharacter& member : *members)
            characters.push_back(UserContainer::GetCharacter(member.user_character_id));
    // Must come before the loop below, which dereferences each entry.
    std::erase(characters, nullptr);

    std::vector<std::string> archives = ArchivesOfEnemiesAndGuardians(stage);
    std::vector<std::string> voices;
    for (const Shared<CharacterData>& character : characters) {
        voices.push_back(UserContainer::GetCharacterKeyVoice(character->CharacterId()));
        // The cue sheet's name is derived from the voice path here and again after loading. Both
        // must use the same function, or the character would ask for a sheet under another name.
        character->SetCueSheetName(UserContainer::GetCharacterVoiceCueSheetName(voices.back()));
        archives.push_back(character->ResourcePath());
        archives.push_back(UserContainer::GetCharacterKeyIcon(character->CharacterId()));
        archives.push_back(voices.back());
    }
    assets.Add(co_await AppAssetManager::Load(std::move(archives)));

    for (const std::string& path : voices) {
        // Possible only after the load above. A voice whose archive or "main" text is missing is
        // passed over, and the battle goes on without its sheet.
        const auto archive = assets.Archive(path);
        if (const auto sheet = archive ? archive->Get<TextAsset>("main") : nullptr)
            sound->AddCueSheet(UserContainer::GetCharacterVoiceCueSheetName(path), sheet->text);
    }
}

void BattleSceneController::BuildScreen() {
    const auto followSettings = [this] {
        battle->run.SetAutoSetting(AppLocalSettings::GetGameOption().battleAutoSetting);
    };
    OptionSetting::Saved().Connect(this, followSettings);
    // The signal reports later saves only, so the present setting is applied once by hand.
    followSettings();
    hud = Canvas().Add<BattleHud>(*battle);
    menu = Canvas().Add<PauseMenu>(*battle);
    field = Instantiate("BattleField", GetNode()).Get<BattleField>();
    // The field goes behind its siblings, the Canvas among them, so that it does not cover the
    // HUD.
    field->GetNode().MoveToBack();
    field->Show(*battle, Canvas(), battle->stage->stage_bg_id);
    // Made last, because it takes references to both the field and the HUD.
    invincibility = Canvas().Add<InvincibleShow>(*battle, *field, *hud);
}

Node& BattleSceneController::Canvas() const {
    return *GetNode().Child("Canvas");
}

void BattleSceneController::OnUpdate() {
    // The field doubles as the sign that BuildScreen has run. Until then the rules stand still,
    // even while the scene is already loading.
    if (field) battle->Update(Clock::DeltaTime());
    SceneBaseController::OnUpdate();
}

} // namespace orvane
