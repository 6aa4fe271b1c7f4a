#pragma once

#include "engine/ui/Slider.h"
#include "game/screens/rewards/lists/RewardListItem.h"
#include "game/screens/rewards/lists/RowList.h"
#include "game/screens/rewards/missions/ChallengeDataContainer.h"
#include "game/server/requests/RewardRequests.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {

// A mission's record with its master and its first reward.
template <class Record> struct ChallengeScrollData {
    // A record that lacks either is left out.
    static std::vector<ChallengeScrollData> ListOf(const std::vector<Record>& records,
                                                   const ChallengeDataContainer& data) {
        std::vector<ChallengeScrollData> rows;
        rows.reserve(records.size());
        for (const Record& record : records) {
            const api::MasterChallenge* master = data.GetMasterChallenge(record.challenge_id);
            const auto rewards = data.GetMasterChallengeReward(record.challenge_id);
            if (master && !rewards.empty()) rows.push_back({record, *master, rewards.front()});
        }
        return rows;
    }

    Record record;
    api::MasterChallenge master;
    api::MasterRewardChallenge reward;
};

// What the two kinds of row on "ChallengeListItem" share.
class ChallengeListItem : public RewardListItem {
public:
    void OnCreate() override;

protected:
    void ShowMission(const api::MasterChallenge& master, const api::MasterRewardChallenge& reward);
    void ShowProgressParts(bool shown);

    Part<Slider> gauge;
};

// A mission under way with its progress, or an achieved one with its button.
class ChallengeListItemProgress : public ChallengeListItem {
public:
    using Data = ChallengeScrollData<api::UserChallenge>;

    void Show(const Data& row);
    std::int64_t UserChallengeId() const { return userChallengeId; }

private:
    std::int64_t userChallengeId = 0;
};

// A finished mission with its date.
class ChallengeListItemHistory : public ChallengeListItem {
public:
    using Data = ChallengeScrollData<api::UserChallengeHistory>;

    void Show(const Data& row);
};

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

// The missions screen: the tab of those under way, and that of the history. It knows no server.
class ChallengeUIController : public Component {
public:
    // Shows them on the tab that is open.
    void SetData(ChallengeDataContainer missions);
    ChallengeProgressController& Progress() const { return *progress; }
    // From one character's missions to the list of characters. False when the screen shows anything else.
    bool StepBack();

    void OnCreate() override;

    struct Parts {
        Part<CommonTabGroupController> tabs{"TabArea"};
        Part<Node> progressArea{"ProgressArea"};
        Part<Node> historyArea{"HistoryArea"};
        Part<Node> historyList{"HistoryArea/RightArea"};
        Part<Text> historyCount{"HistoryArea/NumberText"};
        Part<Text> historyNote{"HistoryArea/DescriptionText"};
    };

private:
    enum class Mode { Progress, History };

    void Show();

    Parts parts;
    Handle<ChallengeProgressController> progress;
    Handle<RowList<ChallengeListItemHistory>> history;
    Shared<const ChallengeDataContainer> data;
    Mode mode = Mode::Progress;
};

} // namespace orvane
