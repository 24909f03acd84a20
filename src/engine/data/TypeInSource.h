#pragma once

#include "engine/data/Type.h"

/// For the few records that hold hundreds of others: their tables are compiled once, in one source file, and not in
/// every file that reads or writes them. TYPE_IN_SOURCE stands below the record, TYPE_OF_THIS_SOURCE in its source
/// file.
#define TYPE_IN_SOURCE(Class) \
    template <>               \
    const ::Type& TypeOf<Class>();
#define TYPE_OF_THIS_SOURCE(Class)                                 \
    template <>                                                    \
    const ::Type& TypeOf<Class>() {                                \
        static const ::Type type = ::described::MakeType<Class>(); \
        return type;                                               \
    }
