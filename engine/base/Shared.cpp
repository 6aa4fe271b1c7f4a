/*
 * Turns access through an empty pointer into an error naming its type.
 */
#include "engine/base/Shared.h"

#include "engine/base/Owner.h"

#include <stdexcept>

namespace orvane {

void ThrowAbsent(const std::type_info& type) {
    throw std::logic_error("went through an empty " + TypeName(type));
}

} // namespace orvane
