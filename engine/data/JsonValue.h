#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace orvane {

// Any JSON value, for data whose form no record describes: a member of several possible kinds, or a script's table on
// its way to `ConvertRecord`. Asking for the wrong kind gives the fallback or nothing.
class JsonValue {
public:
    using List = std::vector<JsonValue>;
    using Object = std::vector<std::pair<std::string, JsonValue>>; // In the order of the text.
    using Content = std::variant<std::monostate, bool, std::int64_t, double, std::string, List, Object>;

    JsonValue();
    explicit JsonValue(Content content);

    bool IsNull() const { return content.index() == 0; }
    bool IsNumber() const { return Is<std::int64_t>() || Is<double>(); }
    template <class Kind> bool Is() const { return std::holds_alternative<Kind>(content); }

    bool Flag(bool fallback = false) const;
    std::int64_t Integer(std::int64_t fallback = 0) const;
    double Number(double fallback = 0) const;
    std::string_view Text(std::string_view fallback = {}) const;
    const List& Elements() const;
    const Object& Members() const;

    // Null when there is no such member or element.
    const JsonValue& operator[](std::string_view key) const;
    const JsonValue& operator[](std::size_t index) const;

    const Content& Get() const { return content; }

private:
    Content content;
};

} // namespace orvane
