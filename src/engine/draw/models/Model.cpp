/*
 * Completes a model when it is loaded, and computes where a pose puts its joints. OnLoad merges
 * the added pieces, then derives right joints and holders from the left ones before it copies
 * mirrored parts, because the checks that log unknown joints need the full set. PlaceOf follows
 * `hold` from joint to holder.
 */
#include "engine/draw/models/Model.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtx/transform.hpp>

#include "engine/animation/Pose.h"
#include "engine/base/Log.h"
#include "engine/draw/puppet/Cutout.h"
#include "engine/world/Placement.h"

static std::string RightOf(std::string joint) {
    if (joint.starts_with("left")) joint.replace(0, 4, "right");
    return joint;
}

static Model::Part Mirrored(Model::Part part) {
    part.on = RightOf(part.on);
    part.from.x = -part.from.x;
    if (part.to) part.to->x = -part.to->x;
    return part;
}

glm::mat4 Model::PlaceOf(const Pose& pose, const std::string& joint, int depth) const {
    auto* at = joints.Find(joint);
    // An unknown joint adds no transform. The limit on depth ends the recursion if joints hold
    // each other in a circle.
    if (!at || depth > 8) return glm::mat4(1);
    auto& bend = pose.At(joint);
    // Scales and turns around the joint's place at rest, not around the origin.
    glm::mat4 own = glm::translate(*at + bend.move) * glm::mat4_cast(FromAngles(bend.turn)) * glm::scale(bend.scale) *
                    glm::translate(-*at);
    auto* holder = hold.Find(joint);
    return holder ? PlaceOf(pose, *holder, depth + 1) * own : own;
}

Colour Model::Dyed(Colour colour) const {
    auto nearest = std::ranges::max_element(dyes, {}, [&](auto& dye) { return dye.Suits(colour); });
    return nearest == dyes.end() ? colour : nearest->On(colour);
}

void Model::OnLoad() {
    // Of two pieces with the same `after`, the later one lands closer to the group: a and b after
    // face give face, b, a.
    for (auto& piece : std::exchange(more, {})) {
        auto at = std::ranges::find(pieces, piece.after, &Piece::group);
        pieces.insert(at == pieces.end() ? at : at + 1, piece);
    }
    // Loops over a copy, since the body adds to `joints`. A right joint that is already given is
    // kept.
    for (auto& [joint, at] : OrderedMap(joints))
        if (auto right = RightOf(joint); !joints.contains(right)) joints[right] = {-at.x, at.y, at.z};
    for (auto& [joint, holder] : OrderedMap(hold))
        if (auto right = RightOf(joint); !hold.contains(right)) hold[right] = RightOf(holder);
    // The count is fixed and the flag cleared before copying, so that copies aren't mirrored
    // again.
    for (std::size_t i = 0, count = parts.size(); i < count; ++i)
        if (std::exchange(parts[i].mirrored, false)) parts.push_back(Mirrored(parts[i]));
    for (auto& part : parts)
        if (!part.on.empty() && !joints.contains(part.on))
            Log::Error(fmt::format("{}.Model.yaml: a part lies on \"{}\", which is no joint", Name(), part.on));
    // Runs after the merge, so that pieces from `more` get cutouts too.
    for (auto& piece : pieces) {
        if (auto group = drawing ? drawing->Group(piece.group) : nullptr)
            piece.cutout = std::make_shared<Cutout>(
                dyes.empty() ? group : group->Recoloured([this](Colour colour) { return Dyed(colour); }));
        else
            Log::Error(fmt::format("{}.Model.yaml: its drawing has no group \"{}\"", Name(), piece.group));
        if (!piece.on.empty() && !joints.contains(piece.on))
            Log::Error(fmt::format("{}.Model.yaml: a piece hangs on \"{}\", which is no joint", Name(), piece.on));
    }
    for (auto& [joint, holder] : hold)
        if (!joints.contains(joint) || !joints.contains(holder))
            Log::Error(fmt::format("{}.Model.yaml: {} can't hold {}: one of them is no joint", Name(), holder, joint));
}
