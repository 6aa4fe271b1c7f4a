/*
 * Fills records and plain values from JSON text by walking a `Shape` table next to the parsed
 * document. `ReadDocument` checks and parses the text, then hands the root to a callback, in which
 * a `RecordReader` descends through records, lists, optionals and maps down to the number, flag
 * and text helpers. Those return false and leave the target alone when a value does not fit; the
 * containers mostly ignore that, so one bad member does not spoil the rest. Too much memory ends
 * the reading with an exception, which becomes the returned error, as do broken syntax and an
 * unfit root.
 */
#include "engine/base/Parsing.h"
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"

#include <fmt/format.h>
#include <simdjson.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <limits>

namespace orvane {
namespace {

using Element = simdjson::dom::element;
using Type = simdjson::dom::element_type;
using Kind = Shape::Kind;

// Refuses what the target cannot hold instead of wrapping it: 300 for a one-byte unsigned member
// gives nothing, so the member keeps its default, while 255 passes. Floating targets take any
// whole number, rounded if need be.
template <class Number, class Whole> std::optional<Number> FromWhole(Whole whole) {
    if constexpr (std::is_integral_v<Number>)
        if (!std::in_range<Number>(whole)) return std::nullopt;
    return static_cast<Number>(whole);
}

// Whole targets lose the fraction towards zero, so 2.9 becomes 2 and -0.5 becomes 0. The bound of
// 2^63 comes first because casting a larger real to `std::int64_t` is undefined; `FromWhole` then
// checks the narrower type. A real too large for `float`, such as 1e39, is refused as well.
template <class Number> std::optional<Number> FromReal(double real) {
    if constexpr (std::is_integral_v<Number>)
        return std::abs(real) < 0x1p63 ? FromWhole<Number>(static_cast<std::int64_t>(real)) : std::nullopt;
    else
        return std::abs(real) <= std::numeric_limits<Number>::max() ? std::optional<Number>(real) : std::nullopt;
}

// The unchecked getters are allowed here because each case has just established the type. Null,
// arrays and objects give nothing.
template <class Number> std::optional<Number> ToNumber(Element json) {
    switch (json.type()) {
    case Type::INT64: return FromWhole<Number>(json.get_int64().value_unsafe());
    case Type::UINT64: return FromWhole<Number>(json.get_uint64().value_unsafe());
    case Type::DOUBLE: return FromReal<Number>(json.get_double().value_unsafe());
    case Type::BOOL: return static_cast<Number>(json.get_bool().value_unsafe());
    case Type::STRING: return ParseNumber<Number>(json.get_string().value_unsafe());
    default: return std::nullopt;
    }
}

template <class Number> bool ReadNumber(Element json, void* value) {
    const auto number = ToNumber<Number>(json);
    if (number) std::memcpy(value, &*number, sizeof(Number)); // The value may be an enum.
    return number.has_value();
}

// The shape gives only size and signedness, so the caller passes the four types of one signedness
// and the size selects among them. One byte is the remaining case.
template <class Byte, class Short, class Int, class Long> bool ReadWhole(Element json, void* value, std::size_t size) {
    switch (size) {
    case sizeof(Int): return ReadNumber<Int>(json, value);
    case sizeof(Long): return ReadNumber<Long>(json, value);
    case sizeof(Short): return ReadNumber<Short>(json, value);
    default: return ReadNumber<Byte>(json, value);
    }
}

// Goes through `double` so that a fraction counts as set: 0.5 is true, whereas a whole type would
// cut it to 0.
bool ReadFlag(Element json, bool& flag) {
    const auto number = ToNumber<double>(json);
    if (number) flag = *number != 0;
    return number.has_value();
}

// Numbers and flags are printed from their parsed value, not copied from the text, so 1.50 arrives
// as "1.5" and true as "true".
bool ReadText(Element json, std::string& text) {
    if (json.is_string())
        text = json.get_string().value_unsafe();
    else if (json.is_number() || json.is_bool())
        text = simdjson::minify(json);
    else
        return false;
    return true;
}

// `size` is stored with the array and costs nothing, while `distance` walks over all elements; so
// the walk is left for counts where the stored one may be too low.
std::size_t CountElements(simdjson::dom::array array) {
    constexpr std::size_t saturated = 0xFFFFFF; // simdjson counts no further.
    return array.size() < saturated ? array.size() : std::distance(array.begin(), array.end());
}

// Make one for each document: its only state is the running total of memory, which must cover
// everything that the document becomes.
class RecordReader {
public:
    // False when the JSON value is of no use to that shape; `value` then is as it was.
    bool Read(Element json, void* value, const Shape& shape) {
        switch (shape.kind) {
        case Kind::Signed:
            return ReadWhole<std::int8_t, std::int16_t, std::int32_t, std::int64_t>(json, value, shape.size);
        case Kind::Unsigned:
            return ReadWhole<std::uint8_t, std::uint16_t, std::uint32_t, std::uint64_t>(json, value, shape.size);
        case Kind::Real:
            return shape.size == sizeof(float) ? ReadNumber<float>(json, value) : ReadNumber<double>(json, value);
        case Kind::Flag: return ReadFlag(json, *static_cast<bool*>(value));
        case Kind::Text: return ReadText(json, *static_cast<std::string*>(value));
        // Takes every kind, null included, so a null member replaces the default here, unlike with
        // the other kinds.
        case Kind::Any: *static_cast<JsonValue*>(value) = MakeValue(json); return true;
        case Kind::Record: return ReadRecord(json, static_cast<std::byte*>(value), shape.fields());
        case Kind::List: return ReadList(json, value, shape);
        case Kind::Optional: return ReadOptional(json, value, shape);
        case Kind::Map: return ReadMap(json, value, shape);
        }
        return false;
    }

private:
    // Of all that a document becomes: an empty record takes two letters of the text, but some hundred bytes of memory.
    static constexpr std::size_t mostMegabytes = 64;

    // Call it before the memory is taken, or the limit comes too late. The total only grows, even
    // when a value is replaced later. The exception passes through all levels of `Read` up to
    // `ReadDocument`.
    void TakeMemory(std::size_t bytes) {
        bytesMade += bytes;
        if (bytesMade > mostMegabytes << 20)
            throw std::length_error(fmt::format("the records take more than {} MB", mostMegabytes));
    }

    // The result may be shorter than asked for: five elements for an array of three give room for
    // three.
    std::span<std::byte> MakeElements(void* list, std::size_t count, const Shape& shape) {
        TakeMemory(count * shape.element->size);
        return shape.reset(list, count);
    }

    JsonValue MakeValue(Element json) {
        switch (json.type()) {
        case Type::BOOL: return JsonValue(json.get_bool().value_unsafe());
        case Type::INT64: return JsonValue(json.get_int64().value_unsafe());
        // The parser reports an unsigned number only above the signed range, and `JsonValue` has
        // no unsigned kind. So 9223372036854775808 becomes a `double` and may lose its last
        // digits.
        case Type::UINT64:
        case Type::DOUBLE: return JsonValue(json.get_double().value_unsafe());
        case Type::STRING: return JsonValue(std::string(json.get_string().value_unsafe()));
        case Type::ARRAY: {
            JsonValue::List list;
            for (const Element element : simdjson::dom::array(json)) {
                TakeMemory(sizeof(JsonValue));
                list.push_back(MakeValue(element));
            }
            return JsonValue(std::move(list));
        }
        case Type::OBJECT: {
            JsonValue::Object object;
            for (const auto [key, member] : simdjson::dom::object(json)) {
                TakeMemory(sizeof(JsonValue::Object::value_type));
                // A repeated key is kept twice, in the order of the text.
                object.emplace_back(key, MakeValue(member));
            }
            return JsonValue(std::move(object));
        }
        default: return {};
        }
    }

    // With fields a, b, c and keys b, c, a, the first key takes two comparisons and the others one
    // each, as `next` wraps around. An unknown key is compared with all fields, which brings
    // `next` back to where it was. Of a repeated key, the last usable value wins.
    bool ReadRecord(Element json, std::byte* record, std::span<const Field> fields) {
        simdjson::dom::object object;
        if (json.get(object)) return false;
        // Keys mostly come in the order of the fields, so the search begins behind the last one found.
        std::size_t next = 0;
        for (const auto [key, member] : object) {
            for (std::size_t tried = 0; tried < fields.size(); ++tried) {
                const Field& field = fields[next];
                if (++next == fields.size()) next = 0;
                if (field.name != key) continue;
                Read(member, record + field.offset, *field.shape);
                break;
            }
        }
        return true;
    }

    // Replaces the whole list, also by an empty one. An element that cannot be read still holds
    // its place with a default value, so [1,null,3] gives 1, 0, 3 and later elements keep their
    // index. The loop is bounded by the room, so what exceeds a fixed array is dropped.
    bool ReadList(Element json, void* list, const Shape& shape) {
        simdjson::dom::array array;
        if (json.get(array)) return false;
        const auto room = MakeElements(list, CountElements(array), shape);
        auto source = array.begin();
        for (std::size_t offset = 0; offset < room.size(); offset += shape.element->size, ++source)
            Read(*source, &room[offset], *shape.element);
        return true;
    }

    // Null leaves the optional as it was and does not empty it. Any other value replaces it: a
    // fresh element is made first, because the reader needs a place to write to, and is removed
    // again if the value is of no use.
    bool ReadOptional(Element json, void* optional, const Shape& shape) {
        if (json.is_null()) return false;
        if (!Read(json, MakeElements(optional, 1, shape).data(), *shape.element)) shape.reset(optional, 0);
        return true;
    }

    // Adds to the map: entries whose keys are not in the text stay. A key with an unusable value
    // still gets an entry, with a default value if it is new.
    bool ReadMap(Element json, void* map, const Shape& shape) {
        simdjson::dom::object object;
        if (json.get(object)) return false;
        constexpr std::size_t node = 64; // With its key.
        for (const auto [key, member] : object) {
            TakeMemory(node + shape.element->size);
            Read(member, shape.entry(map, key), *shape.element);
        }
        return true;
    }

    std::size_t bytesMade = 0;
};

// Throws at the first fault.
void Walk(simdjson::ondemand::value json, int depthLeft = 100) {
    // Bounds the recursion, so deep nesting cannot exhaust the stack.
    if (depthLeft == 0) throw simdjson::simdjson_error(simdjson::DEPTH_ERROR);
    using enum simdjson::ondemand::json_type;
    // The on-demand parser checks a value only when it is fetched, so the scalars are read and
    // their results thrown away.
    switch (json.type()) {
    case object:
        for (auto member : json.get_object()) Walk(member.value(), depthLeft - 1);
        break;
    case array:
        for (auto element : json.get_array()) Walk(element.value(), depthLeft - 1);
        break;
    case number: json.get_double().value(); break;
    case string: json.get_string().value(); break;
    case boolean: json.get_bool().value(); break;
    case null: break;
    }
}

// The fast parser does not say where it failed, so a broken text is walked once more, step by step.
std::string DescribeFault(std::string_view json, simdjson::error_code error) {
    // The on-demand parser reads somewhat past the end, so it needs a padded copy. `place` points
    // into this copy, not into `json`.
    const simdjson::padded_string text(json);
    simdjson::ondemand::parser parser;
    simdjson::ondemand::document document;
    const char* place = nullptr;
    if (!parser.iterate(text).get(document)) {
        try {
            Walk(document.get_value());
        } catch (const simdjson::simdjson_error&) {
            // The document now stands at the fault.
        }
        // No location means that the parser ran out of text, as with a missing bracket, so the
        // fault counts as being at the end.
        if (document.current_location().get(place)) place = text.data() + text.size();
    }
    // If even `iterate` failed there is no place to name, and the message goes without a line.
    if (!place) return simdjson::error_message(error);
    return fmt::format("line {}: {}", 1 + std::count(text.data(), place, '\n'), simdjson::error_message(error));
}

// Its buffers cost more than most texts do, so each thread keeps those of the longest up to here.
simdjson::dom::parser& KeptParser(std::size_t size) {
    thread_local simdjson::dom::parser parser;
    // Rounding up to a power of two, such as 5000 to 8192, spares a new allocation for each
    // slightly longer text.
    if (parser.capacity() < size) static_cast<void>(parser.allocate(std::bit_ceil(size))); // Or it fails as it parses.
    return parser;
}

// The checks and the parsing come before `readRoot`, so a broken text leaves the target untouched.
// When the memory limit stops the reading, the target keeps what was filled in until then.
std::expected<void, std::string> ReadDocument(std::string_view json,
                                              const std::function<bool(RecordReader&, Element)>& readRoot) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (json.starts_with(byteOrderMark)) json.remove_prefix(byteOrderMark.size());
    if (json.empty()) return std::unexpected("the text is empty");

    // The parser takes memory for each before a reader can count them. A comma comes before all but the first.
    constexpr std::ptrdiff_t mostValues = 1'000'000; // Master data of 20,000 rows has 214,000.
    // A text of at most a million bytes cannot hold more commas than that, so the usual text is
    // not counted. Commas inside strings count too, which makes this an upper estimate.
    if (std::ssize(json) > mostValues && std::ranges::count(json, ',') > mostValues)
        return std::unexpected(fmt::format("the text has more than {} values", mostValues));

    constexpr std::size_t longestUsual = 1 << 18; // Bytes.
    simdjson::dom::parser ownParser;
    // A long text gets a parser that is freed on return, so no thread holds on to large buffers.
    // `root` points into the parser, so `readRoot` must finish before the same thread parses
    // again.
    simdjson::dom::parser& parser = json.size() > longestUsual ? ownParser : KeptParser(json.size());
    Element root;
    if (const auto error = parser.parse(json.data(), json.size()).get(root))
        return std::unexpected(DescribeFault(json, error));
    try {
        RecordReader reader;
        if (!readRoot(reader, root)) return std::unexpected("the text holds another kind of value");
    } catch (const std::length_error& error) {
        return std::unexpected(error.what());
    }
    return {};
}

} // namespace

// `shape` must describe the very type behind `value`, since the reader casts by it. An unfit root
// is an error here, unlike an unfit member.
std::expected<void, std::string> ReadJson(std::string_view json, void* value, const Shape& shape) {
    return ReadDocument(json, [&](RecordReader& reader, Element root) { return reader.Read(root, value, shape); });
}

// Missing or unfit members are passed over; only a root that is no object is an error. All targets
// share one memory limit. Of a repeated key the lookup takes the first, whereas `ReadRecord` lets
// the last win.
std::expected<void, std::string> ReadJsonMembers(std::string_view json, std::initializer_list<JsonTarget> targets) {
    return ReadDocument(json, [&](RecordReader& reader, Element root) {
        for (const auto& [name, value, shape] : targets)
            if (Element member; !root[name].get(member)) reader.Read(member, value, *shape);
        return root.is_object();
    });
}

} // namespace orvane
