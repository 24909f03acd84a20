#pragma once

#include <cstdint>
#include <random>

/// The game's random numbers.
class Random {
public:
    void Seed(std::uint64_t seed) { engine.seed(seed); }
    int Range(int from, int below) {
        return below <= from ? from : int(from + std::int64_t(engine() % std::uint64_t(std::int64_t(below) - from)));
    }
    /// Returns a random number between `from` and `to`, both included.
    float Range(float from, float to) { return from + (to - from) * Part(); }
    /// Returns a random number between 0 and 1, both included.
    float Part() { return float(engine() >> 40) / float((1 << 24) - 1); }

private:
    static std::uint64_t Anything() {
        std::random_device device;
        return std::uint64_t(device()) << 32 | device();
    }
    std::mt19937_64 engine{Anything()};
};
