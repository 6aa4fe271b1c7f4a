#pragma once

#include "engine/scene/Node.h"
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"

#include <optional>

namespace orvane {

// One line of days on a login bonus sheet. Its cells are the images directly below it, from left to right; one of them
// holds "getMark", the hidden pattern of the stamp.
class LoginRewardLineController : public Component {
public:
    // Fills as many cells as there are entries, and stamps the days that were received earlier.
    void Initialize(const LoginBonusSheet::Line& entries, LoginBonusType type);

    // Of a comeback: nothing when today is not on this line. The other kinds name no reward, and answer "-".
    std::optional<api::RewardArray> GetTodayEarnedReward() const;
    // Brings the stamp down on today's cell and answers it; empty when today is not on this line. It becomes a child of
    // `sheet`, so that no other cell is drawn over it.
    Handle<Node> DoTodayStamp(Node& sheet);

private:
    std::vector<Node*> Cells() const;
    Handle<Node> FindMarkPattern() const;
    Handle<Node> AddMark(Node& cell) const;
    void MarkAsReceived(Node& cell) const;

    LoginBonusType bonusType = LoginBonusType::Regular;
    Handle<Node> markPattern;
    Handle<Node> todayCell;
    std::optional<api::RewardArray> todayReward;
};

} // namespace orvane
