#pragma once

#include "engine/scene/Part.h"

namespace orvane {

class BattleContainer;
class Camera;
class CharacterData;
class EffectManager;
class FieldUnits;
class UnitBase;
struct MotionSet;

// All that is seen on a battlefield, on the template "BattleField": the background, the figures, their effects, numbers
// and sounds, and the player's touches on them. It listens to a battle's rules and follows them by itself, also through
// pauses. When the enemies have fallen it shows the drop, and then ends the battle as won.
//
//     assets = co_await AppAssetManager::Load(BattleField::Archives(stage->stage_bg_id));     // and the units' own
//     BattleSetup::Build(battle, {.motions = BattleField::MotionsOf});
//     field->Show(battle, canvas, stage->stage_bg_id);
class BattleField : public Component {
public:
    static std::vector<std::string> Archives(int stageBgId);
    // From the character's own archive, which must be loaded.
    static MotionSet MotionsOf(const CharacterData& character);

    // Once, when the battle is set up and the HUD is built. `canvas` comes after the field, at the depth `UI`. Of the
    // HUD below it, the field drives "ChronoGear", "Guardian" and "Treasure", and sends sparks to "LimitTime".
    void Show(BattleContainer& battle, Node& canvas, int stageBgId);

    // For the opening, which moves the enemies' slots and then lets bars and element signs appear.
    Node& SlotOf(const UnitBase& unit) const;
    void ShowEnemyMarks();
    void ShowPartyMarks();

    // For the endings. A fallen party comes back by itself when the battle is continued.
    void ShowPartyFall();
    void ShowPartyEscape();

    EffectManager& Effects() const;
    Camera& GetCamera() const;

    void OnCreate() override;

    struct Parts {
        Part<Camera> camera{"Camera"};
        Part<Node> background{"Background"};
        Part<Node> back{"Effect/Back"};
        Part<Node> front{"Effect/Front"};
    };

private:
    void ShowBackground(int stageBgId);
    void PrepareEffects(const BattleContainer& battle);
    Routine FollowEachFrame();

    Parts parts;
    Handle<EffectManager> effects;
    Handle<FieldUnits> units;
};

} // namespace orvane
