#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "game/screens/rewards/loginbonus/LoginBonusSheet.h"
#include "game/ui/Button.h"

namespace orvane {

class LoginRewardLineController;

// The part of the login bonus panel that shows one kind of bonus: its lines of days, its words and its button.
class LoginBonusContentController : public Component {
public:
    void SetContent(const LoginBonusSheet& sheet);
    // Stamps today's cell on the first line that has one, and answers the stamp; empty when no line has.
    Handle<Node> TodayStampAction();

    // The button stays away until a press on it counts.
    void ShowOkButton();
    Signal<> OkClicked;

private:
    void FillLines(const LoginBonusSheet& sheet);
    void ShowEarnedReward() const;
    void ShowNextUpdate(std::int64_t time) const;

    std::vector<Handle<LoginRewardLineController>> lines;
    Part<Button> ok;
};

} // namespace orvane
