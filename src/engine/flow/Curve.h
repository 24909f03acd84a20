#pragma once

#include <vector>

#include "engine/data/Type.h"

/// A smooth line through points, written as `[[0, 0], [0.3, 1.2], [1, 1]]`: a time and the value there. Its values
/// never go beyond those of the points around them, and stay the same before the first point and after the last.
class Curve {
public:
    struct Point {
        float time = 0, value = 0;
    };

    Curve() = default;
    Curve(std::initializer_list<Point> points) : Curve(std::vector(points)) {}
    /// Throws when the points aren't in the order of their times.
    explicit Curve(std::vector<Point> points);

    float At(float time) const;
    float operator()(float time) const { return At(time); }
    bool IsEmpty() const { return points.empty(); }
    const std::vector<Point>& Points() const { return points; }

private:
    std::vector<Point> points;
    std::vector<float> slopes;
};

template <>
struct Describe<Curve> {
    static Type Make();
};
