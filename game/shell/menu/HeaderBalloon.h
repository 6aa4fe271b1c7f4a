#pragma once

#include "engine/scene/Node.h"
#include "engine/ui/PointerEvents.h"

#include <optional>
#include <string>

namespace orvane {

class SlidingPanel;

// Sits on an area of the header, and shows a balloon with more detail while a finger rests there.
class HeaderBalloon : public Component, public PressReceiver {
public:
    static constexpr double holdSeconds = 0.5;

    // Presses count only while `header` runs. `balloon` comes with its tween "Begin" and goes with "End".
    HeaderBalloon(SlidingPanel& header, Node& balloon, std::string nameInLog);

    // A finger that is still down does not bring it back.
    void HideAtOnce();

    // No caller yet. Whether the last press began too recently to be a hold. It is forgotten by asking.
    bool TakeShortPress();

    void OnCreate() override { HideAtOnce(); }
    void OnUpdate() override;
    void OnDisable() override { HideAtOnce(); }
    void OnPointerDown(const PointerInfo& pointer) override;
    void OnPointerUp(const PointerInfo& pointer) override;

private:
    Handle<SlidingPanel> header;
    Handle<Node> balloon;
    std::string nameInLog;
    std::optional<double> downTime;
    bool isOpen = false;
};

} // namespace orvane
