#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/screens/quest/result/ResultStage.h"
#include "game/server/records/MultiRecords.h"

namespace orvane {

class GetValueWindowController;

// The board of a co-op result: the outcome, who opened the battle and who did best, and what the player has won.
class MultiBattleResultController : public ResultStage {
public:
    explicit MultiBattleResultController(Shared<api::MultiResult> result) : result(std::move(result)) {}

    // Slides in, counts up, and ends when the player has pressed OK and was offered to follow the others.
    Task<> Play();

    void OnCreate() override;

    struct Parts {
        Part<Text> titleNormal{"TitleNormal"};
        Part<Node> titleLimited{"TitleLimited"};
        Part<Text> questName{"MultiTitleText"};
        Part<Node> win{"Win"};
        Part<Node> lose{"Lose"};
        Part<Node> initiator{"PlayerInitiatorInfo"};
        Part<Node> mvp{"PlayerMVPInfo"};
        Part<Node> mvps{"CharaListContent"};
        Part<Node> values{"Values"};
        Part<Node> treasures{"Treasures"};
        Part<Button> ok{"OkButton"};
        Part<Button> detail{"Detail"};
    };

private:
    void ShowTitle();
    void ShowAwardedPlayers();
    void ShowRewards();
    Task<> OfferFollows();

    Shared<api::MultiResult> result;
    Parts parts;
    Handle<GetValueWindowController> valueWindow;
};

} // namespace orvane
