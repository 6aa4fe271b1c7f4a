#pragma once

#include "engine/scene/Part.h"
#include "game/shell/menu/CommonMenuBase.h"
#include "game/ui/Button.h"

namespace orvane {

// The dial whose buttons lead to the game's main scenes. It belongs to the command menu.
class SceneMenu : public CommonMenuBase {
public:
    // Empty, and logged, when its template is not loaded.
    static Handle<SceneMenu> Create(Node& parent);

    bool Open() override;
    // Whether it comes in with the tween "BeginMyPage" from now on, instead of "Begin".
    void SetStartMyPageTypeAnimation(bool value) { isStartMyPageTypeAnimation = value; }

    void SetPvpBadgeText(std::string_view text);
    // The empty text hides the balloon. With `present` it offers the yells' treasure instead of asking for yells.
    void SetMultiBalloon(std::string_view badgeText, bool present);
    void SetViewLotteryNewText(bool shown);
    void SetLockButtonMultiAndPvp(bool locked);

    void OnCreate() override;

    struct Parts {
        Part<Node> base{"Base"};
        Part<Node> typeFull{"FooterBaseImage/TypeFull"};
        Part<Node> typeStart{"FooterBaseImage/TypeStart"};
        Part<Button> quest{"QuestButton"};
        Part<Button> party{"PartyButton"};
        Part<Button> characterStrength{"CharacterStrengthButton"};
        Part<Button> lottery{"LotteryButton"};
        Part<Node> lotteryNew{"LotteryButton/NewIcon"};
        Part<Button> shop{"ShopButton"};
        Part<Button> pvp{"PvPButton"};
        Part<Button> multi{"MultiButton"};
        Part<Node> balloon{"MultiButton/BalloonObj"};
        Part<Button> sendYell{"BalloonObj/SendYell"};
        Part<Button> presentYell{"BalloonObj/PresentYell"};
    };

private:
    Parts parts;
    bool isStartMyPageTypeAnimation = false;
};

} // namespace orvane
