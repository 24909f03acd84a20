#pragma once

#include "engine/behaviour/TreeTask.h"

/// Adds `value` to a variable: `IncInt: {shadedValue: $Round, value: 1}`.
class IncInt : public TreeTask {
public:
    TaskStatus OnTick() override;

private:
    Shared<int> shadedValue, value;

public:
    FIELDS(IncInt, shadedValue, value)
};

/// Compares `integer1 % mod` with `integer2`, for something that happens only every few rounds. Fails while `mod` is 0.
class IntModComparison : public TreeTask {
public:
    enum class Operation { LessThan, LessThanOrEqualTo, EqualTo, NotEqualTo, GreaterThanOrEqualTo, GreaterThan };

    void Check() const override;
    TaskStatus OnTick() override;

private:
    bool Holds(long long left, long long right) const;

    Operation operation = Operation::LessThan;
    Shared<int> integer1, mod, integer2;

public:
    FIELDS(IntModComparison, operation, integer1, mod, integer2)
};
NAMES(IntModComparison::Operation, LessThan, LessThanOrEqualTo, EqualTo, NotEqualTo, GreaterThanOrEqualTo, GreaterThan)
