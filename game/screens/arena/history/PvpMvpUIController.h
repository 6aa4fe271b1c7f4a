#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

class CharacterRankingScreenController;
class PartyRankingScreenController;

// In the order of their tabs.
enum class PvpMvpDisplayType { party, attacker, support, healer };

// The tabs of the MVP lists, for a side and for a category, and the list that they choose.
class PvpMvpUIController : public Component {
public:
    void OnCreate() override;

    struct Parts {
        Part<CommonTabGroupController> sides{"SideTabs"};
        Part<CommonTabGroupController> categories{"TabArea"};
        Part<Text> title{"Title/Category"};
        Part<Node> parties{"Well/PartyRanking"};
        Part<Node> characters{"Well/CharacterRanking"};
        Part<Text> message{"InfoMessage"};
    };

private:
    void DisplayData();

    Parts parts;
    Handle<PartyRankingScreenController> partyList;
    Handle<CharacterRankingScreenController> characterList;
};

} // namespace orvane
