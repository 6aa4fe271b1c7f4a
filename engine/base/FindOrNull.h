#pragma once

#include <algorithm>
#include <functional>

namespace orvane {

// The first element with that value, as a pointer into the range; null when there is none.
//
//     if (const RoomMember* member = FindOrNull(members, actor, &RoomMember::actor)) Greet(*member);
template <std::ranges::forward_range Range, class Value, class Projection = std::identity>
constexpr auto* FindOrNull(Range& range, const Value& value, Projection projection = {}) {
    const auto found = std::ranges::find(range, value, std::move(projection));
    return found == std::ranges::end(range) ? nullptr : &*found;
}

// The same by a test.
template <std::ranges::forward_range Range, class Test> constexpr auto* FindIfOrNull(Range& range, Test test) {
    const auto found = std::ranges::find_if(range, std::move(test));
    return found == std::ranges::end(range) ? nullptr : &*found;
}

} // namespace orvane
