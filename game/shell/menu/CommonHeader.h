#pragma once

#include "engine/scene/Part.h"
#include "game/shell/menu/CommonMenuBase.h"
#include "game/shell/menu/HeaderUiData.h"
#include "game/ui/Caption.h"

namespace orvane {

class CommandMenu;
class HeaderBalloon;

// The bar at the top of every menu scene: the scene's title or the player's rank, the stamina, the money, and the
// buttons for back, home and the menu. There is one for the whole run, and each scene's start sets it up anew. Its
// record is the player's own, `GlobalMemoryData::Player().header`: the setters write there and show the new value.
class CommonHeader : public CommonMenuBase {
public:
    enum class EnumHeaderType { TYPE_MYPAGE, TYPE_QUEST_RESULT, TYPE_MULTI_BATTLE_RESULT, TYPE_OTHER };

    // Loads the look of the header and its menus for the rest of the run.
    static Task<> LoadResource();
    static bool IsLoadHeaderResource();
    // Makes the header and its menus, hidden, on the menu layer. False when they exist or their look is not loaded.
    static bool Create();
    // Empty until the first scene with a header.
    static Handle<CommonHeader> Instance();
    // For an answer that carries the whole record: it becomes the player's, and a header that exists is refreshed.
    // Assigned past the header, its stamina would count as that of an earlier moment, and read too high.
    static void StoreHeaderUi(const api::HeaderUi& record);
    // The same for an answer that brings no more than the new balance.
    static void StoreCoin(int coin);
    static void StoreQuartz(int free, int charge);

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

    // The full refresh, with the badges of the menus. The record's stamina counts as that of this moment.
    void SetHeaderUi(const api::HeaderUi& record);
    HeaderUiData& HeaderInfo() { return headerInfo; }

    // Both also schedule the notice that the stamina is full again. The first is a full refresh.
    void SetStamina(const api::Stamina& stamina);
    void SetStamina(int current, int maximum, std::int64_t baseTime, std::int64_t tick);
    // After the stamina has been filled: no notice is due any more.
    void FullRecoveryStamina();
    // The same, when an item or a new rank has filled it and no answer has told the new value.
    void FillStamina();

    void SetCoin(int coin);
    void SetQuartz(int free, int charge);
    void SetUserName(std::string name);
    void SetRank(int rank);
    void AddRank();
    void SetExp(int exp, int nextRankExp);
    // For a count-up to values that the player has already: these leave the player's record alone.
    void ShowCoin(int coin);
    void ShowRank(int rank);
    void ShowExp(int exp, int nextRankExp);
    // Each count on its own button, and their sum on the home button.
    void SetHomeBadgeText(int presentCount, int challengeCount);
    // The marks of the arena and the gacha in the scene menu. The screens that show what is new take them away.
    void SetDefenseRecordCount(int count);
    void SetGachaNewFlag(int flag);

    // Objects of a screen that are drawn over the bar. Removing destroys. False, and logged, for one that is already
    // there, or not there.
    bool AddObjectOnHeader(Node& object);
    bool RemoveObjectOnHeader(Node& object);
    void RemoveObjectAllOnHeader();

    // Closes the balloons of the rank and the quartz at once.
    void HideRankAndJewelInfo();

    // What the menu and close buttons do. The input lock is held until the menu has moved.
    void OnClickButtonCommandMenu(bool open);
    // For the home screen: the left column and the scene menu come in, and stay until the scene ends.
    void VisibleLeftMenuAndSceneMenuStart();

    // Two ways to the player's profile, which no button takes at present.
    void OnClickUserInfoArea();
    void OnClickDegreeButton();

    void OnCreate() override;
    void OnUpdate() override;

    struct Parts;

private:
    void SetLabels();
    void BindButtons();
    void ShowAreas(bool menuIsOpen);
    bool HasMenu() const;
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
