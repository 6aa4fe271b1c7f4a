#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "game/ui/InputLock.h"

#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Something that comes in with the tweens named "Begin" and leaves with those named "End": a dialog, a window, the
// header, a menu. Its body is the children "Base" and "Front". Without such a tween, that step is done at once.
class SlidingPanel : public Component {
public:
    // The two with "Http" are for subclasses that wait for the server.
    enum class Proc { None, HttpConnectionOnce, FadeIn, Run, Lock, HttpConnection, FadeOut, Finish };

    Proc State() const { return state; }
    bool IsRun() const { return state == Proc::Run; }

    // Only a closed panel opens, and only a running one closes; false tells of a refusal.
    virtual bool Open();
    virtual bool Close();

    // From any state, without tweens and without the signals.
    void ShowAtOnce();
    void HideAtOnce();

    // No caller yet. A locked panel stays where it is but does not count as running.
    void Lock() { state = Proc::Lock; }
    void UnLock() { state = Proc::Run; }

    Signal<> FadedIn;
    Signal<> FadedOut;

    void OnDestroy() override { hold.reset(); }

protected:
    // Asked as a slide begins, in its new state: whether it holds the input until it ends or is stopped.
    virtual bool HoldsInput() const { return false; }

    // Both work from any state and stop the slide under way, whose end is then never reported.
    void SlideIn(std::string_view tweenName = "Begin");
    void SlideOut(std::string_view tweenName = "End");
    void StopSliding();
    // What the end of the slide-out does.
    void FinishSlidingOut();

    // The state is `Run` already.
    virtual void OnFadeInFinish() {}
    // The state is `Finish`. Unless overridden, the panel hides and can be opened again.
    virtual void OnFadeOutFinish();

    void SetState(Proc value) { state = value; }
    void SetBodyVisible(bool visible);
    // For a panel whose tweens lie on another part than its own node.
    void SetSlidingPart(Node& part) { slidingPart = part; }

private:
    void Slide(std::string_view tweenName, void (SlidingPanel::*finish)());
    Node& SlidingPart() const { return slidingPart ? *slidingPart : GetNode(); }
    void FinishSlidingIn();

    Proc state = Proc::None;
    Handle<Node> slidingPart;
    std::string slideName; // Of the tweens under way.
    int slides = 0;        // Tells the end of a slide from that of one that was stopped.
    std::optional<InputHold> hold;
};

} // namespace orvane
