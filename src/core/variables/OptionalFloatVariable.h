#pragma once

#include <optional>

#include "engine/base/Error.h"
#include "engine/data/Type.h"

enum class OptionalVariableType { None, Value };
NAMES(OptionalVariableType, None, Value)

/// A number that a row of the balance may leave out.
struct OptionalFloatVariable {
    OptionalVariableType type = OptionalVariableType::None;
    float value = 0;

    OptionalFloatVariable() = default;
    OptionalFloatVariable(float value) : type(OptionalVariableType::Value), value(value) {}
    OptionalFloatVariable(std::optional<float> from) {
        if (from) *this = *from;
    }

    bool HasValue() const { return type == OptionalVariableType::Value; }
    float Value() const {
        if (!HasValue()) throw Error("Type get value from OptionalFloatVariable with is None");
        return value;
    }
};

/// Reads {"type": 1, "value": 2.5}, as the balance has it, or the number alone, as the files in `content/` have it.
template <>
struct Describe<OptionalFloatVariable> {
    static Type Make();
};
