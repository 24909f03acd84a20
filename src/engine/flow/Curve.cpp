/*
 * Interpolates smoothly between points in time. The constructor checks the order of the points and
 * computes a slope for each, and At() combines these slopes with the values of the two points
 * around a time. Reading from data uses the same constructor, so unsorted data throws there too.
 */
#include "engine/flow/Curve.h"

#include "engine/base/Error.h"
#include "engine/data/Data.h"

static float SlopeBetween(const Curve::Point& a, const Curve::Point& b) {
    return (b.value - a.value) / (b.time - a.time);
}

// `points` is declared before `slopes` in the class, so its size is known when `slopes` is filled
// with zeros.
Curve::Curve(std::vector<Point> given) : points(std::move(given)), slopes(points.size()) {
    for (std::size_t i = 1; i < points.size(); ++i)
        if (points[i].time <= points[i - 1].time) throw Error("the points of a curve must follow each other in time");
    if (points.size() < 2) return;
    slopes.front() = SlopeBetween(points[0], points[1]);
    slopes.back() = SlopeBetween(points[points.size() - 2], points.back());
    for (std::size_t i = 1; i + 1 < points.size(); ++i) {
        // The harmonic mean stays near the flatter side: slopes of 1 and 3 give 2 * 3 / 4 = 1.5,
        // not 2.
        float before = SlopeBetween(points[i - 1], points[i]), after = SlopeBetween(points[i], points[i + 1]);
        // The slope is 0 at the highest and lowest points, so that the curve doesn't go beyond them.
        slopes[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}

float Curve::At(float time) const {
    if (points.empty()) return 0;
    if (time <= points.front().time) return points.front().value;
    if (time >= points.back().time) return points.back().value;
    // The time is before the last point here, so the search ends there at the latest.
    std::size_t i = 1;
    while (points[i].time <= time) ++i;
    auto &a = points[i - 1], &b = points[i];
    float width = b.time - a.time, t = (time - a.time) / width, rest = 1 - t;
    // This is the cubic Hermite form. Halfway, both values weigh 0.25 * 2 = 0.5, and the slopes
    // add width * (first - second) / 8.
    return rest * rest * ((1 + 2 * t) * a.value + t * width * slopes[i - 1]) +
           t * t * ((1 + 2 * rest) * b.value - rest * width * slopes[i]);
}

Type Describe<Curve>::Make() {
    Type type = described::Common<Curve>(Type::Kind::Custom, "curve");
    // Null gives an empty curve, for which At() returns 0.
    type.read = [](void* place, const Value& from, Reading&) {
        std::vector<Curve::Point> points;
        if (!from.IsNull())
            for (auto& point : from.AsList()) {
                auto pair = ReadAs<std::vector<float>>(point);
                if (pair.size() != 2) throw Error("a point of a curve is a time and a value");
                points.push_back({pair[0], pair[1]});
            }
        *static_cast<Curve*>(place) = Curve(std::move(points));
    };
    type.write = [](const void* place) {
        Value::List points;
        for (auto& point : static_cast<const Curve*>(place)->Points())
            points.push_back(Value::List{point.time, point.value});
        return Value(points);
    };
    return type;
}
