#pragma once

#include "game/screens/rewards/lists/RowList.h"
#include "game/screens/rewards/missions/ChallengeListItem.h"
#include "game/server/requests/RewardRequests.h"

namespace orvane {

// The first three are the categories of missions. `Character` shows the missions of one character, `CharacterList` the
// characters that have any.
enum class ChallengeType { Normal = 1, Daily, Event, Character, CharacterList };

// The tab of the missions under way: a button for each kind on the left, and on the right the missions of the chosen
// kind or the grid of characters.
class ChallengeProgressController : public Component {
public:
    // With one mission's id, or else the character or the category that is shown.
    Signal<const api::ChallengeReceiveRewardRequest::RequestParam&> ReceivePressed;

    // The same kind again. A character who has no mission left gives way to the list of characters.
    void SetData(Shared<const ChallengeDataContainer> missions);
    void Show(ChallengeType wanted);
    ChallengeType CurrentChallenge() const { return kind; }

    void OnCreate() override;

    struct Parts {
        Part<Button> all{"LeftArea/AllButton"};
        Part<Node> listArea{"RightArea"};
        Part<Node> characterArea{"CharacterListArea"};
        Part<Node> characterGrid{"CharacterListArea/Content"};
        Part<Node> noCharacters{"CharacterListArea/NoneItemBase"};
    };

private:
    void ShowKindButtons();
    void ShowKindButton(ChallengeType buttonKind, bool isNew, std::int64_t achieved);
    void ShowMissions();
    void ShowCharacters();
    void SetUpRow(ChallengeListItemProgress& row);
    void OnClickReceiveAll();

    Parts parts;
    std::map<ChallengeType, Part<Button>> kindButtons;
    Handle<RowList<ChallengeListItemProgress>> list;
    Shared<const ChallengeDataContainer> data;
    ChallengeType kind = ChallengeType::Normal;
    int characterId = 0; // Counts while the kind is `Character`.
};

} // namespace orvane
