#pragma once

#include "engine/scene/Node.h"

#include <variant>

namespace orvane {

// One row of a panel for tuning: a label, a value that is red while it is not its default, and buttons to change it.
//
//     row = ParameterEditorBlock::Create(panel, "速さ", ParameterEditorBlock::Number<float>{1, 0, 4, 0.25f});
//     speed = row->ToFloat();
class ParameterEditorBlock : public Component {
public:
    template <class T> struct Number {
        T value, min, max, step;

        bool operator==(const Number&) const = default;
    };
    using Value = std::variant<bool, Number<int>, Number<float>>;

    static ParameterEditorBlock& Create(Node& parent, std::string_view label, Value defaultValue);

    explicit ParameterEditorBlock(Value defaultValue) : value(defaultValue), defaultValue(defaultValue) {}

    // Both flip a bool.
    void IncParam() { Step(+1); }
    void DecParam() { Step(-1); }
    void ResetParam();

    bool IsDefault() const { return value == defaultValue; }
    std::string ValueToString() const;
    // Each throws for a row of another kind.
    bool ToBool() const { return std::get<bool>(value); }
    int ToInt() const { return std::get<Number<int>>(value).value; }
    float ToFloat() const { return std::get<Number<float>>(value).value; }

    void OnCreate() override;

private:
    void Step(int direction);
    void Refresh();

    Value value;
    Value defaultValue;
};

} // namespace orvane
