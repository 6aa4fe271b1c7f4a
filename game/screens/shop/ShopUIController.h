#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/Button.h"

namespace orvane {

class SceneBaseController;
struct Refusal;

// The shop's five offers. Room for weapons and the arena's challenge points are bought on the spot; the server alone
// decides whether the player can afford them.
class ShopUIController : public Component {
public:
    static ShopUIController& Create(Node& parent, SceneBaseController& scene);

    explicit ShopUIController(Handle<SceneBaseController> scene) : scene(std::move(scene)) {}

    void ShowNavigator(SpritePtr picture);
    void StartTweenIn();

    void OnCreate() override;

    struct Parts {
        Part<Image> navigator{"Character"};
        Part<Node> saleMark{"IconSale"};
        Part<Button> quartz{"BtnQuartz"};
        Part<Button> weaponRoom{"BtnWeaponExpand"};
        Part<Button> novel{"BtnNovel"};
        Part<Button> challengePoints{"BtnPvP"};
        Part<Button> lottery{"BtnLottery"};
    };

private:
    Routine ExpandWeaponStorage();
    Routine OfferChallengePoints();
    Task<> BuyChallengePoints();
    Task<> Explain(Refusal refusal);

    Handle<SceneBaseController> scene;
    Parts parts;
};

} // namespace orvane
