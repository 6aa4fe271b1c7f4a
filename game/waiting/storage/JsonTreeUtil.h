#pragma once

#include "engine/data/JsonValue.h"

namespace orvane {

// Tidies and prints the trees that `LenientJson` reads.
class JsonTreeUtil {
public:
    // Deep copies without the members that are null; a list keeps its nulls, and so its positions. With `doubleToLong`
    // numbers are cut to integers, toward zero; one that is too big for that throws.
    static JsonValue::Object HashtableToDictionary(const JsonValue::Object& table, bool doubleToLong);
    static JsonValue::List ArrayListToList(const JsonValue::List& list, bool doubleToLong);

    // An indented dump, one value a line. Elements and members come last first.
    static std::string ParseObject(const JsonValue& tree);
};

} // namespace orvane
