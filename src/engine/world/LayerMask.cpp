/*
 * Converts between a list of layer names in content and a mask with one bit per layer number.
 */
#include "engine/world/LayerMask.h"

#include "engine/world/Layers.h"

Type Describe<LayerMask>::Make() {
    Type type = described::Common<LayerMask>(Type::Kind::Custom, "layers");
    type.read = [](void* place, const Value& from, Reading&) {
        // Filled separately, so that the field keeps its old value if Named() throws for an
        // unknown name.
        LayerMask mask;
        for (auto& name : from.AsList()) mask.bits |= 1u << Layers::Named(name.AsText());
        *static_cast<LayerMask*>(place) = mask;
    };
    type.write = [](const void* place) -> Value {
        Value::List names;
        for (int layer = 0; layer < 32; ++layer)
            if (static_cast<const LayerMask*>(place)->bits >> layer & 1)
                names.emplace_back(std::string(Layers::NameOf(layer)));
        return names;
    };
    return type;
}
