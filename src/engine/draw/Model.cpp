/*
 * Completes a loaded model by deriving right joints, holders and mirrored parts from the left
 * ones, then logs names that don't fit.
 */
#include "engine/draw/Model.h"

#include <fmt/format.h>

#include "engine/base/Log.h"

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

void Model::OnLoad() {
    // Only missing joints are added, so content can set its own right side.
    for (auto& [joint, at] : OrderedMap(joints))
        if (auto right = RightOf(joint); !joints.contains(right)) joints[right] = {-at.x, at.y, at.z};
    for (auto& [joint, holder] : OrderedMap(hold))
        if (auto right = RightOf(joint); !hold.contains(right)) hold[right] = RightOf(holder);
    // The count is taken first: the copies are marked as mirrored too, and would be copied without
    // end.
    for (std::size_t i = 0, count = parts.size(); i < count; ++i)
        if (parts[i].mirrored) parts.push_back(Mirrored(parts[i]));
    // Checked last, so that derived joints count.
    for (auto& part : parts)
        if (!part.on.empty() && !joints.contains(part.on))
            Log::Error(fmt::format("{}.Model.yaml: a part lies on \"{}\", which is no joint", Name(), part.on));
    for (auto& [joint, holder] : hold)
        if (!joints.contains(joint) || !joints.contains(holder))
            Log::Error(fmt::format("{}.Model.yaml: {} can't hold {}: one of them is no joint", Name(), holder, joint));
}
