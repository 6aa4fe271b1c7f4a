#pragma once

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

namespace orvane {

// While one lives, the leak check overlooks what is allocated. Mesa never frees some of what it allocates for a
// context, nor the last texture that it drew into. It stands round driver calls only, so our own leaks still show.
#if __has_feature(address_sanitizer)
using DriverMemory = __lsan::ScopedDisabler;
#else
struct DriverMemory {};
#endif

} // namespace orvane
