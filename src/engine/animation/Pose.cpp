/*
 * Combines, reads and writes the bends of joints, where whatever the data or a pose leaves out
 * counts as at rest.
 */
#include "engine/animation/Pose.h"

#include <fmt/format.h>

#include "engine/data/Data.h"
#include "engine/data/Forms.h"

// A bend at rest changes nothing here. Turns are added angle by angle, not combined as rotations.
Bend Bend::With(const Bend& other) const {
    return {move + other.move, turn + other.turn, scale * other.scale, opacity * other.opacity};
}

static void ReadBend(Bend& bend, const Value& from, Reading& how) {
    for (auto& [key, value] : from.AsMap()) {
        if (key == "move") {
            bend.move = ReadAs<glm::vec3>(value);
        } else if (key == "turn") {
            bend.turn = ReadAs<glm::vec3>(value);
        } else if (key == "scale") {
            bend.scale = ReadAs<glm::vec3>(value);
        } else if (key == "opacity") {
            bend.opacity = ReadAs<float>(value);
        } else if (key == "squash") {
            // A height of 0.25 gives a width of 2, and 0.25 * 2 * 2 is again 1. The minimum of
            // 0.01 keeps the root and the division valid and limits the width to 10. Of `scale`
            // and `squash`, the one read later wins.
            float height = ReadAs<float>(value), width = 1 / std::sqrt(std::max(height, 0.01f));
            bend.scale = {width, height, width};
        } else {
            how.Problem(value, fmt::format("a joint has no \"{}\"", key));
        }
    }
}

Type Describe<Bend>::Make() {
    Type type = described::Common<Bend>(Type::Kind::Custom, "bend");
    type.read = [](void* place, const Value& from, Reading& how) {
        auto& bend = *static_cast<Bend*>(place) = Bend();
        if (!from.IsNull()) ReadBend(bend, from, how);
    };
    type.write = [](const void* place) {
        auto& bend = *static_cast<const Bend*>(place);
        // A squash is written as the scale it resulted in.
        return Value(Value::Map{{"move", Write(bend.move)},
                                {"turn", Write(bend.turn)},
                                {"scale", Write(bend.scale)},
                                {"opacity", bend.opacity}});
    };
    return type;
}

const Bend& Pose::At(std::string_view name) const {
    static const Bend rest;
    for (auto& joint : joints)
        if (joint.name == name) return joint.bend;
    return rest;
}

const Pose& Pose::AtRest() {
    // The single instance gives all bodies at rest the same address, as the caching of pictures
    // needs.
    static const Pose rest;
    return rest;
}
