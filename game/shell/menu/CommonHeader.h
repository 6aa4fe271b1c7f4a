#pragma once

#include "game/shell/menu/CommonMenuBase.h"
#include "game/shell/menu/HeaderUiData.h"
#include "game/ui/Caption.h"

namespace orvane {

class CommandMenu;
class HeaderBalloon;
enum class PlayerValue;

// The bar at the top of every menu scene: the scene's title or the player's rank, the stamina, the money, and the
// buttons for back, home and the menu. There is one for the whole run, and each scene's start sets it up anew. It
// listens to `GlobalMemoryData::Player()` and shows what is stored there.
class CommonHeader : public CommonMenuBase {
public:
    using EnumHeaderType = SceneFlow::EnumHeaderType;

    // From now on each scene that starts gets the header of its kind, once the look is loaded.
    static void FollowScenes();

    // Loads the look of the header and its menus for the rest of the run.
    static Task<> LoadResource();
    static bool IsLoadHeaderResource();
    // Makes the header and its menus, hidden, on the menu layer. False when they exist or their look is not loaded.
    static bool Create();
    // Empty until the first scene with a header.
    static Handle<CommonHeader> Instance();

    CommonHeader();
    ~CommonHeader() override;

    // For the start of a scene.
    void Initialize(EnumHeaderType type, const Caption& sceneName);
    void ChangeHeaderType(EnumHeaderType type);
    void SetSceneController(Handle<SceneBaseController> scene) override;
    // Hides the header and its menus, and destroys what screens have placed on it.
    void Reset();

    void SetSceneName(const Caption& name);
    Markup GetSceneName() const;

    HeaderUiData& HeaderInfo() { return headerInfo; }
    // After the stamina has been filled: no notice is due any more.
    void FullRecoveryStamina();

    // For a count-up to values that the player has already: these only show, until the record's value changes.
    void SetCoin(int coin);
    void SetRank(int rank);
    void SetExp(int exp, int nextRankExp);

    // Objects of a screen that are drawn over the bar. Removing destroys. False, and logged, for one that is already
    // there, or not there.
    bool AddObjectOnHeader(Node& object);
    void RemoveObjectAllOnHeader();

    // Closes the balloons of the rank and the quartz at once.
    void HideRankAndJewelInfo();

    // What the menu and close buttons do.
    void OnClickButtonCommandMenu(bool open);
    // For the home screen: the left column and the scene menu come in, and stay until the scene ends.
    void VisibleLeftMenuAndSceneMenuStart();

    // No caller yet.
    void AddRank();
    bool RemoveObjectOnHeader(Node& object);
    // Two ways to the player's profile, for buttons.
    void OnClickUserInfoArea();
    void OnClickDegreeButton();

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts;

private:
    static void SetUpFor(SceneBaseController& scene);
    void SetLabels();
    void BindButtons();
    void ShowAreas(bool menuIsOpen);
    bool HasMenu() const;
    void Show(PlayerValue changed);
    void SetQuartz(int free, int charge);
    void SetUserName(const std::string& name);
    void ShowBadges();
    void SetHomeBadgeText(int presentCount, int challengeCount);
    void RestartStaminaClock();
    void ShowStamina();

    std::unique_ptr<Parts> parts;
    HeaderUiData headerInfo;
    EnumHeaderType headerType = EnumHeaderType::TYPE_OTHER;
    Handle<CommandMenu> commandMenu;
    Handle<HeaderBalloon> rankBalloon;
    Handle<HeaderBalloon> quartzBalloon;
};

} // namespace orvane
