#include "game/waiting/storage/JsonTreeUtil.h"

namespace orvane {
namespace {

JsonValue Convert(const JsonValue& value, bool doubleToLong) {
    if (value.Is<JsonValue::Object>())
        return JsonValue(JsonTreeUtil::HashtableToDictionary(value.Members(), doubleToLong));
    if (value.Is<JsonValue::List>()) return JsonValue(JsonTreeUtil::ArrayListToList(value.Elements(), doubleToLong));
    if (!doubleToLong || !value.Is<double>()) return value;
    if (!(std::abs(value.Number()) < 0x1p63)) throw std::out_of_range("The number does not fit 64 bits");
    return JsonValue(static_cast<std::int64_t>(value.Number()));
}

std::string Headline(const JsonValue& value) {
    if (value.Is<JsonValue::List>()) return fmt::format("ArrayList({})", value.Elements().size());
    if (value.Is<JsonValue::Object>()) return fmt::format("HashTable({})", value.Members().size());
    if (value.Is<std::string>()) return std::string(value.Text());
    if (value.Is<bool>()) return fmt::to_string(value.Flag());
    if (value.Is<double>()) return fmt::to_string(value.Number());
    return value.IsNull() ? "null" : fmt::to_string(value.Integer());
}

void Dump(const JsonValue& value, std::size_t depth, std::string& text) {
    text += std::string(2 * depth, ' ') + Headline(value) + '\n';
    for (const JsonValue& element : value.Elements() | std::views::reverse) Dump(element, depth + 1, text);
    for (const auto& [key, member] : value.Members() | std::views::reverse) {
        Dump(JsonValue(key), depth + 1, text);
        Dump(member, depth + 2, text);
    }
}

} // namespace

JsonValue::Object JsonTreeUtil::HashtableToDictionary(const JsonValue::Object& table, bool doubleToLong) {
    JsonValue::Object dictionary;
    for (const auto& [key, value] : table)
        if (!value.IsNull()) dictionary.emplace_back(key, Convert(value, doubleToLong));
    return dictionary;
}

JsonValue::List JsonTreeUtil::ArrayListToList(const JsonValue::List& list, bool doubleToLong) {
    JsonValue::List converted;
    for (const JsonValue& element : list) converted.push_back(Convert(element, doubleToLong));
    return converted;
}

std::string JsonTreeUtil::ParseObject(const JsonValue& tree) {
    std::string text;
    Dump(tree, 0, text);
    return text;
}

} // namespace orvane
