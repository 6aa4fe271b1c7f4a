/*
 * Takes a line that is too wide through timed phases in a circle. Each update works out which
 * share of the present phase has passed, places the line by it and enters the next phase when the
 * share reaches 1. Enter records the start time on which that share rests, so a change of phase
 * there has to go through it.
 */
#include "game/ui/view/TextFieldScroll.h"

#include "engine/base/Clock.h"
#include "engine/base/Utf8.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace {

const auto textFieldScrollElement = ElementType::Behaviour<TextFieldScroll>("TextFieldScroll");

constexpr float slideInSeconds = 0.5f;
constexpr float restSeconds = 1;
constexpr float secondsPerCharacter = 0.5f;

} // namespace

void TextFieldScroll::Init() {
    state = State::Reset;
    StateReset();
}

void TextFieldScroll::StateReset() {
    Enter(state);
    ResetTransform();
}

void TextFieldScroll::ResetTransform() {
    if (text) text->GetNode().SetPosition({GetNode().Size().x, 0});
}

void TextFieldScroll::Read(const Attributes& attributes) {
    text = attributes.Part<Text>("text");
}

void TextFieldScroll::OnCreate() {
    if (!text) text = GetNode().GetBelow<Text>();
}

void TextFieldScroll::OnUpdate() {
    if (!text) return;
    Node& line = text->GetNode();
    const float fieldWidth = GetNode().Size().x;
    // A line that fits rests at the left edge. The state returns to Reset, so that one which later
    // grows too wide begins from the right.
    if (fieldWidth > line.Size().x) {
        line.SetPosition({});
        state = State::Reset;
        return;
    }

    const float duration = Duration();
    // A duration of 0 counts as done, which avoids the division and lets Reset pass in one update.
    const float share = duration > 0 ? std::min(1.f, static_cast<float>(Clock::Time() - startTime) / duration) : 1;
    switch (state) {
    case State::Reset: ResetTransform(); break;
    case State::FirstScroll: line.SetPosition({(1 - share) * fieldWidth, 0}); break;
    case State::Wait: break;
    // Moves by the line's own width: one 300 wide ends at -300, just out of the field.
    case State::SecondScroll: line.SetPosition({-share * line.Size().x, 0}); break;
    }
    // The step to the next phase relies on the order in which State lists them.
    if (share >= 1) Enter(state == State::SecondScroll ? State::Reset : State(std::to_underlying(state) + 1));
}

float TextFieldScroll::Duration() const {
    switch (state) {
    case State::FirstScroll: return slideInSeconds;
    case State::Wait: return restSeconds;
    // Counts UTF-16 units, so 20 of them take 10 seconds.
    case State::SecondScroll: return secondsPerCharacter * utf8::Utf16Length(text->GetText());
    default: return 0;
    }
}

void TextFieldScroll::Enter(State next) {
    state = next;
    startTime = Clock::Time();
}

} // namespace orvane
