/*
 * Tweens four numbers with the shared value tween, which gets the tween's own node as its target.
 */
#include "game/framework/tween/TweenVector4.h"

#include "engine/scene/Attributes.h"

namespace orvane {

void TweenVector4::Initialize(Callback<Vec4> callback, Vec4 start, Vec4 end, const Tween::Param& parameters) {
    rateUpdateCallback = std::move(callback);
    Configure(GetNode(), start, end, parameters);
}

Vec4 TweenVector4::ReadValue(const Attributes& attributes, std::string_view name) const {
    const std::span<const float> numbers = attributes.Numbers(name);
    if (numbers.empty() || numbers.size() > 4) attributes.Report(name, "must be one to four numbers");
    // Numbers left out count as 0: `1 2` gives (1, 2, 0, 0). Those after the fourth are reported
    // and not used.
    const auto at = [&](std::size_t index) { return index < numbers.size() ? numbers[index] : 0; };
    return {at(0), at(1), at(2), at(3)};
}

} // namespace orvane
