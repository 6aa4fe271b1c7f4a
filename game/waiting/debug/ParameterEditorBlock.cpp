/*
 * Builds a tuning row from a template and lets its buttons change a bool, an int or a float. The
 * kind held by the variant decides which buttons show and how a step works. Every change goes
 * through `Refresh`, which keeps text and colour in line with the value.
 */
#include "game/waiting/debug/ParameterEditorBlock.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/framework/resource/Resource.h"
#include "game/screens/debug/OnTap.h"

namespace orvane {

namespace {

void StepValue(bool& value, int) {
    value = !value;
}

// Only the bound that it moves towards counts.
template <class T> void StepValue(ParameterEditorBlock::Number<T>& number, int direction) {
    // Computed in double, so an int near its limit can't overflow before it is clamped.
    const double next = double(number.value) + direction * double(number.step);
    // With a maximum of 4 and a step of 0.25, 3.9 goes up to 4. A default of 5 would go up to 4
    // but down to 4.75.
    number.value =
        static_cast<T>(direction > 0 ? std::min<double>(next, number.max) : std::max<double>(next, number.min));
}

} // namespace

ParameterEditorBlock& ParameterEditorBlock::Create(Node& parent, std::string_view label, Value defaultValue) {
    Node& row = BuiltinAssets::Get<Template>("Common/Templates/ParametorEditorBlock")->Instantiate(parent);
    Part<Text>(row, "Desc")->SetText(label);
    // The component comes last, as its `OnCreate` looks for parts of the finished row.
    return row.Add<ParameterEditorBlock>(defaultValue);
}

void ParameterEditorBlock::OnCreate() {
    const bool isBool = std::holds_alternative<bool>(value);
    Part<Node>(GetNode(), "BoolBtn").SetActive(isBool);
    for (const char* button : {"Plus", "Minus"}) Part<Node>(GetNode(), button).SetActive(!isBool);
    // The bool's button shares `IncParam`, since a step in either direction flips it.
    for (const char* button : {"Plus", "BoolBtn"}) OnTap(*this, button, [this] { IncParam(); });
    OnTap(*this, "Minus", [this] { DecParam(); });
    OnTap(*this, "Reset", [this] { ResetParam(); });
    Refresh();
}

void ParameterEditorBlock::ResetParam() {
    value = defaultValue;
    Refresh();
}

std::string ParameterEditorBlock::ValueToString() const {
    if (std::holds_alternative<bool>(value)) return ToBool() ? "True" : "False";
    // Seven significant digits hide the rounding noise of a float: 0.1f reads "0.1".
    return std::holds_alternative<Number<int>>(value) ? std::to_string(ToInt()) : fmt::format("{:.7g}", ToFloat());
}

void ParameterEditorBlock::Step(int direction) {
    std::visit([direction](auto& held) { StepValue(held, direction); }, value);
    Refresh();
}

void ParameterEditorBlock::Refresh() {
    const Part<Text> text(GetNode(), "Value");
    text->SetText(ValueToString());
    // `IsDefault` compares the bounds and step too, but those don't change after creation, so only
    // the value can turn the text red.
    text->SetColor(IsDefault() ? Color{0, 0, 0} : Color{1, 0, 0});
}

} // namespace orvane
