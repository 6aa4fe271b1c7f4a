#include "game/screens/rewards/loginbonus/LoginBonusUIController.h"

#include "engine/base/DateTime.h"
#include "engine/scene/Node.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/framework/tween/TweenBase.h"
#include "game/media/sound/AppSound.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ItemNumController.h"
#include "game/ui/icon/ShowSprite.h"

#include <algorithm>
#include <optional>

namespace orvane {

// The fixed texts of the login bonus. Those with places are patterns for `Format`.
struct LoginBonusTexts {
    static constexpr char TitleEN[] = "Login Bonus！！";
    static constexpr char RewardTitle[] = "ログイン報酬";
    static constexpr char Cancel[] = "キャンセル";
    static constexpr char Yes[] = "はい";
    static constexpr char No[] = "いいえ";
    static constexpr char DialogErrorTitle[] = "エラー";
    static constexpr char LoginDayFormat[] = "ログイン：{0}日目";
    static constexpr char Notice01[] = "プレゼントBOXから受け取れます。";
    static constexpr char Notice02[] = "プレゼントBOXから受け取って下さい。";
    static constexpr char Message01[] = "{0}を獲得！";
    static constexpr char Message02[] = "メッセージ文字列";
    static constexpr char EarnedReward[] = "{0} {1}個を獲得！\nプレゼントBOXから受け取ってください。";

    static const Markup& SampleText() { return GetText(Labels::KEY_LOGIN_BONUS_TITLE); }
    static const Markup& GetText(Labels label) { return Localization::GetText(label); }
};

namespace {

using CommonConstant::LOGIN_BONUS_STATUS;

// An entry of null leaves the cell blank.
void FillCell(Node& cell, const api::LoginBonusDetail* entry) {
    if (const Handle<Node> count = cell.Child("Text")) count->SetName("Num");
    cell.GetOrAdd<ItemNumController>().Initialize(entry ? entry->reward : api::RewardArray{});

    Image& ground = *cell.Get<Image>();
    ground.SetEnabled(entry != nullptr);
    ground.SetColor({1, 1, 1, 1});
}

// One line of days on a login bonus sheet. Its cells are the images directly below it, from left to right; one of them
// holds "getMark", the hidden pattern of the stamp.
class LoginRewardLineController : public Component {
public:
    // Fills as many cells as there are entries, and stamps the days that were received earlier.
    void Initialize(const LoginBonusSheet::Line& entries, LoginBonusType type) {
        bonusType = type;
        markPattern = FindMarkPattern();
        const std::vector<Node*> cells = Cells();
        for (std::size_t index = 0; index < cells.size(); ++index) {
            Node& cell = *cells[index];
            const api::LoginBonusDetail* entry = index < entries.size() ? &entries[index] : nullptr;
            FillCell(cell, entry);
            if (!entry) continue;

            if (entry->status == LOGIN_BONUS_STATUS::ALREADY) MarkAsReceived(cell);
            if (entry->status == LOGIN_BONUS_STATUS::RECEIVE) {
                todayCell = cell;
                todayReward = entry->reward;
            }
        }
    }

    // Of a comeback: nothing when today is not on this line. The other kinds name no reward, and answer "-".
    std::optional<api::RewardArray> GetTodayEarnedReward() const {
        return IsComeback(bonusType) ? todayReward : api::RewardArray{.number = 0, .name = "-"};
    }

    // Brings the stamp down on today's cell and answers it; empty when today is not on this line. It becomes a child of
    // `sheet`, so that no other cell is drawn over it.
    Handle<Node> DoTodayStamp(Node& sheet) {
        const Handle<Node> mark = todayCell ? AddMark(*todayCell) : nullptr;
        if (!mark) return nullptr;

        mark->SetParent(sheet, Keep::WorldPlace);
        if (const Handle<Node> celebration = mark->Find("today")) celebration->SetActive(true);
        for (const Handle<TweenValue>& tween : mark->GetAllBelow<TweenValue>()) {
            tween->SetEnabled(true);
            tween->StartTween();
        }
        return mark;
    }

private:
    std::vector<Node*> Cells() const {
        std::vector<Node*> cells;
        std::ranges::copy_if(GetNode().Children(), std::back_inserter(cells),
                             [](const Node* child) { return bool(child->Get<Image>()); });
        // Not by their places in the world: these are all the same while the panel is shrunk to nothing.
        std::ranges::stable_sort(cells, {}, [](const Node* cell) { return cell->LocalPosition().x; });
        return cells;
    }

    Handle<Node> FindMarkPattern() const {
        for (const char* path : {"1st/getMark", "Day1/getMark", "item/getMark"})
            if (const Handle<Node> pattern = GetNode().Child(path)) return pattern;
        return nullptr;
    }

    Handle<Node> AddMark(Node& cell) const {
        if (!markPattern) return nullptr;
        Node& mark = markPattern->Copy(cell);
        mark.SetName("Stamp");
        mark.SetActive(true);
        return mark;
    }

    void MarkAsReceived(Node& cell) const {
        const Handle<Node> mark = AddMark(cell);
        if (!mark) return;
        for (const Handle<TweenValue>& tween : mark->GetAllBelow<TweenValue>()) tween->SetEnabled(false);
        mark->SetScale(1);
        if (const Handle<Image> image = mark->Get<Image>()) image->SetColor({1, 1, 1, 1});
    }

    LoginBonusType bonusType = LoginBonusType::Regular;
    Handle<Node> markPattern;
    Handle<Node> todayCell;
    std::optional<api::RewardArray> todayReward;
};

std::vector<std::string> LinePaths(LoginBonusType type) {
    switch (type) {
    case LoginBonusType::Comeback: return {"contents/items/items"};
    case LoginBonusType::LimitedComeback: return {"contents/items"};
    default: return {"contents/morning/items", "contents/afternoon/items", "contents/night/items"};
    }
}

const auto loginBonusUICheck =
    PartsCheck::Of<LoginBonusUIController::Parts>(LoginBonusUIController::AssetPath, LoginBonusUIController::AssetUI);

constexpr std::size_t openTween = 0;
constexpr std::size_t closeTween = 1;

constexpr float secondsToOpen = 0.4f;
constexpr float secondsToStamp = 0.2f;
constexpr float secondsToClose = 0.3f;

} // namespace

// The part of the login bonus panel that shows one kind of bonus: its lines of days, its words and its button.
class LoginBonusContentController : public Component {
public:
    void SetContent(const LoginBonusSheet& sheet) {
        if (const Handle<Node> glitter = GetNode().Find("header/glitterEff"))
            for (const Handle<TweenValue>& tween : glitter->GetAllBelow<TweenValue>()) tween->StartTween();
        if (const Handle<Node> loginDays = GetNode().Find("header/loginDaysText")) loginDays->SetActive(false);

        FillLines(sheet);
        if (IsComeback(sheet.type))
            ShowEarnedReward();
        else
            Part<Text>(GetNode(), "Message")->SetText(Markup(sheet.description));
        if (sheet.type == LoginBonusType::Regular) ShowNextUpdate(sheet.nextUpdateTime);

        ok = Part<Button>(GetNode(), "OkButton");
        ok->Clicked.Connect(this, [this] { OkClicked.Fire(); });
        ok.SetActive(false);
    }

    // Stamps today's cell on the first line that has one, and answers the stamp; empty when no line has.
    Handle<Node> TodayStampAction() {
        for (const Handle<LoginRewardLineController>& line : lines)
            if (const Handle<Node> stamp = line->DoTodayStamp(GetNode())) return stamp;
        return nullptr;
    }

    // The button stays away until a press on it counts.
    void ShowOkButton() {
        ok.SetActive(true);
        PlayNamed(ok.GetNode(), "In");
    }

    Signal<> OkClicked;

private:
    void FillLines(const LoginBonusSheet& sheet) {
        for (std::size_t index = 0; const std::string& path : LinePaths(sheet.type)) {
            auto& line = Part<Node>(GetNode(), path)->Add<LoginRewardLineController>();
            line.Initialize(sheet.lines.at(index++), sheet.type);
            lines.emplace_back(line);
        }
    }

    void ShowEarnedReward() const {
        const Part<Text> text(GetNode(), "Text/text");
        const std::optional<api::RewardArray> reward = lines.front()->GetTodayEarnedReward();
        text.SetActive(reward.has_value());
        if (reward) text->SetText(Format(Markup(LoginBonusTexts::EarnedReward), reward->name, reward->number));
    }

    // The server gives this time as the player's wall clock, so no zone is applied.
    void ShowNextUpdate(std::int64_t time) const {
        if (time == 0) return Part<Node>(GetNode(), "Text/next").SetActive(false);
        if (const Handle<Text> date = GetNode().Find<Text>("ResetDate"))
            date->SetText(DateTime::FromUnixSeconds(time).ToString("yyyy M/d H:mm"));
    }

    std::vector<Handle<LoginRewardLineController>> lines;
    Part<Button> ok;
};

void LoginBonusUIController::SetContent(LoginBonusSheet::Answer content) {
    answer = std::move(content);
}

void LoginBonusUIController::SetHost(SpritePtr portrait) {
    ShowSprite(parts.host, std::move(portrait));
}

void LoginBonusUIController::Open(LoginBonusType type) {
    openSheet = SheetOf(type);
    openSheet->Parent()->SetActive(true);
    openSheet->SetActive(true);

    auto& content = openSheet->Add<LoginBonusContentController>();
    content.OkClicked.Connect(this, [this] { OnBonusClose(); });
    content.SetContent(GetLoginBonusData(type));
    moving.emplace();
    Start(DoOpenTween(content));
}

void LoginBonusUIController::OnBonusClose() {
    if (!moving) Start(FakeCloseReOpen());
}

Node& LoginBonusUIController::SheetOf(LoginBonusType type) const {
    switch (type) {
    case LoginBonusType::Regular: return *parts.regular;
    case LoginBonusType::Beginners: return *parts.beginners;
    case LoginBonusType::Comeback: return *parts.comeback;
    case LoginBonusType::LimitedComeback: return *parts.limitedComeback;
    }
    std::unreachable();
}

Routine LoginBonusUIController::DoOpenTween(Handle<LoginBonusContentController> content) {
    PlayTween(openTween);
    co_await Seconds(secondsToOpen);
    if (const Handle<Node> stamp = content->TodayStampAction()) {
        SetTemporaryObject(*stamp);
        AppSound::PlaySe(AppSound::se_ui_nyushu, "LoginBonus");
    }
    co_await Seconds(secondsToStamp);
    moving.reset();
    content->ShowOkButton();
}

Routine LoginBonusUIController::FakeCloseReOpen() {
    moving.emplace();
    PlayTween(closeTween);
    co_await Seconds(secondsToClose);
    for (const Handle<Node>& object : std::exchange(temporaryObjects, {}))
        if (object) object->Destroy();
    openSheet->SetActive(false);
    Closed.Fire();
}

void LoginBonusUIController::PlayTween(std::size_t index) const {
    const std::vector<Handle<TweenValue>> tweens = parts.tweens->GetAll<TweenValue>();
    if (index >= tweens.size()) return;
    tweens[index]->SetEnabled(true);
    tweens[index]->StartTween();
}

} // namespace orvane
