#pragma once

#include "engine/world/Object.h"

inline bool IsInLayerMask(const Object& object, unsigned layermask) {
    return layermask >> object.layer & 1;
}

template <class T>
T& GetOrAddComponent(Object& object) {
    auto* found = object.Find<T>();
    return found ? *found : object.Add<T>();
}
