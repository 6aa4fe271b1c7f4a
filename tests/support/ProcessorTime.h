#pragma once

#include <ctime>

namespace orvane::test {

// Seconds that this thread has worked. Unlike a clock's, they hardly depend on what else the machine does.
inline double ProcessorTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + time.tv_nsec * 1e-9;
}

} // namespace orvane::test
