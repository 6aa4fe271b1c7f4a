#pragma once

#include "engine/scene/Component.h"

namespace orvane {

namespace api {
struct UserCharacter;
}

class CommonMapStage;
class Skeleton;
class Template;
struct SkeletonEvent;

// A figure on a stage map: the leader of one of the player's parties, or of the enemies on a stage. It is hidden while
// it stands on none. The map makes it: `CommonMapController::MakeUnit`.
class CommonMapUnit : public Component {
public:
    // The values are the signs of the figure's x scale; at a positive one it looks left.
    enum class UnitType { Enemy = 1, Player = -1 };
    enum class DirectionType { Left = -1, Right = 1 }; // Where the boss lies, seen from the start.
    // What it was built from. An opponent's defender is an enemy with a player's model.
    enum class ModelType { Enemy = -1, Player = 1 };

    // `archive` is the path of the model's archive, which tells its type and scale. It waits under `parent`, as it
    // does whenever it is taken off its stage.
    static CommonMapUnit& Create(Node& parent, const Template& model, std::string_view archive, UnitType type,
                                 DirectionType direction);
    void Initialize(UnitType type, ModelType model, DirectionType direction, float scale);
    void SetUnitScale();

    // A player's figure pushes another one off that stage, and steps aside for an enemy. Without a stage it leaves
    // the map.
    void MoveTo(Handle<CommonMapStage> stage);
    Handle<CommonMapStage> Stage() const { return parentStage; }

    bool IsPlayer() const { return unitType == UnitType::Player; }
    ModelType Model() const { return modelType; }
    int PartyNo() const { return partyNo; }
    void SetPartyNo(int value) { partyNo = value; }

    Handle<Skeleton> GetSkeleton() const { return skeleton; }
    void SetSkin(int weaponSkinNo);
    // A weapon shows only in the hands of the character that it was made for.
    void ShowWeaponOf(const api::UserCharacter& character);
    void SetSelectMotion(bool isSelected);
    // Both only for a player's figure that stands on a stage.
    void ShowSelectMark();
    void ShowBuffItemEffect(const Template& effect);

private:
    friend CommonMapStage;

    void LeaveStage();
    void FitOnStage(Node& model);
    void OnAnimationEvent(const SkeletonEvent& event);

    UnitType unitType = UnitType::Enemy;
    ModelType modelType = ModelType::Enemy;
    DirectionType directionType = DirectionType::Right;
    int partyNo = 0;
    float unitScale = 1;
    float loopHeadTime = 0;
    Handle<Skeleton> skeleton;
    Handle<CommonMapStage> parentStage;
    Handle<Node> waitingPlace;
};

} // namespace orvane
