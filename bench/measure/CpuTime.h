#pragma once

#include <ctime>

/// Of this thread alone, so that a busy machine counts less.
inline double CpuMilliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

double MillisecondsOf(auto&& work) {
    double start = CpuMilliseconds();
    work();
    return CpuMilliseconds() - start;
}
