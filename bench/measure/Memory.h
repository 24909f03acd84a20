#pragma once

#include <cstddef>
#include <map>
#include <string>

/// Counts heap blocks. Every object, routine and subscription has one.
struct Memory {
    static inline std::size_t allocated = 0;  ///< blocks allocated since the program began

    static double ResidentMegabytes();

    /// While one exists, every new heap block is remembered until it is freed.
    struct Tracing {
        Tracing();
        ~Tracing();
    };
    /// How many of the remembered blocks there are of each kind. Objects with virtual functions are counted by class,
    /// all others by the address of the code that allocated them, which `addr2line -Cfie benchmarks` names.
    static std::map<std::string, int> Kinds();
};
