/*
 * Describes how margins are read from data and written back. Two values apply to opposite edges,
 * so [10, 20] gives 10 left and right, and 20 above and below.
 */
#include "engine/ui/layout/Margins.h"

#include "engine/data/Data.h"
#include "engine/data/Forms.h"

Type Describe<Margins>::Make() {
    Type type = described::Common<Margins>(Type::Kind::Custom, "margins");
    type.read = [](void* place, const Value& from, Reading&) {
        auto& margins = *static_cast<Margins*>(place);
        if (from.IsList() && from.AsList().size() == 4) {
            auto all = ReadAs<glm::vec4>(from);
            margins = {all.x, all.y, all.z, all.w};
        } else {
            auto both = ReadAs<glm::vec2>(from);
            margins = {both.x, both.y, both.x, both.y};
        }
    };
    type.write = [](const void* place) {
        auto& margins = *static_cast<const Margins*>(place);
        // The order must match the four values taken apart in read.
        return Write(glm::vec4(margins.left, margins.top, margins.right, margins.bottom));
    };
    return type;
}
