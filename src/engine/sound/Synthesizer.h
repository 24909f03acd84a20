#pragma once

#include <algorithm>
#include <functional>
#include <glm/glm.hpp>
#include <string>
#include <vector>

struct Patch;

/// Returns the volume on the left and on the right. `side` is -1 for left and 1 for right; in the middle, both are 1.
inline glm::vec2 FromSide(float side) {
    return {std::min(1.f, 1 - side), std::min(1.f, 1 + side)};
}

/// Renders sounds from patches, as pairs of samples (left and right). The loudest sample is always 1.
class Synthesizer {
public:
    static constexpr int rate = 44100;  ///< number of samples a second
    using Samples = std::vector<glm::vec2>;

    /// `find` must return the sound with a given name, which a track plays as its instrument, or nullptr if there is
    /// none.
    explicit Synthesizer(std::function<const Patch*(const std::string&)> find) : find(std::move(find)) {}

    /// Throws if the patch is invalid.
    void Check(const Patch&) const;
    Samples Render(const Patch&) const;
    /// Returns the length in seconds, without echoes.
    double LengthOf(const Patch&) const;

private:
    std::function<const Patch*(const std::string&)> find;
};
