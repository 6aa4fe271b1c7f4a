/*
 * Walks a JSON record along its Shape and replaces values while the structure stays valid. Records
 * lead back into Distort, lists and optionals into their element's shape, so nested values are
 * reached too. The kind of nonsense decides what changes: extreme numbers, emptied lists or
 * unknown ids.
 */
#include "tests/support/Distortion.h"

#include <algorithm>
#include <limits>

namespace orvane::test {
namespace {

// Among extreme numbers the ids stay as they are, so that the client finds what the numbers belong to.
std::int64_t DistortNumber(std::int64_t number, const Shape& shape, std::string_view key, Nonsense nonsense) {
    // The largest signed number that fits the field: for 4 bytes the shift is 32, which leaves
    // 2147483647, and for 8 bytes it is 0.
    const std::int64_t largest = std::numeric_limits<std::int64_t>::max() >> (64 - 8 * shape.size);
    if (key == "id" || key.contains("_id")) return nonsense == Nonsense::UnknownIds ? largest : number;
    if (nonsense == Nonsense::LargestNumbers) return largest;
    // Gives the lowest value of the same width, -2147483648 for 4 bytes, without overflowing at 8.
    return nonsense == Nonsense::SmallestNumbers ? -largest - 1 : number;
}

JsonValue DistortMember(const JsonValue& value, const Shape& shape, std::string_view key, Nonsense nonsense) {
    switch (shape.kind) {
    case Shape::Kind::Signed: return JsonValue(DistortNumber(value.Integer(), shape, key, nonsense));
    case Shape::Kind::Real:
        if (nonsense != Nonsense::LargestNumbers && nonsense != Nonsense::SmallestNumbers) return value;
        // Close to the limit of a float, about 3.4e38, yet still finite in one.
        return JsonValue(nonsense == Nonsense::LargestNumbers ? 3e38 : -3e38);
    case Shape::Kind::Record: return Distort(value, shape, nonsense);
    case Shape::Kind::Optional: return DistortMember(value, *shape.element, key, nonsense);
    case Shape::Kind::List: {
        JsonValue::List list;
        if (nonsense != Nonsense::EmptyLists)
            for (const JsonValue& element : value.Elements())
                list.push_back(DistortMember(element, *shape.element, key, nonsense));
        return JsonValue(std::move(list));
    }
    default: return value;
    }
}

} // namespace

JsonValue Distort(const JsonValue& record, const Shape& shape, Nonsense nonsense) {
    const std::span<const Field> fields = shape.fields();
    JsonValue::Object members = record.Members();
    // Members that the shape doesn't know stay as they are.
    for (auto& [key, value] : members)
        if (const auto field = std::ranges::find(fields, key, &Field::name); field != fields.end())
            value = DistortMember(value, *field->shape, key, nonsense);
    return JsonValue(std::move(members));
}

} // namespace orvane::test
