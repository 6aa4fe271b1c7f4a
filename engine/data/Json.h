#pragma once

// Records from and to JSON. A record is a plain struct whose field names are the keys (a key that is a C++ keyword is
// spelt with a trailing underscore); see Record.h for the one line that it needs. Members may be `bool`, numbers, enums
// (as numbers), `std::string`, records, `JsonValue`, and `std::vector`, `std::array`, `std::optional`, `Shared` or
// `std::map<std::string, ...>` of these.
//
// Reading forgives everything but broken JSON. Unknown members are ignored. Numbers, flags and texts are converted into
// each other where that makes sense; a member that is missing, null, out of range or of another kind keeps its default.

#include "engine/data/Shape.h"

#include <expected>

namespace orvane {

// The error says what is wrong and, where that is known, in which line.
std::expected<void, std::string> ReadJson(std::string_view json, void* value, const Shape& shape);
std::string WriteJson(const void* value, const Shape& shape);

// A member of a JSON object, and where it is to go.
struct JsonTarget {
    std::string_view name;
    void* value;
    const Shape* shape;
};
// For an object whose members belong to several records.
std::expected<void, std::string> ReadJsonMembers(std::string_view json, std::initializer_list<JsonTarget> targets);

// Overwrites the members that the text names.
template <class T> std::expected<void, std::string> ReadJson(std::string_view json, T& value) {
    return ReadJson(json, &value, shapeOf<T>);
}

template <class T> std::expected<T, std::string> FromJson(std::string_view json) {
    T value{};
    if (auto read = ReadJson(json, value); !read) return std::unexpected(std::move(read.error()));
    return value;
}

// Members come in the order of their declaration, without spaces; absent ones are left out.
template <class T> std::string ToJson(const T& value) {
    return WriteJson(&value, shapeOf<T>);
}

// Takes over the members of like name, sharing nothing. It makes a deep copy, or a record out of a `JsonValue`.
template <class To, class From> To ConvertRecord(const From& from) {
    return FromJson<To>(ToJson(from)).value();
}

} // namespace orvane
