/*
 * Writes values as compact JSON by walking their `Shape` tables and appending to a single string.
 * Records, lists and maps call `Write` again for their parts. A `JsonValue` is unpacked by the
 * `Put` overloads instead, which hand most contents back to `Write`, so both ways share the same
 * formatting.
 */
#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"

#include <simdjson.h>

#include <charconv>
#include <cmath>
#include <cstring>

namespace orvane {
namespace {

using Kind = Shape::Kind;

class JsonWriter {
public:
    void Write(const void* value, const Shape& shape) {
        switch (shape.kind) {
        case Kind::Flag: return Put(*static_cast<const bool*>(value));
        case Kind::Signed: return Whole<std::int8_t, std::int16_t, std::int32_t, std::int64_t>(value, shape.size);
        case Kind::Unsigned: return Whole<std::uint8_t, std::uint16_t, std::uint32_t, std::uint64_t>(value, shape.size);
        case Kind::Real: return shape.size == sizeof(float) ? Number<float>(value) : Number<double>(value);
        case Kind::Text: return Text(*static_cast<const std::string*>(value));
        case Kind::Any: return Put(*static_cast<const JsonValue*>(value));
        case Kind::Record: return Record(static_cast<const std::byte*>(value), shape.fields());
        case Kind::List: return List(shape.elements(value), *shape.element);
        case Kind::Optional: return Optional(shape.elements(value), *shape.element);
        case Kind::Map: return Map(value, shape);
        }
    }

    // Moves the text out, so the writer is finished after this.
    std::string Take() { return std::move(json); }

private:
    template <class T> void Number(const void* value) {
        T number;
        std::memcpy(&number, value, sizeof(T)); // The value may be an enum.
        // JSON has no infinity or NaN. They become null, at which a reader keeps the member's
        // default.
        if constexpr (std::is_floating_point_v<T>)
            if (!std::isfinite(number)) return Put(std::monostate());
        char digits[32];
        char* end = std::to_chars(digits, std::end(digits), number).ptr;
        // One without an exponent is read as a whole number, for which it may be too large.
        if constexpr (std::is_floating_point_v<T>)
            if (std::abs(number) >= T(0x1p63))
                end = std::to_chars(digits, std::end(digits), number, std::chars_format::scientific).ptr;
        json.append(digits, end);
    }

    template <class Byte, class Short, class Int, class Long> void Whole(const void* value, std::size_t size) {
        switch (size) {
        case sizeof(Int): return Number<Int>(value);
        case sizeof(Long): return Number<Long>(value);
        case sizeof(Short): return Number<Short>(value);
        default: return Number<Byte>(value);
        }
    }

    // One text that is not UTF-8 must not make the whole document unreadable; it loses its non-ASCII bytes.
    void Text(std::string_view text) {
        const bool valid = text.empty() || simdjson::validate_utf8(text);
        json += '"';
        // The letter must be unsigned: as a negative `char`, a byte of a UTF-8 sequence would pass
        // for a control character below.
        for (const unsigned char letter : text) {
            if (letter == '"' || letter == '\\')
                json += {'\\', char(letter)};
            else if (letter == '\n')
                json += "\\n";
            else if (letter < ' ')
                json += {'\\', 'u', '0', '0', char('0' + letter / 16), "0123456789abcdef"[letter % 16]};
            else
                json += valid || letter < 0x80 ? char(letter) : '?';
        }
        json += '"';
    }

    // An empty optional is skipped before the comma is set, so it leaves no trace. Names go out
    // without escaping because they are C++ identifiers.
    void Record(const std::byte* record, std::span<const Field> fields) {
        json += '{';
        for (const auto& [name, offset, shape] : fields) {
            if (shape->kind == Kind::Optional && shape->elements(record + offset).empty()) continue;
            Separate();
            json.append(1, '"').append(name).append("\":");
            Write(record + offset, *shape);
        }
        json += '}';
    }

    void List(std::span<const std::byte> elements, const Shape& shape) {
        json += '[';
        for (std::size_t offset = 0; offset < elements.size(); offset += shape.size) {
            Separate();
            Write(&elements[offset], shape);
        }
        json += ']';
    }

    // An empty one arrives here as an element of a list or map, or as the root. It is written as
    // null, so that the elements after it keep their places.
    void Optional(std::span<const std::byte> value, const Shape& shape) {
        value.empty() ? Put(std::monostate()) : Write(value.data(), shape);
    }

    void Map(const void* map, const Shape& shape) {
        json += '{';
        shape.visitEntries(map, [&](std::string_view key, const void* entry) { Member(key, entry, *shape.element); });
        json += '}';
    }

    // Keys of maps and objects are data, so they are escaped like any text.
    void Member(std::string_view key, const void* value, const Shape& shape) {
        Separate();
        Text(key);
        json += ':';
        Write(value, shape);
    }

    // A bracket stands last only when its container has just been opened, since a text ends with
    // its quote. In [1,2] the 1 follows the bracket and gets no comma, the 2 follows a digit and
    // gets one. Call it only inside a container, as `back` needs a letter to look at.
    void Separate() {
        if (json.back() != '{' && json.back() != '[') json += ',';
    }

    void Put(std::monostate) { json += "null"; }
    void Put(bool flag) { json += flag ? "true" : "false"; }
    void Put(const JsonValue& value) {
        std::visit([this](const auto& content) { Put(content); }, value.Get());
    }
    // Has its own overload because a list of pairs has no shape.
    void Put(const JsonValue::Object& object) {
        json += '{';
        for (const auto& [key, member] : object) Member(key, &member, shapeOf<JsonValue>);
        json += '}';
    }
    // Takes whole numbers, reals, texts and lists. A list's elements return through `Write` as
    // `Any`, which closes the circle for nested values.
    template <class T> void Put(const T& value) { Write(&value, shapeOf<T>); }

    std::string json;
};

} // namespace

std::string WriteJson(const void* value, const Shape& shape) {
    JsonWriter writer;
    writer.Write(value, shape);
    return writer.Take();
}

} // namespace orvane
