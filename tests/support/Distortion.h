#pragma once

#include "engine/data/JsonValue.h"
#include "engine/data/Shape.h"

namespace orvane::test {

// Answers that are well-formed and make no sense. The call runs as usual.
enum class Nonsense { LargestNumbers, SmallestNumbers, EmptyLists, UnknownIds };

// The JSON of a record of that shape, turned into that kind of nonsense at every depth.
JsonValue Distort(const JsonValue& record, const Shape& shape, Nonsense nonsense);

} // namespace orvane::test
