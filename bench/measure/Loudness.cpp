/*
 * Turns stereo samples into one mean power for each tenth of a second, so that the loudness of a
 * range can be computed later without the samples. Add() sends samples through the filters and
 * fills `tenths`; Whole() and Loudest() average these over overlapping stretches, and convert to a
 * logarithmic scale only afterwards. The filters keep their state between calls, so samples must
 * be added in order. TruePeak() works on the raw samples alone.
 */
#include "measure/Loudness.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <numeric>
#include <utility>

static constexpr double pi = std::numbers::pi;

Filters EarFilter() {
    // The two stages of the K-weighting, for any sample rate. The first raises high pitches, as a listener's head does;
    // the second lowers low pitches, which people hear less loudly.
    double k = std::tan(pi * 1681.974450955533 / Synthesizer::rate), q = 0.7071752369554196;
    double high = std::pow(10, 3.999843853973347 / 20), band = std::pow(high, 0.4996667741545416);
    FilterStep head(high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k, 1 + k / q + k * k,
                    2 * (k * k - 1), 1 - k / q + k * k);
    k = std::tan(pi * 38.13547087602444 / Synthesizer::rate), q = 0.5003270373238773;
    double a0 = 1 + k / q + k * k;
    // FilterStep divides by a0, so the first three values become 1, -2 and 1. Their sum is 0,
    // which removes a constant offset entirely.
    return {head, {a0, -2 * a0, a0, a0, 2 * (k * k - 1), 1 - k / q + k * k}};
}

/// A Butterworth filter of the eighth order, which removes the pitches below `hertz` if `low`, or else those above it.
static Filters Cut(double hertz, bool low) {
    Filters steps;
    double k = std::tan(pi * hertz / Synthesizer::rate);
    // Each step has one pair of the eight poles; only the damping differs.
    for (double part : {1, 3, 5, 7}) {
        double damping = 2 * std::cos(pi * part / 16) * k, a0 = 1 + damping + k * k;
        double b0 = low ? 1 : k * k, b1 = low ? -2 : 2 * k * k;
        steps.emplace_back(b0, b1, b0, a0, 2 * (k * k - 1), 1 - damping + k * k);
    }
    return steps;
}

Filters LowCut(double hertz) {
    return Cut(hertz, true);
}

Filters HighCut(double hertz) {
    return Cut(hertz, false);
}

void Loudness::CatchUp(const Loudness& other) {
    if (tenths.size() < other.tenths.size()) {
        // The unfinished tenth is closed as if silence filled its rest. With 2 tenths here and 5
        // in `other`, the third gets this power and the last two get 0.
        tenths.push_back(std::exchange(power, 0) / tenth);
        tenths.resize(other.tenths.size());
    }
    count = other.count;
}

void Loudness::Add(std::span<const glm::vec2> samples) {
    for (glm::dvec2 sample : samples) {
        for (auto& filter : filters) sample = filter(sample);
        power += glm::dot(sample, sample);
        if (++count < tenth) continue;
        tenths.push_back(power / tenth);
        power = 0, count = 0;
    }
}

static double Lufs(double power) {
    // The tiny addend keeps the logarithm finite: silence gives about -120.7.
    return -0.691 + 10 * std::log10(power + 1e-12);
}

static std::vector<double> Stretches(const std::vector<double>& tenths, std::size_t length, std::size_t from,
                                     std::size_t to) {
    std::vector<double> powers;
    to = std::min(to, tenths.size());
    // A range shorter than `length` becomes a single stretch. The max() keeps the unsigned
    // difference from wrapping if `from` isn't below `to`; the result is then empty.
    length = std::min(length, std::max(to, from + 1) - from);
    for (auto i = from; i + length <= to; ++i)
        powers.push_back(std::accumulate(&tenths[i], &tenths[i] + length, 0.0) / double(length));
    return powers;
}

double Loudness::Whole(std::size_t from, std::size_t to) const {
    auto blocks = Stretches(tenths, 4, from, to);
    // Erases from the shared `blocks`, so the second gate works on what the first has left. With
    // equally many blocks at -20 and -50, the first mean is about -23, the gate -33, and the
    // result -20.
    auto mean = [&](double gate) {
        std::erase_if(blocks, [&](double power) { return Lufs(power) < gate; });
        return std::accumulate(blocks.begin(), blocks.end(), 0.0) / double(std::max<std::size_t>(blocks.size(), 1));
    };
    double loud = Lufs(mean(-70));
    return Lufs(mean(loud - 10));
}

double Loudness::Loudest(std::size_t stretch, std::size_t from, std::size_t to) const {
    auto blocks = Stretches(tenths, stretch, from, to);
    return blocks.empty() ? -120 : Lufs(*std::ranges::max_element(blocks));
}

double Loudness::Energy(std::size_t to) const {
    return std::accumulate(tenths.begin(), tenths.begin() + std::ptrdiff_t(std::min(to, tenths.size())), 0.0);
}

double TruePeak(std::span<const glm::vec2> samples) {
    constexpr int reach = 8, parts = 4;
    std::array<std::array<float, 2 * reach>, parts> between{};
    for (int part = 0; part < parts; ++part)
        for (int i = 0; i < 2 * reach; ++i) {
            // `way` is the distance from the wanted point, which lies `part` quarters of a sample
            // after sample `at + 7`. Part 0 yields that sample itself.
            double way = i - reach + 1 - double(part) / parts, window = std::cos(pi * way / (2 * reach));
            between[part][i] = float(way == 0 ? 1 : std::sin(pi * way) / (pi * way) * window * window);
        }
    float peak = 0;
    for (std::size_t at = 0; at + 2 * reach <= samples.size(); ++at)
        for (auto& weights : between) {
            glm::vec2 sum{0};
            for (std::size_t i = 0; i < weights.size(); ++i) sum += weights[i] * samples[at + i];
            peak = std::max({peak, std::abs(sum.x), std::abs(sum.y)});
        }
    // Fewer than 16 samples leave the peak at 0, which gives -180 dB.
    return 20 * std::log10(peak + 1e-9);
}
