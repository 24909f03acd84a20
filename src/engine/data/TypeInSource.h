#pragma once

#include "engine/data/Type.h"

/// For records that contain hundreds of others: their Type is compiled only once, in a source file, and not in every
/// file that uses it. Write TYPE_IN_SOURCE below the record, and TYPE_OF_THIS_SOURCE in its source file.
#define TYPE_IN_SOURCE(Class) \
    template <>               \
    const ::Type& TypeOf<Class>();
#define TYPE_OF_THIS_SOURCE(Class)                                 \
    template <>                                                    \
    const ::Type& TypeOf<Class>() {                                \
        static const ::Type type = ::described::MakeType<Class>(); \
        return type;                                               \
    }
