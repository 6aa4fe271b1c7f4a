/*
 * Turns the element's attributes and child links into a flat list, which is then searched by type
 * and number. Entries keep the order in which they were read, and this order decides between
 * duplicates.
 */
#include "game/battle/field/units/SkeletonEventLinkerParam.h"

#include "engine/base/FindOrNull.h"
#include "engine/base/Numbers.h"
#include "engine/scene/ElementType.h"

namespace orvane {

static const auto skeletonEventLinkerParamElement =
    ElementType::Behaviour<SkeletonEventLinkerParam>("SkeletonEventLinks");

auto SkeletonEventLinkerParam::GetEventLinkerParam(std::string_view type, int id) const -> const EventLinkerParam* {
    return FindIfOrNull(links, [&](const auto& link) { return link.id == id && link.type == type; });
}

void SkeletonEventLinkerParam::Read(const Attributes& attributes) {
    using enum TargetType;
    scale = attributes.Float("scale", scale);
    reach = attributes.Float("reach", reach);
    hit = attributes.String("hit");
    // One link becomes an entry for each of its numbers: numbers="1 2" gives two entries, with ids
    // 1 and 2, that share type, path and offset. Without a target it counts as Mine.
    for (const Attributes& link : attributes.Children())
        for (const float number : link.Numbers("numbers"))
            links.push_back({.type = link.String("type"),
                             .id = TruncateToInt(number),
                             .target = link.Choice("target", {{"mine", Mine}, {"enemy", Enemy}}, Mine),
                             .path = link.String("path"),
                             .offset = link.Vector("offset")});
}

} // namespace orvane
