#pragma once

// The two hints that ask for a flick: an arrow, a caption, and a finger that goes the way. Touches pass through them.

#include "engine/scene/Component.h"

namespace orvane {

class TutorialFlickHorizontalPanel : public Component {
public:
    enum class Direct { Left, Right };

    // It is on no layer yet.
    static TutorialFlickHorizontalPanel& Create(Direct direction);
    void Show(Direct direction);
    void Hide();
};

class TutorialFlickVerticalPanel : public Component {
public:
    enum class Direct { Up, Down };

    static TutorialFlickVerticalPanel& Create(Direct direction);
    void Show(Direct direction);
    void Hide();
};

} // namespace orvane
