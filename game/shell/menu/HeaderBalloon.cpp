#include "game/shell/menu/HeaderBalloon.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/ui/InputLock.h"
#include "game/ui/SlidingPanel.h"

namespace orvane {

HeaderBalloon::HeaderBalloon(SlidingPanel& header, Node& balloon, std::string nameInLog)
    : header(header), balloon(balloon), nameInLog(std::move(nameInLog)) {}

bool HeaderBalloon::TakeShortPress() {
    const std::optional<double> began = std::exchange(downTime, std::nullopt);
    return began && Clock::Time() - *began < holdSeconds;
}

void HeaderBalloon::HideAtOnce() {
    isOpen = false;
    SetUpdating(false);
    if (!balloon) return;
    StopNamed(*balloon, "", TweenScope::Node);
    balloon->SetActive(false);
}

// It is updated only while a finger is down and the balloon has not opened yet.
void HeaderBalloon::OnUpdate() {
    if (!balloon || !downTime || Clock::Time() - *downTime < holdSeconds) return;
    SetUpdating(false);
    isOpen = true;
    balloon->SetActive(true);
    PlayNamed(*balloon, "Begin", nullptr, TweenScope::Node);
}

void HeaderBalloon::OnPointerDown(const PointerInfo&) {
    if (InputLock::IsLock() || !header->IsRun()) return;
    Log::Debug("onDown{}", nameInLog);
    downTime = Clock::Time();
    SetUpdating(true);
}

// Heard also while the input is held; otherwise the balloon would stay with no finger on it.
void HeaderBalloon::OnPointerUp(const PointerInfo&) {
    Log::Debug("onUp{}", nameInLog);
    SetUpdating(false);
    if (!std::exchange(isOpen, false)) return;
    const auto hide = [this] {
        if (!isOpen) balloon->SetActive(false);
    };
    PlayNamed(*balloon, "End", {this, hide}, TweenScope::Node);
}

} // namespace orvane
