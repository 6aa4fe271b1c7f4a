#include "game/screens/rewards/loginbonus/LoginBonusUIController.h"

#include "game/framework/tween/TweenBase.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/rewards/loginbonus/LoginBonusContentController.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

const auto loginBonusUICheck =
    PartsCheck::Of<LoginBonusUIController::Parts>(LoginBonusUIController::AssetPath, LoginBonusUIController::AssetUI);

constexpr std::size_t openTween = 0;
constexpr std::size_t closeTween = 1;

constexpr float secondsToOpen = 0.4f;
constexpr float secondsToStamp = 0.2f;
constexpr float secondsToClose = 0.3f;

} // namespace

void LoginBonusUIController::SetContent(LoginBonusSheet::Answer content) {
    answer = std::move(content);
}

void LoginBonusUIController::SetHost(SpritePtr portrait) {
    ShowSprite(parts.host, std::move(portrait));
}

void LoginBonusUIController::Open(LoginBonusType type) {
    Node& part = *parts.contents.at(std::to_underlying(type));
    part.Parent()->SetActive(true);
    part.SetActive(true);

    auto& content = part.Add<LoginBonusContentController>();
    content.OkClicked.Connect(this, [this] { OnBonusClose(); });
    content.SetContent(GetLoginBonusData(type));
    moving.emplace();
    Start(DoOpenTween(content));
}

void LoginBonusUIController::OnBonusClose() {
    if (!moving) Start(FakeCloseReOpen());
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
    for (const Part<Node>& content : parts.contents) content.SetActive(false);
    Closed.Fire();
}

void LoginBonusUIController::PlayTween(std::size_t index) const {
    const std::vector<Handle<TweenValue>> tweens = parts.tweens->GetAll<TweenValue>();
    if (index >= tweens.size()) return;
    tweens[index]->SetEnabled(true);
    tweens[index]->StartTween();
}

} // namespace orvane
