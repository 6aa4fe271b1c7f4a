#pragma once

#include "game/battle/sound/BattleMusic.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

#include <memory>

namespace orvane {

class BattleContainer;
class BattleField;
class BattleHud;
class BattleSoundManager;
class CharacterData;
class InvincibleShow;
class PauseMenu;

// What the scenes of all battles have in common. It owns the rules and moves them on in each frame; the field, the HUD
// and the sound director follow the rules by themselves. A scene's states put these together in the order of the
// functions below. Its template has the part "Canvas".
class BattleSceneController : public SceneBaseController {
public:
    BattleSceneController();
    ~BattleSceneController() override;

    void StartSound(BattleMusic::Kind kind, bool isInvincible);
    // The background, the HUD, the effects, the opening and the banners.
    Task<> LoadStage();
    // Figures, icons and voices of the stage's party and of other players' `characters`; its enemies and guardians.
    Task<> LoadUnits(std::vector<Shared<CharacterData>> characters = {});
    // The field and the HUD, once the battle has its units.
    void BuildScreen();

    BattleContainer& Battle() const { return *battle; }
    BattleSoundManager& Sound() const { return *sound; }
    BattleField& Field() const { return *field; }
    BattleHud& Hud() const { return *hud; }
    PauseMenu& Menu() const { return *menu; }
    InvincibleShow& Invincibility() const { return *invincibility; }
    Node& Canvas() const;
    SceneProcState* GetCurrentState() { return StateMachine().CurrentState(); }

    // Where the scene leads when it ends.
    SceneFlow::Trigger next = SceneFlow::Trigger::QuestMap;

    void OnUpdate() override;

protected:
    // The first thing that `SceneStart` does.
    void SetBattle(std::unique_ptr<BattleContainer> value);

private:
    std::unique_ptr<BattleContainer> battle;
    LoadedAssets assets;
    Handle<BattleSoundManager> sound;
    Handle<BattleField> field;
    Handle<BattleHud> hud;
    Handle<PauseMenu> menu;
    Handle<InvincibleShow> invincibility;
};

} // namespace orvane
