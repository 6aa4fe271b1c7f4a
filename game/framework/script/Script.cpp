/*
 * Reads and converts script values by the kind they hold, and copies whole tables into JSON data.
 * Access to members goes through `Table`, which gives the live table or null, so reading another
 * kind yields nil while adding to it throws. The copy descends recursively and carries one running
 * size through all levels, which together with the depth bounds the work. The machine itself is
 * also created here.
 */
#include "game/framework/script/Script.h"

#include "game/framework/script/ScriptLuaVM.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <fmt/format.h>

namespace orvane::kernel {
namespace {

constexpr int deepestTable = 32;              // Only a table that holds itself gets this far.
constexpr std::size_t largestTable = 100'000; // Values and letters. A small one can hold another a million times.

// Joins several lambdas into one object, so that `std::visit` picks the one that fits the held
// type.
template <class... Cases> struct Overloaded : Cases... {
    using Cases::operator()...;
};

template <class T>
concept PlainValue = std::is_arithmetic_v<T> || std::is_same_v<T, std::string>;

} // namespace

bool ScriptValue::ToBool() const {
    // Lua's own notion of truth does not apply: the number 1 or a text reads as false.
    const auto* flag = std::get_if<bool>(&content);
    return flag && *flag;
}

int ScriptValue::ToInteger() const {
    const double number = ToDouble();
    // NaN is sorted out first because clamping lets it through and its cast is undefined. The
    // clamp keeps the cast in range: 3e9 becomes 2147483647, and -2.7 becomes -2.
    return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}

double ScriptValue::ToDouble() const {
    if (const auto* whole = std::get_if<std::int64_t>(&content)) return static_cast<double>(*whole);
    const auto* number = std::get_if<double>(&content);
    return number ? *number : 0;
}

std::string ScriptValue::ToString() const {
    // Numbers are not turned into text here: 5 gives an empty string. `ToDebugString` would give
    // "5".
    const auto* text = std::get_if<std::string>(&content);
    return text ? *text : std::string();
}

std::string ScriptValue::ToDebugString() const {
    return std::visit<std::string>(
        Overloaded{[](std::monostate) { return "nil"; },
                   [](const PlainValue auto& plain) { return fmt::to_string(plain); },
                   [](const Handle<Owner>& object) { return object ? object->Describe() : "destroyed object"; },
                   [](const Function&) { return "function"; },
                   [](const std::shared_ptr<const Reference>& reference) { return reference->Describe(); }},
        content);
}

ScriptValue ScriptValue::operator[](std::string_view name) const {
    return IsTable() ? Table()->Get(name) : ScriptValue();
}

ScriptValue ScriptValue::operator[](int index) const {
    return IsTable() ? Table()->Get(index) : ScriptValue();
}

int ScriptValue::Count() const {
    return IsTable() ? Table()->Length() : 1;
}

void ScriptValue::AddObject(std::string_view name, const ScriptValue& value) const {
    if (!IsTable()) throw std::logic_error(fmt::format("'{}' cannot be added to {}", name, ToDebugString()));
    Table()->Set(name, value);
}

void ScriptValue::AddFunction(std::string_view name, Function function) const {
    AddObject(name, ScriptValue(std::move(function)));
}

void ScriptValue::AddCoroutine(std::string_view name, std::function<Sequence()> begin) const {
    // `begin` runs at each call of the script's function, so every loop gets a sequence with its
    // own progress. The nil after the last number is what ends Lua's `for`.
    AddFunction(name, [begin = std::move(begin)](const ScriptValue&) {
        return ScriptValue(Function([next = begin()](const ScriptValue&) {
            const std::optional<int> number = next();
            return number ? ScriptValue(*number) : ScriptValue();
        }));
    });
}

const ScriptValue::Reference* ScriptValue::Table() const {
    // The pointer is borrowed from this value's shared reference, so it must not outlive the
    // value.
    const auto* reference = std::get_if<std::shared_ptr<const Reference>>(&content);
    return reference && (*reference)->IsTable() ? reference->get() : nullptr;
}

JsonValue ScriptValue::ToData() const {
    std::size_t size = 0;
    return ToData(0, size);
}

// `size` counts what has been taken so far.
JsonValue ScriptValue::ToData(int depth, std::size_t& size) const {
    // Each value counts 1 plus the letters of its text, and keys are added below. `{name="ab"}`
    // comes to 1 + 4 + 3 = 8. A table reached by two ways counts twice, since it is copied twice.
    size += 1 + ToString().size();
    if (size > largestTable) throw std::runtime_error("a script's table is too large");
    if (!IsTable())
        return std::visit(Overloaded{[]<PlainValue T>(const T& plain) { return JsonValue(plain); },
                                     [](const auto&) { return JsonValue(); }},
                          content);
    // The outermost table has depth 0, so 33 tables within each other still pass. Plain values
    // have returned above and are not held to this.
    if (depth > deepestTable) throw std::runtime_error("a script's table is nested too deeply");

    JsonValue::Object members;
    for (const std::string& key : Table()->TextKeys()) {
        size += key.size();
        members.emplace_back(key, (*this)[key].ToData(depth + 1, size));
    }
    // Text keys decide the form: a table that has any becomes a record, and its array part is left
    // out. An empty table becomes an empty list.
    if (!members.empty()) return JsonValue(std::move(members));

    JsonValue::List elements;
    for (int index = 1, count = Count(); index <= count; ++index)
        elements.push_back((*this)[index].ToData(depth + 1, size));
    return JsonValue(std::move(elements));
}

std::unique_ptr<ScriptVM> Script::CreateVirtualMachine() {
    return std::make_unique<ScriptLuaVM>();
}

} // namespace orvane::kernel
