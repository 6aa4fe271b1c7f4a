#pragma once

#include "engine/scene/Component.h"

namespace orvane {

class Text;

// A marquee for one line that is wider than its field: it slides in from the right, rests, slides out to the left and
// begins again. The text's width must follow its content, and its position 0 be the field's left edge.
class TextFieldScroll : public Component {
public:
    // Begins again.
    void Init();
    // Begins the present phase again.
    void StateReset();
    // Puts the text just beyond the field's right edge.
    void ResetTransform();

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnUpdate() override;

private:
    enum class State { Reset, FirstScroll, Wait, SecondScroll };

    float Duration() const;
    void Enter(State next);

    Handle<Text> text;
    State state = State::Reset;
    double startTime = 0;
};

} // namespace orvane
