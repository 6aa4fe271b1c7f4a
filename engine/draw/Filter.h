#pragma once

#include "engine/base/Color.h"
#include "engine/draw/DrawScope.h"

#include <memory>

namespace orvane {

class Batch;

struct FilterLook {
    float blur = 0;        // The radius, in units.
    Vec2 focus;            // The middle of the circle that stays sharp, from the node's pivot.
    float focusRadius = 0; // Of that circle. Within one more radius the blur grows to its full size.
    float saturation = 1;  // 0 is grey.
    Color tint;            // Multiplies.

    bool operator==(const FilterLook&) const = default;
};

// Blurs or recolours all at and below its node, which is drawn as one picture, in tree order, at the node's z.
// The picture is kept until the look or what it shows changes, so it suits backgrounds that stand still.
// It is cheapest when nothing is drawn under it. A filter inside another does nothing.
class Filter : public DrawScope {
public:
    Filter();
    ~Filter() override;

    const FilterLook& Look() const { return look; }
    void SetLook(const FilterLook& value) { look = value; }

    // How often the picture had to be filtered.
    int PassCount() const { return passCount; }

    void Read(const Attributes& attributes) override;
    void Enter(DrawState& state) override;
    // Adds the filtered picture of `content` to `batch`.
    void Apply(Batch content, Batch& batch);

private:
    struct Cache;

    FilterLook look;
    Transform toCanvas; // As it stood when the draw order was last collected.
    std::unique_ptr<Cache> cache;
    int passCount = 0;
};

} // namespace orvane
