#pragma once

#include "engine/draw/vector/Ink.h"
#include "engine/draw/vector/Path.h"

/// Fills outlines with smooth edges. For each pixel that an edge crosses, it notes in `gains` how much the covered part
/// of the row increases from there to the right. Adding up a row from the left then gives the covered part of each
/// pixel, which is painted with the brush.
class Filler {
public:
    /// Which areas are inside: all that the outlines go around (NonZero), or only those that they go around an odd
    /// number of times (EvenOdd).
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

    static constexpr int rowsAtOnce = 32;  // limits the memory for `gains`, even for a high picture
    Dots onto;
    int pitch;
    std::vector<Edge> edges;
    std::vector<float> gains;
    std::vector<std::uint32_t> covers;
    Reach noted[rowsAtOnce];
};
