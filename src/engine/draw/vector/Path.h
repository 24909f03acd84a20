#pragma once

#include <glm/glm.hpp>
#include <string_view>
#include <vector>

/// Points connected by straight lines. Two consecutive points are never equal.
struct Polyline {
    std::vector<glm::vec2> points;
    bool closed = false;

    /// Adds a point, unless it is equal to the last one.
    void Extend(glm::vec2);
};

/// Lines and curves that can be drawn in any size.
class Path {
public:
    /// Reads the attribute `d` of an SVG path. Throws an Error if it is invalid.
    static Path Read(std::string_view steps);

    void MoveTo(glm::vec2 point) { steps.push_back({Step::Move, point}); }
    void LineTo(glm::vec2 point) { steps.push_back({Step::Line, point}); }
    void CurveTo(glm::vec2 firstControl, glm::vec2 secondControl, glm::vec2 end);
    /// Adds an arc of an ellipse. The columns of `axes` are the half axes of the ellipse. The arc begins at the angle
    /// `from`, where the path must end already, and goes on for `sweep` radians.
    void Arc(glm::vec2 centre, const glm::mat2& axes, float from, float sweep);
    /// Adds a line back to the last MoveTo.
    void Close() { steps.push_back({Step::Close, {}}); }
    /// Call this after the last step if the path is kept: frees the memory that was reserved for more steps.
    void Finish() { steps.shrink_to_fit(); }

    /// Converts the path to straight lines, so short that curves look smooth.
    std::vector<Polyline> InPixels(const glm::mat3x2& toPixels) const;

private:
    struct Step {
        enum Kind { Move, Line, ControlPoint, Close } kind;  // a curve consists of two control points and a Line
        glm::vec2 point;
    };
    std::vector<Step> steps;
};

/// The greatest distance between a curve and the straight lines that replace it, in pixels.
constexpr float curveTolerance = 0.04f;
