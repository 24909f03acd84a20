#pragma once

#include "engine/draw/vector/Ink.h"
#include "engine/draw/vector/Path.h"

/// Fills outlines with smooth edges. Each edge adds to the pixels that it crosses how much more is covered from there
/// to the right. Each row is then summed up from the left, and the brush is used where something is covered.
class Filler {
public:
    /// Which area is inside: all that the outlines wind around, or only what they wind around an odd number of times.
    enum class Rule { NonZero, EvenOdd };

    explicit Filler(const Dots& onto);
    void Fill(const std::vector<Polyline>& outlines, Rule, const Brush&);

private:
    struct Edge {
        glm::vec2 top, bottom;
        float winding;
    };
    struct Reach {
        int first, end;
    };
    void Note(const Edge&, int firstRow, int endRow);
    void NoteInRow(int row, float left, float right, float gain);
    void Sweep(int y, Rule, const Brush&);

    static constexpr int rowsAtOnce = 32;  // limits the memory for `gains`, however large the picture is
    Dots onto;
    int pitch;
    std::vector<Edge> edges;
    std::vector<float> gains;
    std::vector<std::uint32_t> covers;
    Reach noted[rowsAtOnce];
};
