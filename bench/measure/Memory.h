#pragma once

#include <cstddef>
#include <map>
#include <string>

/// What the program has asked of the heap. Whatever lives takes a piece of it: an object, a routine, a subscription.
struct Memory {
    static inline std::size_t asked = 0;  ///< pieces, since the program began

    static double ResidentMegabytes();

    /// While there is one, every new piece is remembered until it is given back.
    struct Tracing {
        Tracing();
        ~Tracing();
    };
    /// How many of the remembered pieces there are of each kind. One with virtual functions tells its class; the others
    /// go by the place that asked for them, which `addr2line -Cfie benchmarks` names.
    static std::map<std::string, int> Kinds();
};
