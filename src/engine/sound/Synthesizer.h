#pragma once

#include <algorithm>
#include <functional>
#include <glm/glm.hpp>
#include <string>
#include <vector>

struct Patch;

/// The volumes left and right for a sound from the side: -1 is left, 1 is right; in the middle, both are 1.
inline glm::vec2 FromSide(float side) {
    return {std::min(1.f, 1 - side), std::min(1.f, 1 + side)};
}

/// Makes sounds out of patches: pairs of samples, left and right, the loudest at 1.
class Synthesizer {
public:
    static constexpr int rate = 44100;  ///< samples a second
    using Samples = std::vector<glm::vec2>;

    /// `find` returns the sounds that tracks play; nullptr for one that it doesn't know.
    explicit Synthesizer(std::function<const Patch*(const std::string&)> find) : find(std::move(find)) {}

    /// Throws for a patch that can't be played.
    void Check(const Patch&) const;
    Samples Render(const Patch&) const;
    /// In seconds, without the echoes.
    double LengthOf(const Patch&) const;

private:
    std::function<const Patch*(const std::string&)> find;
};
