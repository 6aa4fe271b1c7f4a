#pragma once

#include "engine/scene/Part.h"
#include "game/ui/InputLock.h"

namespace orvane {

class LoadingIllust;
class Template;

// The waiting indicator. It blocks touches from the moment it is shown, but appears only when the wait grows long.
class Waiting : public Component {
public:
    struct Parts {
        Part<Node> shortWait{"ShortWait"};
    };

    // Doing so again before it has appeared restarts the delay.
    void Show();
    void Hide();
    bool IsShown() const { return GetNode().IsActive(); }

    void OnCreate() override;
    void OnUpdate() override;

private:
    Parts parts;
    double shownAt = 0; // Real time.
};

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
    Signal<> Gone;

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

// The layer of the loading cover and the waiting indicator, which are never shown together. It is active while one of
// them is, and sets the step rate: under the closed cover the game runs four times as many steps, to load sooner.
class LayerLoading : public Component {
public:
    struct Parts {
        Part<Node> canvas{"Canvas"};
        Part<Node> load{"Canvas/Load"};
        Part<Node> wait{"Canvas/Wait"};
    };

    void CloseCover(bool finished);
    bool PollClosed();
    void OpenCover(bool finished);
    bool PollOpened();
    bool IsCovered() const;

    void ShowWaiting();
    void HideWaiting();
    void BeginWait();
    void EndWait();
    void PauseWaits();
    void ResumeWaits();
    bool IsWaiting() const { return waiting->IsShown(); }

    void InitLoadIllust(const Template& uiOrigin) { cover->InitLoadIllust(uiOrigin); }
    // Empty while it could not be seen.
    Handle<LoadingIllust> Illust() const;

    // No caller yet.
    void ShowDialog(Node& dialog);
    void HideDialog(Node& dialog);

    void OnCreate() override;

private:
    bool IsWaitUnderWay() const { return pauses == 0 && (waits > 0 || scriptWaits); }
    void ShowWaitingIfDue();
    void HideWaitingIfOver();
    void DeactivateIfEmpty();

    Parts parts;
    Handle<Loading> cover;
    Handle<Waiting> waiting;
    int waits = 0; // As many `WaitingIndicator`s exist.
    int pauses = 0;
    bool scriptWaits = false;
};

} // namespace orvane
