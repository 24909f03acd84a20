#include "engine/draw/puppet/PuppetLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/world/Placement.h"

namespace {

const float backWithin = 50;     // the back is shown up to so many degrees from looking straight away from the viewer
const float widestTurn = 48;     // the most degrees by which the front or the back is rotated sideways
const float depthRises = 0.42f;  // how far a point moves up the screen for each unit away from the viewer
const float overtakes = 0.21f;   // a piece that rotation moves forwards by more than this covers the others
const float shortest = 0.6f;     // a limb that points at the viewer is drawn with at least this part of its length

/// The direction in which a puppet looks, as seen by the viewer. Joints called `right…` are on the right of the screen
/// from the front and from behind, as in the drawing, unless a `handed` puppet is mirrored.
struct Facing {
    Facing(const Model& model, glm::vec3 turn) {
        float heading = std::remainder(turn.y, 360.f);
        isBack = !model.facesViewer && std::abs(heading) <= backWithin;
        isMirrored = model.handed && heading < -20 && heading > -160;
        float off = isBack ? heading : std::copysign(180 - std::abs(heading), heading);
        aside = glm::radians(std::clamp(off * 0.7f, -widestTurn, widestTurn)) * (isMirrored ? -1.f : 1.f);
        float away = isBack ? 1 : -1, sin = std::sin(aside), cos = std::cos(aside);
        upright = glm::mat3({glm::mix(1.f, cos, 0.6f), 0, -away * sin}, {0, 1, 0}, {sin, 0, away * cos});
        // Flat pieces look wrong when they lean, so small angles are reduced. A puppet that falls down leans fully.
        float lean = turn.x * std::min(0.35f + std::abs(turn.x) / 130, 1.f);
        toView = upright * glm::mat3_cast(FromAngles({lean, 0, turn.z}));
    }
    bool isBack, isMirrored;
    float aside;
    glm::mat3 upright, toView;  // to coordinates of the viewer: x to the right, y up, z away
};

bool PoseNames(const Pose& pose, const std::string& joint) {
    return std::ranges::any_of(pose.joints, [&](auto& one) { return one.name == joint && one.bend != Bend(); });
}

bool IsSeen(const Model::Piece& piece, const Stance& stance, const Facing& facing) {
    auto shows = [&](const std::string& expression) {
        return (stance.isDazed && expression == "daze") || PoseNames(*stance.pose, expression);
    };
    return piece.cutout && piece.side != (facing.isBack ? Model::Side::Front : Model::Side::Back) &&
           (piece.with.empty() || shows(piece.with)) && !shows(piece.without);
}

/// Rotates and stretches the vector `drawn` so that it becomes `seen`. The width at right angles to it doesn't change.
glm::mat2 Aligning(glm::vec2 drawn, glm::vec2 seen) {
    if (glm::length(drawn) < 1e-3f || glm::length(seen) < 1e-3f) return glm::mat2(1);
    float stretch = std::clamp(glm::length(seen) / glm::length(drawn), shortest, 1.1f);
    glm::vec2 from = glm::normalize(drawn), to = glm::normalize(seen);
    return glm::mat2(to * stretch, {-to.y, to.x}) * glm::transpose(glm::mat2(from, {-from.y, from.x}));
}

/// How far away from the viewer a point of the drawing is. The pieces of the back are drawn as seen from behind, so
/// their z points away from the viewer.
float DrawnAway(const Model::Piece& piece, glm::vec3 point) {
    return piece.side == Model::Side::Back ? point.z : -point.z;
}

LaidPiece LayPiece(const Model& model, const Model::Piece& piece, const Pose& pose, const Facing& facing, float unit) {
    glm::mat4 place = glm::mat4(facing.toView) * model.PlaceOf(pose, piece.on);
    auto carried = [&](glm::vec3 point) {
        glm::vec3 moved = place * glm::vec4(point, 1);
        return glm::vec2(moved.x, moved.y + (moved.z - DrawnAway(piece, point)) * depthRises);
    };
    glm::vec2 from = carried(piece.from);
    glm::mat2 turn;
    if (piece.to) {
        turn = Aligning(*piece.to - piece.from, carried(*piece.to) - from);
    } else {
        glm::vec3 up = piece.steady ? facing.toView * (FromAngles(pose.At(piece.on).turn) * glm::vec3(0, 1, 0))
                                    : glm::vec3(place[1]);
        float narrowed = glm::mix(1.f, std::cos(facing.aside), piece.printed ? 0.55f : 0.2f);
        turn = Aligning({0, 1}, {up.x, up.y + up.z * depthRises}) * glm::mat2(narrowed, 0, 0, 1);
    }
    glm::mat2 toScreen(facing.isMirrored ? -unit : unit, 0, 0, -unit);
    glm::mat2 whole = toScreen * turn * glm::mat2(1, 0, 0, -1) / model.drawnUnit;
    return {&piece, {whole[0], whole[1], toScreen * (from - turn * glm::vec2(piece.from))}};
}

}  // namespace

std::vector<LaidPiece> LayOutPuppet(const Model& model, const Stance& stance, float unit) {
    Facing facing(model, stance.turn);
    std::vector<std::pair<float, LaidPiece>> ranked;
    for (auto& piece : model.pieces) {
        if (!IsSeen(piece, stance, facing)) continue;
        // The order of the pieces depends on the puppet's rotation only. Otherwise, a pose could bring a cloak in front
        // of its wearer.
        float nearer = DrawnAway(piece, piece.from) - (facing.upright * piece.from).z;
        float rank = std::abs(nearer) > overtakes ? nearer : 0;
        if (piece.printed && !ranked.empty()) rank = ranked.back().first;
        ranked.push_back({rank, LayPiece(model, piece, *stance.pose, facing, unit)});
    }
    std::ranges::stable_sort(ranked, {}, &std::pair<float, LaidPiece>::first);
    std::vector<LaidPiece> laid;
    for (auto& [rank, piece] : ranked) laid.push_back(piece);
    return laid;
}
