#pragma once

#include <glm/glm.hpp>
#include <string_view>
#include <vector>

/// Points with straight lines between them, none twice in a row.
struct Polyline {
    std::vector<glm::vec2> points;
    bool closed = false;

    /// From its last point to this one, unless it is there already.
    void Extend(glm::vec2);
};

/// Lines and curves in any size.
class Path {
public:
    /// As the `d` of an SVG file has it. Throws an Error when it can't be read.
    static Path Read(std::string_view steps);

    void MoveTo(glm::vec2 point) { steps.push_back({Step::Move, point}); }
    void LineTo(glm::vec2 point) { steps.push_back({Step::Line, point}); }
    void CurveTo(glm::vec2 firstPull, glm::vec2 secondPull, glm::vec2 end);
    /// Along an ellipse whose half axes are the columns, from one angle on by so many radians. The pen is there
    /// already.
    void Arc(glm::vec2 centre, const glm::mat2& axes, float from, float sweep);
    /// Back to where it was last moved.
    void Close() { steps.push_back({Step::Close, {}}); }

    /// So finely that nobody sees the corners.
    std::vector<Polyline> InPixels(const glm::mat3x2& toPixels) const;

private:
    struct Step {
        enum Kind { Move, Line, Pull, Close } kind;  // a curve is two pulls and a line
        glm::vec2 point;
    };
    std::vector<Step> steps;
};

/// By so much of a pixel a straight line may miss the curve that it stands for.
constexpr float curveTolerance = 0.04f;
