/*
 * Reads the text of an SVG path and builds a Path from it. Read finds the next command letter, or
 * repeats the last one if more numbers follow, and Follow takes as many numbers as that command
 * needs. The pen position, the start of the current outline and the last control point are kept
 * between commands, because relative, closing and smooth commands depend on them.
 */
#include <cctype>
#include <glm/gtc/constants.hpp>
#include <utility>

#include "engine/draw/vector/Numbers.h"
#include "engine/draw/vector/Path.h"

namespace {

class PathReader {
public:
    explicit PathReader(std::string_view text) : numbers{text} {}

    Path Read() {
        for (char order = 0; numbers.Peek();) {
            if (!numbers.HasNumber()) {
                order = numbers.Peek();
                numbers.rest.remove_prefix(1);
            } else if (order == 'M' || order == 'm') {
                order = order == 'M' ? 'L' : 'l';  // further points after a move are lines; other commands repeat
            } else if (order == 'Z' || order == 'z') {
                // Z takes no numbers, so repeating it here would loop forever.
                throw Error("numbers follow the end of a path");
            }
            // Lower case letters come after upper case ones in ASCII and mean relative
            // coordinates. `origin` stays the same within one command, even when `pen` moves: "m1
            // 2 3 4" moves to 1, 2 and then draws a line to 4, 6.
            origin = order >= 'a' ? pen : glm::vec2(0);
            Follow(char(std::toupper(static_cast<unsigned char>(order))));
        }
        return std::move(path);
    }

private:
    glm::vec2 Point() { return origin + numbers.TakePoint(); }

    void Follow(char order) {
        const char before = std::exchange(lastOrder, order);
        // `lastControl` counts only if the command before was a curve of the same kind. Otherwise
        // the control point is the pen itself.
        auto mirroredAfter = [&](char a, char b) { return before == a || before == b ? 2.f * pen - lastControl : pen; };
        switch (order) {
            case 'M':
                return path.MoveTo(pen = start = Point());
            case 'L':
                return path.LineTo(pen = Point());
            case 'H':
                return path.LineTo(pen = {origin.x + numbers.Take(), pen.y});
            case 'V':
                return path.LineTo(pen = {pen.x, origin.y + numbers.Take()});
            case 'C':
                return CubicCurve(Point());
            case 'S':
                return CubicCurve(mirroredAfter('C', 'S'));
            case 'Q':
                return QuadraticCurve(Point());
            case 'T':
                return QuadraticCurve(mirroredAfter('Q', 'T'));
            case 'A':
                return Arc();
            case 'Z':
                // Relative commands after the end of an outline go on from its start.
                pen = start;
                return path.Close();
        }
        throw Error(fmt::format("a path can't go on before \"{:.20}\"", numbers.rest));
    }

    void CubicCurve(glm::vec2 first) {
        lastControl = Point();
        path.CurveTo(first, lastControl, pen = Point());
    }

    void QuadraticCurve(glm::vec2 pull) {
        const glm::vec2 from = std::exchange(pen, Point());
        // A quadratic curve equals the cubic one whose control points lie two thirds of the way
        // from each end to `pull`.
        path.CurveTo(glm::mix(from, pull, 2 / 3.f), glm::mix(pen, pull, 2 / 3.f), pen);
        lastControl = pull;
    }

    /// Reads an arc of an ellipse. Its centre is computed in coordinates in which the ellipse is a circle of radius 1.
    /// If the ellipse is too small to reach the end point, it is enlarged.
    void Arc() {
        const glm::vec2 radii = glm::abs(numbers.TakePoint());
        const float tilt = glm::radians(numbers.Take()), cos = std::cos(tilt), sin = std::sin(tilt);
        const bool isLarge = numbers.Take() != 0, isClockwise = numbers.Take() != 0;
        const glm::vec2 from = std::exchange(pen, Point());
        if (radii.x < 1e-6f || radii.y < 1e-6f || glm::distance(from, pen) < 1e-6f) return path.LineTo(pen);

        glm::mat2 axes(glm::vec2(cos, sin) * radii.x, glm::vec2(-sin, cos) * radii.y);
        // Half of the way from the end to the start, on the unit circle. The middle between both
        // points is 0, 0 here.
        glm::vec2 half = glm::inverse(axes) * (from - pen) / 2.f;
        const float growth = std::max(glm::length(half), 1.f);
        axes *= growth, half /= growth;
        // The centre lies at a right angle to `half`. If `half` is 0.6 long, `aside` is 1.333 and
        // the centre is 0.8 away, since 0.6² + 0.8² = 1.
        const float aside = std::sqrt(std::max(1 / glm::dot(half, half) - 1, 0.f)) * (isLarge == isClockwise ? -1 : 1);
        const glm::vec2 centre = glm::vec2(half.y, -half.x) * aside, first = half - centre;
        const float shortWay = 2 * std::asin(std::min(glm::length(half), 1.f));
        const float sweep = isLarge ? glm::two_pi<float>() - shortWay : shortWay;
        path.Arc((from + pen) / 2.f + axes * centre, axes, std::atan2(first.y, first.x), isClockwise ? sweep : -sweep);
    }

    Numbers numbers;
    Path path;
    glm::vec2 pen{0}, start{0}, origin{0}, lastControl{0};
    char lastOrder = 0;
};

}  // namespace

Path Path::Read(std::string_view steps) {
    return PathReader(steps).Read();
}
