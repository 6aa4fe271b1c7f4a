#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/Button.h"

#include <cstdint>
#include <deque>
#include <vector>

namespace orvane {

// What lies over a result and announces a new rank, and then one upgraded support action a tap. Its owner passes the
// taps on; the one after the last notice closes it.
class TinyPopupController : public Component {
public:
    struct ActionIDs {
        std::int64_t userCharacterID = 0;
        int newID = 0;
        int oldID = 0;
    };

    // `onClosed` runs when it has shrunk away. For upgrades, the icon frames' archive must be loaded.
    void Initialize(Callback<> onClosed, const std::vector<ActionIDs>& upgrades = {});

    // Either opens it.
    void StartUserRankUp(int rank);
    void StartSupportActionInfo() { OnTapArea(); }

    void OnTapArea();
    void SetActiveIcon(bool active) { parts.icon.SetActive(active); }

    struct Parts {
        Part<Text> rankText{"RankText"};
        Part<Text> supportText{"SupText"};
        Part<Node> icon{"CharaIcon"};
        Part<Text> rankNumber{"RankNumber", Presence::Optional};
        Part<Image> portrait{"Portrait", Presence::Optional};
    };

private:
    void Pop(bool showsRank);
    void ShowUpgrade(const ActionIDs& upgrade);

    Parts parts;
    std::deque<ActionIDs> waiting;
    Callback<> endPlayPopup;
    bool isClosing = false;
};

// The steps that the results of quests and of the arena have in common. They play below the part "AllScreenButton",
// which takes every tap until the OK button is awaited.
class ResultStage : public Component {
public:
    void OnCreate() override;

protected:
    enum class Skippable { No, Yes };

    static void ShowHeader(bool isShown);

    // Each ends at once when there is nothing to show: no character or guardian, the rarity 0, the rank 0.
    Task<> ShowNewUnit(std::vector<api::RewardArray> rewards);
    Task<> OpenChest(int rarity, Skippable skippable);
    Task<> ShowNotices(int newRank, std::vector<TinyPopupController::ActionIDs> upgrades = {});
    Task<> AwaitOk(Handle<Button> ok);

    Node& Place(std::string_view templateName);
    // What a tap on the screen does from now on.
    void OnTap(std::function<void()> action);

private:
    Part<Button> allScreenButton;
};

} // namespace orvane
