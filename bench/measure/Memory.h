#pragma once

#include <cstddef>
#include <map>
#include <string>

/// Counts the allocated heap blocks. Every object, routine and subscription is a heap block of its own.
struct Memory {
    static inline std::size_t allocated = 0;  ///< heap blocks allocated since the program began

    static double ResidentMegabytes();

    /// While a Tracing exists, every new heap block is remembered until it is freed.
    struct Tracing {
        Tracing();
        ~Tracing();
    };
    /// Counts the remembered blocks by kind. The kind of an object with virtual functions is its class. For all other
    /// blocks, it is the address of the code that allocated them; `addr2line -Cfie benchmarks` names that code.
    static std::map<std::string, int> Kinds();
};
