#pragma once

#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "engine/sound/Synthesizer.h"

/// A digital filter with two poles and two zeros, for both stereo channels.
class FilterStep {
public:
    FilterStep(double b0, double b1, double b2, double a0, double a1, double a2)
        : b0(b0 / a0), b1(b1 / a0), b2(b2 / a0), a1(a1 / a0), a2(a2 / a0) {}
    glm::dvec2 operator()(glm::dvec2 in) {
        glm::dvec2 out = b0 * in + first;
        first = b1 * in - a1 * out + second;
        second = b2 * in - a2 * out;
        return out;
    }

private:
    double b0, b1, b2, a1, a2;
    glm::dvec2 first{0}, second{0};
};

using Filters = std::vector<FilterStep>;
Filters EarFilter();            ///< weights each pitch by how loud people hear it: the K-weighting of ITU-R BS.1770
Filters LowCut(double hertz);   ///< lowers pitches below `hertz` by 48 dB for each octave
Filters HighCut(double hertz);  ///< lowers pitches above `hertz` by 48 dB for each octave

/// Measures the loudness of samples in LUFS, as ITU-R BS.1770 defines it. Keeps the power of each tenth of a second.
class Loudness {
public:
    explicit Loudness(Filters filters = EarFilter()) : filters(std::move(filters)) {}

    void Add(std::span<const glm::vec2>);
    /// Adds silence until this is as long as `other`.
    void CatchUp(const Loudness& other);

    /// The loudness between two tenths of a second. Pauses don't count.
    double Whole(std::size_t from = 0, std::size_t to = -1) const;
    /// The loudness of the loudest part that is `stretch` tenths of a second long. 4 gives the standard's momentary
    /// loudness, 30 its short-term loudness.
    double Loudest(std::size_t stretch, std::size_t from = 0, std::size_t to = -1) const;
    double Energy(std::size_t to = -1) const;

    std::vector<double> tenths;

private:
    static constexpr int tenth = Synthesizer::rate / 10;
    Filters filters;
    double power = 0;
    int count = 0;
};

/// The highest level of the continuous signal, in dB. Between two samples it may be higher than both.
double TruePeak(std::span<const glm::vec2>);
