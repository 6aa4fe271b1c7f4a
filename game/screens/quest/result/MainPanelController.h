#pragma once

#include "engine/base/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/quest/result/ResultStage.h"
#include "game/server/records/ResultRecords.h"

namespace orvane {

class CharacterListController;
class GetValueWindowController;
class TreasureListBoxController;

// Plays a quest's result, step by step: a new character or guardian, a rare chest, the board with its count-ups, a new
// rank and upgraded support actions, the Quartz won, and the offer to follow the helper. Until the OK button appears, a
// tap anywhere hurries or ends the step. The result is written into the player's data as soon as the panel is made.
class MainPanelController : public ResultStage {
public:
    explicit MainPanelController(Shared<api::QuestResult> result) : result(std::move(result)) {}

    // Ends when the player has closed the result.
    Task<> Play();

    void OnCreate() override;

    struct BoardParts {
        Part<Button> ok{"OkButton"};
        Part<Text> questNo{"QuestNoTitle"};
        Part<Text> questTitle{"QuestTitleText"};
        Part<Node> values{"GetValueWindow"};
        Part<Node> treasures{"TreasureListBox"};
        Part<Node> characters{"CharacterListViewPanel"};
        Part<Node> items{"Items"};
        Part<Node> tapHint{"TapHint"};
    };

private:
    void FillBoard();
    void ShowMissions();

    Task<> CountUp();
    std::vector<TinyPopupController::ActionIDs> SupportUpgrades() const;
    bool HasNews() const;
    Task<> ShowNews();
    Task<> ShowQuartz();
    Task<> AwaitTap();
    Task<> OfferFollow();

    Shared<api::QuestResult> result;
    Handle<Node> board;
    BoardParts parts;
    Handle<GetValueWindowController> valueWindow;
    Handle<TreasureListBoxController> treasureList;
    Handle<CharacterListController> characterList;
};

} // namespace orvane
