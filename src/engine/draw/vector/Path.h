#pragma once

#include <glm/glm.hpp>
#include <string_view>
#include <vector>

/// Points with straight lines between them, none twice in a row.
struct Polyline {
    std::vector<glm::vec2> points;
    bool closed = false;

    /// Adds a point, unless the line already ends there.
    void Extend(glm::vec2);
};

/// Lines and curves, independent of their size on the screen.
class Path {
public:
    /// Reads what the `d` of an SVG path holds. Throws an Error when it can't.
    static Path Read(std::string_view steps);

    void MoveTo(glm::vec2 point) { steps.push_back({Step::Move, point}); }
    void LineTo(glm::vec2 point) { steps.push_back({Step::Line, point}); }
    void CurveTo(glm::vec2 firstControl, glm::vec2 secondControl, glm::vec2 end);
    /// A part of an ellipse, whose half axes are the columns of `axes`: from one angle on, by so many radians. The path
    /// must already have reached its start.
    void Arc(glm::vec2 centre, const glm::mat2& axes, float from, float sweep);
    /// A line back to the last MoveTo.
    void Close() { steps.push_back({Step::Close, {}}); }

    /// The path as straight lines, so short that curves look smooth.
    std::vector<Polyline> InPixels(const glm::mat3x2& toPixels) const;

private:
    struct Step {
        enum Kind { Move, Line, ControlPoint, Close } kind;  // a curve is two control points and a Line
        glm::vec2 point;
    };
    std::vector<Step> steps;
};

/// How far a straight line may be from the curve that it replaces, in pixels.
constexpr float curveTolerance = 0.04f;
