/*
 * Finds the selected toggle by asking the members each time, so there is no stored choice that
 * could disagree with the toggles themselves.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Toggle.h"

namespace orvane {

namespace {
const auto toggleGroupElement = ElementType::Behaviour<ToggleGroup>("ToggleGroup");
}

Handle<Toggle> ToggleGroup::Selected() const {
    for (const Handle<Toggle>& member : members)
        if (member && member->IsOn()) return member;
    return nullptr;
}

void ToggleGroup::Read(const Attributes& attributes) {
    allowsNone = attributes.Bool("allowNone");
}

} // namespace orvane
