#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Animator.h"
#include "game/shell/menu/CommonMenuBase.h"
#include "game/ui/Button.h"

namespace orvane {

class SceneMenu;
class SubMenu;

// What the header's menu button opens: a mask over the scene, the sub menu, the scene menu, and a left column with the
// notices, the missions and the present box. On the home screen the last two are there all the time. The mask's tweens
// decide when the whole counts as open or closed, and hold the input until then.
class CommandMenu : public CommonMenuBase {
public:
    // The one that exists, or a new one on the menu layer. Empty, and logged, when its templates are not loaded.
    static Handle<CommandMenu> Create(Handle<SceneBaseController> scene = nullptr);
    static Handle<CommandMenu> Instance();

    // It also opens from `Run`, where the home screen's entry leaves it.
    bool Open() override;
    bool Close() override;
    void SetSceneController(Handle<SceneBaseController> scene) override;
    // Hides all of it at once.
    void Reset();
    // The home screen's entry of the left column and the scene menu.
    void VisibleLeftMenuAndSceneMenuStart();

    // A count below 1 hides its badge, and one above 99 reads "99+".
    void SetPresentBoxBadgeText(int count);
    void SetChallengeBadgeText(int count);
    void SetNoticeBadgeText(int count);
    void SetPvpBadgeText(int count);
    // The balloon over the co-op button shows while there are yells; with `present` it tells of their treasure.
    void SetMultiBalloon(int yellCount, bool present);
    void SetViewLotteryNewText(bool shown);
    void SetLockButtonMultiAndPvp(bool locked);

    // No caller yet.
    void SetFriendBadgeText(int count);
    // For a menu that has to ask the server first: it does not open between these two, and opens at the second.
    void HttpCommandMenuInfoRequest();
    void HttpCommandMenuInfoResponse();

    void OnCreate() override;

    struct Parts {
        Part<Node> mask{"MainMenuArea/BgImage"};
        Part<Animator> circle{"MainMenuArea/Bg"};
        Part<Node> subMenu{"MainMenuArea/SubMenuPosition/SubMenu"};
        Part<Node> sceneMenuPosition{"OtherMenuArea/SceneMenuPosition"};
        Part<Node> leftMenu{"OtherMenuArea/LeftMenu"};
        Part<Button> presentBox{"LeftMenu/PresentBoxPosition/PresentButton"};
        Part<Button> challenge{"LeftMenu/ChallengePosition/ChallengeButton"};
        Part<Button> notice{"LeftMenu/NoticePosition/NoticeButton"};
    };

private:
    bool HoldsInput() const override { return true; }
    void OnFadeOutFinish() override;
    void OpenLeftAndSceneMenu();
    void HideBackdrop();
    Routine OpenNews();

    Parts parts;
    Handle<SceneMenu> sceneMenu;
    Handle<SubMenu> subMenu;
    bool alreadyVisibleLeftAndSceneMenu = false; // The home screen keeps them, whether this menu is open or not.
};

} // namespace orvane
