#pragma once

#include "engine/data/JsonValue.h"

#include <optional>

namespace orvane {

// JSON as an untyped tree, read leniently: commas may be missing or repeated, the three words may have any case, and
// what follows the first value is ignored. Records are read with engine/data/Json.h instead.
class LenientJson {
public:
    // A number without a "." is an integer. With `useFloat` the others are rounded to single precision. A fault gives
    // null; in a text or number that stands alone, the empty text or 0.
    static JsonValue Decode(std::string_view text, bool useFloat = false);
    // In ASCII. Nothing when a number is not finite.
    static std::optional<std::string> Encode(const JsonValue::Object& table);

    static void ParseErrorLog() {} // `Decode` keeps no cause that could be logged.
};

} // namespace orvane
