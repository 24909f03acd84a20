#include "engine/base/Time.h"

#include <chrono>

static const auto programStart = std::chrono::steady_clock::now();

double Time::SinceProgramStart() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - programStart).count();
}

std::int64_t Time::WallClock() const {
    using namespace std::chrono;
    if (!wallStart) return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
    return wallStart + std::int64_t((real - wallStartReal) * 1000);
}

void Time::SetWallClock(std::int64_t milliseconds) {
    wallStart = milliseconds;
    wallStartReal = real;
}

void Time::Advance(float seconds) {
    realDelta = seconds;
    delta = seconds * scale;
    real += realDelta;
    game += delta;
    ++frame;
}
