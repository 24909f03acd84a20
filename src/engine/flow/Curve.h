#pragma once

#include <vector>

#include "engine/data/Type.h"

/// A smooth function of time through given points, written as pairs of time and value: `[[0, 0], [0.3, 1.2], [1, 1]]`.
/// Between two points, the value stays between theirs. Before the first and after the last point, it is constant.
class Curve {
public:
    struct Point {
        float time = 0, value = 0;
    };

    Curve() = default;
    Curve(std::initializer_list<Point> points) : Curve(std::vector(points)) {}
    /// Throws if the points aren't sorted by time.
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
