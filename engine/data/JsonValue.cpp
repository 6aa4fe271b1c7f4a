/*
 * Answers questions about a JSON value without failing: each getter checks the kind held and
 * otherwise gives the fallback or a shared empty object. So lookups can be chained through members
 * that do not exist.
 */
#include "engine/data/JsonValue.h"

namespace orvane {
namespace {

// One for each type, living as long as the program, so that a reference can be returned even when
// nothing was found.
template <class T> const T& Nothing() {
    static const T nothing;
    return nothing;
}

} // namespace

JsonValue::JsonValue() = default;

JsonValue::JsonValue(Content content) : content(std::move(content)) {}

bool JsonValue::Flag(bool fallback) const {
    return Is<bool>() ? std::get<bool>(content) : fallback;
}

// A real is not converted, even 2.0; `Number` takes both kinds.
std::int64_t JsonValue::Integer(std::int64_t fallback) const {
    return Is<std::int64_t>() ? std::get<std::int64_t>(content) : fallback;
}

double JsonValue::Number(double fallback) const {
    if (Is<std::int64_t>()) return static_cast<double>(Integer());
    return Is<double>() ? std::get<double>(content) : fallback;
}

std::string_view JsonValue::Text(std::string_view fallback) const {
    return Is<std::string>() ? std::get<std::string>(content) : fallback;
}

const JsonValue::List& JsonValue::Elements() const {
    return Is<List>() ? std::get<List>(content) : Nothing<List>();
}

const JsonValue::Object& JsonValue::Members() const {
    return Is<Object>() ? std::get<Object>(content) : Nothing<Object>();
}

// Searches from the front, so the first of repeated keys wins.
const JsonValue& JsonValue::operator[](std::string_view key) const {
    for (const auto& [name, value] : Members())
        if (name == key) return value;
    return Nothing<JsonValue>();
}

const JsonValue& JsonValue::operator[](std::size_t index) const {
    return index < Elements().size() ? Elements()[index] : Nothing<JsonValue>();
}

} // namespace orvane
