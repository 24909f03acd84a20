/*
 * Builds the run-time descriptions of the glm vectors, which are read and written as lists of
 * floats. One template serves all three sizes; each Make() only picks the vector type.
 */
#include "engine/data/Forms.h"

#include <fmt/format.h>

#include "engine/base/Error.h"
#include "engine/data/Data.h"

template <class V>
static Type VectorType() {
    Type type = described::Common<V>(Type::Kind::Custom, "vector");
    type.read = [](void* place, const Value& from, Reading&) {
        auto& vector = *static_cast<V*>(place);
        if (from.IsNumber()) {
            // The constructor with one number fills all components: for a vec3, 2 becomes (2, 2,
            // 2).
            vector = V(float(from.AsNumber()));
            return;
        }
        auto& list = from.AsList();
        // The length must match exactly, so three numbers for a vec2 throw.
        if (int(list.size()) != V::length()) throw Error(fmt::format("{} numbers wanted", V::length()));
        for (int i = 0; i < V::length(); ++i) vector[i] = float(list[std::size_t(i)].AsNumber());
    };
    type.write = [](const void* place) -> Value {
        auto& vector = *static_cast<const V*>(place);
        Value::List list;
        for (int i = 0; i < V::length(); ++i) list.emplace_back(vector[i]);
        return list;
    };
    return type;
}

Type Describe<glm::vec2>::Make() {
    return VectorType<glm::vec2>();
}
Type Describe<glm::vec3>::Make() {
    return VectorType<glm::vec3>();
}
Type Describe<glm::vec4>::Make() {
    return VectorType<glm::vec4>();
}
