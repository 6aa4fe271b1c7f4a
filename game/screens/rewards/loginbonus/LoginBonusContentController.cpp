/*
 * Fills the login bonus panel from a sheet and runs its stamp and its OK button. SetContent gives
 * each line of days a controller, and then picks the words by the type of bonus. TodayStampAction
 * goes through those lines and ShowOkButton uses the button bound there, so both come after
 * SetContent. A press on the button leaves as OkClicked.
 */
#include "game/screens/rewards/loginbonus/LoginBonusContentController.h"

#include "engine/base/DateTime.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/screens/rewards/loginbonus/LoginBonusTexts.h"
#include "game/screens/rewards/loginbonus/LoginRewardLineController.h"

namespace orvane {

namespace {

std::vector<std::string> LinePaths(LoginBonusType type) {
    switch (type) {
    case LoginBonusType::Comeback: return {"contents/items/items"};
    case LoginBonusType::LimitedComeback: return {"contents/items"};
    // The order is that of the sheet's lines: morning takes the first, afternoon the second and
    // night the third.
    default: return {"contents/morning/items", "contents/afternoon/items", "contents/night/items"};
    }
}

} // namespace

void LoginBonusContentController::SetContent(const LoginBonusSheet& sheet) {
    // The glitter and the day count are looked up with Find, so a panel without them is filled all
    // the same.
    if (const Handle<Node> glitter = GetNode().Find("header/glitterEff"))
        for (const Handle<TweenValue>& tween : glitter->GetAllBelow<TweenValue>()) tween->StartTween();
    if (const Handle<Node> loginDays = GetNode().Find("header/loginDaysText")) loginDays->SetActive(false);

    // The lines come first, because ShowEarnedReward reads the front one.
    FillLines(sheet);
    if (IsComeback(sheet.type))
        ShowEarnedReward();
    else
        Part<Text>(GetNode(), "Message")->SetText(Markup(sheet.description));
    if (sheet.type == LoginBonusType::Regular) ShowNextUpdate(sheet.nextUpdateTime);

    ok = Part<Button>(GetNode(), "OkButton");
    ok->SetOnClickEvent(this, [this] { OkClicked.Fire(); });
    ok.SetActive(false);
}

void LoginBonusContentController::ShowOkButton() {
    ok.SetActive(true);
    PlayNamed(ok.GetNode(), "In");
}

Handle<Node> LoginBonusContentController::TodayStampAction() {
    for (const Handle<LoginRewardLineController>& line : lines)
        if (const Handle<Node> stamp = line->DoTodayStamp(GetNode())) return stamp;
    return nullptr;
}

void LoginBonusContentController::FillLines(const LoginBonusSheet& sheet) {
    for (std::size_t index = 0; const std::string& path : LinePaths(sheet.type)) {
        auto& line = Part<Node>(GetNode(), path)->Add<LoginRewardLineController>();
        // A sheet with fewer lines than the type has paths makes at() throw.
        line.Initialize(sheet.lines.at(index++), sheet.type);
        lines.emplace_back(line);
    }
}

void LoginBonusContentController::ShowEarnedReward() const {
    const Part<Text> text(GetNode(), "Text/text");
    const std::optional<api::RewardArray> reward = lines.front()->GetTodayEarnedReward();
    // Without a reward earned today the text is hidden, not left with the template's words.
    text.SetActive(reward.has_value());
    if (reward) text->SetText(Format(Markup(LoginBonusTexts::EarnedReward), reward->name, reward->number));
}

// The server gives this time as the player's wall clock, so no zone is applied.
void LoginBonusContentController::ShowNextUpdate(std::int64_t time) const {
    // 0 means that no time is given, and the "next" node goes. Otherwise 86400, for example, reads
    // "1970 1/2 0:00".
    if (time == 0) return Part<Node>(GetNode(), "Text/next").SetActive(false);
    if (const Handle<Text> date = GetNode().Find<Text>("ResetDate"))
        date->SetText(DateTime::FromUnixSeconds(time).ToString("yyyy M/d H:mm"));
}

} // namespace orvane
