#pragma once

#include "engine/scene/Part.h"
#include "game/ui/InputLock.h"

namespace orvane {

class LoadingIllust;
class Template;

// The loading cover. It fades in ten steps, whatever the step rate, and opens only when its illustration has been seen.
// From the moment it closes until it is gone it holds the input.
class Loading : public Component {
public:
    enum class State { None, FadeIn, FadeInFinish, FadeOut, FadeOutFinish };

    struct Parts {
        Part<Node> loadingText{"StatusPanel/LoadingText"};
        Part<Node> stoppingText{"StatusPanel/StoppingText"};
    };

    Loading() : Component(UpdatePhase::LoadingCover) {}

    // The cover itself fades in and out; with `finished`, at once.
    void FadeIn(bool finished);
    void FadeOut(bool finished);
    State GetState() const { return state; }

    bool IsShown() const { return GetNode().IsActive(); }

    void InitLoadIllust(const Template& uiOrigin);
    // Empty until it is installed.
    Handle<LoadingIllust> Illust() const;

    void OnCreate() override;
    void OnUpdate() override;

private:
    void SetAlpha(int percent);
    void FinishFadingOut();
    void ShowStatus(bool stopped);

    Parts parts;
    Handle<LoadingIllust> illust;
    State state = State::None;
    std::optional<InputHold> hold;
    int alpha = 0; // Percent.
};

} // namespace orvane
