#pragma once

#include "engine/base/Log.h"

namespace orvane {

// Lines of information under the utility library's tag. A null pointer is passed over.
class LogUtil {
public:
    template <class T> static void Log(const T& value) {
        if constexpr (std::is_pointer_v<T>)
            if (!value) return;
        if constexpr (std::is_pointer_v<T> && !std::is_convertible_v<T, const char*>)
            Log(*value);
        else
            orvane::Log::Info("[Orvane.Xo] {}", value);
    }

    // Only in development builds.
    template <class T> static void DebugLog([[maybe_unused]] const T& value) {
#ifdef ORVANE_DEVELOPMENT
        Log(value);
#endif
    }
};

} // namespace orvane
