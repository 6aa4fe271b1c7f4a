#pragma once

#include "engine/data/Shape.h"

namespace orvane::sample {

// When something happened that is stored, in seconds since 1970. Clocks go wrong, a player's own most of all, and may
// have dated it into the future. There it counts as now, from the first look at it on: otherwise it would block its
// player until that day comes. `Player` and `Areas` see to that for whoever calls.
class PastTime {
public:
    constexpr PastTime(std::int64_t seconds = 0) : seconds(seconds) {}
    constexpr operator std::int64_t() const { return seconds; }

private:
    std::int64_t seconds;
};

// Takes every `PastTime` in the record back to now that is later. Whether there was any.
bool LeaveTheFuture(void* record, const Shape& shape, std::int64_t now);
template <class Record> bool LeaveTheFuture(Record& record, std::int64_t now) {
    return LeaveTheFuture(&record, shapeOf<Record>, now);
}

} // namespace orvane::sample

template <> struct orvane::ShapeOf<orvane::sample::PastTime> {
    static consteval Shape Make() { return {.kind = Shape::Kind::Signed, .size = sizeof(std::int64_t)}; }
};
