#pragma once

#include "engine/data/JsonValue.h"
#include "engine/data/Shape.h"
#include "sample/server/SampleServer.h"

namespace orvane::sample {

// The JSON of a record of that shape, turned into that kind of nonsense at every depth.
JsonValue Distort(const JsonValue& record, const Shape& shape, Nonsense nonsense);

} // namespace orvane::sample
