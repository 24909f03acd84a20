#pragma once

#include <vector>

#include "engine/data/Type.h"

/// A smooth line through points, written as `[[0, 0], [0.3, 1.2], [1, 1]]`: a time and the value there. It never swings
/// beyond its points, and outside of them it stands still.
class Curve {
public:
    struct Point {
        float time = 0, value = 0;
    };

    Curve() = default;
    Curve(std::initializer_list<Point> points) : Curve(std::vector(points)) {}
    /// In the order of their times. Throws when they aren't.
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
