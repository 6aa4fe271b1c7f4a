#pragma once

#include "engine/scene/Part.h"
#include "game/data/gacha/MasterGachaContainer.h"

namespace orvane {

class LotteryScrollRect;
class SceneBaseController;

// The screen of the gacha top. Each group of offers has a large banner, a small one in the list, and a panel of draw
// buttons; the first offer of a group decides all three. One group is current, and only its banner and panel show.
class LotteryBaseController : public Component {
public:
    static constexpr int noGroup = -1;

    // From the stores as they are now. Nothing is refreshed later, because every draw leaves the scene.
    void Initialize(SceneBaseController& sceneController, Node& canvasRoot);

    int CurrentGachaGroup() const { return currentGroup; }
    // Begins the group's banners anew, also when it was current.
    void ChangeCurrentGachaGroup(int group);

    void SetTicketOff(bool off);
    SceneBaseController& SceneController() const;

    struct Parts {
        Part<Node> banner{"Banner"};
        Part<Node> noOffers{"NoOffers"};
        Part<Node> selectFrame{"SelectFrm"};
        Part<Node> selectBase{"GachaSelectBase"};
        Part<Node> list{"GachaListScrollView"};
        Part<Node> normalPanel{"NormalButton"};
        Part<Node> limitedPanel{"LimitedButton"};
        Part<Node> stepUpPanel{"StepUpButton"};
        Part<Node> selectPanel{"SelectButton"};
        Part<Node> tutorialPanel{"TutorialButton"};
        Part<Node> ticketPanel{"TicketPanel"};
        Part<Node> multiTicketPanel{"MultiTicketPanel"};
    };

private:
    // What one group has on the screen. A type that the client does not know has no panel.
    struct GachaSet {
        void Show() const;
        void Hide() const;

        int group;
        Handle<Node> banner;
        Handle<Node> selectBanner;
        Handle<Node> panel;
        float positionX; // Of the small banner at rest.
    };

    const GachaSet* FindSet(int group) const;
    LotteryScrollRect& List() const;
    Node& MakeBanner(const api::MasterGacha& gacha);
    Handle<Node> MakePanel(const api::MasterGacha& gacha);
    template <class Panel> Node& MakePanel(const Part<Node>& pattern, int group);
    Node& MakeSelectBanner(const api::MasterGacha& gacha);
    void ShowGoods() const;

    void OnClickGachaSelect(int group);
    void OnClickCharacterDetail(int characterId);

    Parts parts;
    Handle<SceneBaseController> scene;
    Handle<Node> canvas;
    std::vector<GachaSet> sets; // In the order of the list.
    int currentGroup = noGroup;
};

} // namespace orvane
