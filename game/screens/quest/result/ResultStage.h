#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "game/screens/quest/result/TinyPopupController.h"
#include "game/server/records/CommonRecords.h"
#include "game/ui/Button.h"

namespace orvane {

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
