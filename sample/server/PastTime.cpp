/*
 * Walks a record by its `Shape`, through fields and elements.
 */
#include "sample/server/PastTime.h"

namespace orvane::sample {

bool LeaveTheFuture(void* record, const Shape& shape, std::int64_t now) {
    // Told by the address of its shape, as kind and size are those of a plain integer.
    if (&shape == &shapeOf<PastTime>) {
        PastTime& time = *static_cast<PastTime*>(record);
        const bool isAhead = time > now;
        if (isAhead) time = now;
        return isAhead;
    }
    // `|=` still makes the call once this is true; `||` would skip it.
    bool wasAhead = false;
    auto* const bytes = static_cast<std::byte*>(record);
    if (shape.fields)
        for (const Field& field : shape.fields()) wasAhead |= LeaveTheFuture(bytes + field.offset, *field.shape, now);
    if (shape.elements)
        for (std::span rest = shape.elements(record); !rest.empty(); rest = rest.subspan(shape.element->size))
            wasAhead |= LeaveTheFuture(const_cast<std::byte*>(rest.data()), *shape.element, now);
    return wasAhead;
}

} // namespace orvane::sample
