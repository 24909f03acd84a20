#pragma once

#include <ctime>

/// Processor time of this thread alone, which a busy machine changes less than real time.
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
