/*
 * Turns polylines into outlines that can be filled to draw a thick line. Pen::Trace first cuts a
 * line into dashes if there are any, then gives each piece to a Tracer, which appends its outlines
 * to the shared `edges`. Tracer walks along a piece twice, the second time in reverse, and so
 * needs code for just one side: Corner joins two legs there, and End adds the cap.
 */
#include "engine/draw/vector/Pen.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <numeric>

namespace {

/// Creates the outline of a line: follows one side of the line, goes around its end, and returns along the other side.
class Tracer {
public:
    // A chord of s radians is about radius * s² / 8 away from the circle, which gives the step for
    // the tolerance. For a radius of 8 pixels it is 0.2, so a round cap gets 16 pieces.
    Tracer(const Pen& pen, float radius, std::vector<Polyline>& edges)
        : pen(pen), radius(radius), roundStep(std::min(std::sqrt(8 * curveTolerance / radius), 0.8f)), edges(edges) {}

    void Trace(Polyline line) {
        if (line.points.size() == 1) line = {{line.points[0], line.points[0] + glm::vec2(0.01f, 0)}};  // becomes a dot
        for (bool isWayBack : {false, true}) {
            // An open line gets one outline that goes around it. A closed line gets two, one for
            // each side and in opposite directions, so that they cancel out in the middle and
            // leave it empty.
            if (!isWayBack || line.closed) edges.emplace_back().points.reserve(line.points.size() * 3);
            Side(line);
            std::ranges::reverse(line.points);
        }
    }

private:
    struct Leg {
        Leg(glm::vec2 from, glm::vec2 to)
            : length(std::max(glm::distance(from, to), 1e-6f)), way((to - from) / length) {}
        glm::vec2 Aside() const { return {way.y, -way.x}; }
        float length;
        glm::vec2 way;
    };

    void Add(glm::vec2 middle, glm::vec2 out) { edges.back().points.push_back(middle + out * radius); }

    void Side(const Polyline& line) {
        auto& points = line.points;
        const std::size_t count = points.size();
        Leg before = line.closed ? Leg(points.back(), points[0]) : Leg(points[0], points[1]);
        for (std::size_t i = line.closed ? 0 : 1; i < (line.closed ? count : count - 1); ++i) {
            Leg after(points[i], points[i + 1 < count ? i + 1 : 0]);
            Corner(points[i], before, after);
            before = after;
        }
        if (!line.closed) End(points.back(), before);
    }

    void Corner(glm::vec2 at, const Leg& before, const Leg& after) {
        const float cos = glm::dot(before.way, after.way), sin = glm::dot(before.Aside(), -after.way);
        const bool isInside = sin < 0;
        // The point where the outlines of both legs meet, and its distance from the corner along the legs.
        const glm::vec2 tip = (before.Aside() + after.Aside()) / std::max(1 + cos, 1e-6f);
        // From a leg to the right into a leg down, cos is 0 and sin is 1, so `tip` is 1, -1 and a
        // miter needs one point, 1.41 radii from the corner. On the inside, that point is used
        // only if it uses up no more than half of the shorter leg.
        const float along = radius * std::abs(sin) / std::max(1 + cos, 1e-6f);
        const bool isTipGood = isInside                       ? along <= std::min(before.length, after.length) / 2
                               : pen.join == Pen::Join::Miter ? glm::length(tip) <= longestMiter
                                                              : along * 2 <= roundStep * radius;
        // When the line turns back on itself, 1 + cos is almost 0 and the tip is useless.
        if (isTipGood && cos > -0.999f) return Add(at, tip);
        Add(at, before.Aside());
        if (isInside) Add(at, {0, 0});
        if (!isInside && pen.join == Pen::Join::Round) Round(at, before.Aside(), std::atan2(std::abs(sin), cos));
        Add(at, after.Aside());
    }

    void End(glm::vec2 at, const Leg& last) {
        const glm::vec2 beyond = pen.cap == Pen::Cap::Square ? last.way : glm::vec2(0);
        Add(at, beyond + last.Aside());
        if (pen.cap == Pen::Cap::Round) Round(at, last.Aside(), glm::pi<float>());
        Add(at, beyond - last.Aside());
    }

    /// Adds the points of a round corner, except for the first and the last one.
    void Round(glm::vec2 at, glm::vec2 out, float sweep) {
        const float pieces = std::ceil(sweep / roundStep);
        if (!(pieces > 1)) return;
        const float cos = std::cos(sweep / pieces), sin = std::sin(sweep / pieces);
        for (float i = 1; i < pieces; ++i) Add(at, out = glm::mat2(cos, sin, -sin, cos) * out);
    }

    static constexpr float longestMiter = 4;
    const Pen& pen;
    float radius, roundStep;  // roundStep: radians between two points of a round corner
    std::vector<Polyline>& edges;
};

// Even turns are dashes, odd ones are gaps, and `left` is what remains of the current turn, also
// around corners. Lengths 3 and 2 on a line of 10 give dashes from 0 to 3 and from 5 to 8. With an
// odd number of lengths, dashes and gaps swap roles in each repetition. The lengths must not all
// be 0, or the inner loop wouldn't end.
std::vector<Polyline> DashesOf(const Polyline& line, const std::vector<float>& lengths, float scale) {
    std::vector<Polyline> dashes{{{line.points[0]}}};
    std::size_t turn = 0;
    float left = lengths[0] * scale;
    for (std::size_t i = 1; i < line.points.size() + line.closed; ++i) {
        glm::vec2 from = line.points[i - 1], to = line.points[i % line.points.size()];
        for (; glm::distance(from, to) > left; left = lengths[++turn % lengths.size()] * scale) {
            from += glm::normalize(to - from) * left;
            turn % 2 ? dashes.push_back({{from}}) : dashes.back().Extend(from);
        }
        left -= glm::distance(from, to);
        if (turn % 2 == 0) dashes.back().Extend(to);
    }
    return dashes;
}

}  // namespace

std::vector<Polyline> Pen::Trace(const std::vector<Polyline>& lines, float scale) const {
    std::vector<Polyline> edges;
    if (!(width * scale > 0.01f)) return edges;
    Tracer tracer(*this, std::min(width * scale / 2, 1e4f), edges);
    // Shorter patterns are drawn as a solid line. This also keeps empty lists and lists of zeros
    // away from DashesOf.
    const bool isDashed = std::reduce(dashes.begin(), dashes.end()) * scale > 0.5f;
    for (auto& line : lines)
        if (isDashed)
            for (auto& dash : DashesOf(line, dashes, scale)) tracer.Trace(std::move(dash));
        else
            tracer.Trace(line);
    return edges;
}
