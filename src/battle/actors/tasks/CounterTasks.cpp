/*
 * Counts in variables of a behaviour tree and tests the count by its remainder, as in 7 % 3 = 1.
 */
#include "battle/actors/tasks/CounterTasks.h"

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/base/Number.h"

TaskStatus IncInt::OnTick() {
    shadedValue.Set(WrappingSum(*shadedValue, *value));
    return TaskStatus::Success;
}

void IntModComparison::Check() const {
    // Only a fixed 0 can be refused here. A named variable may become 0 later, so OnTick() tests
    // it again.
    if (mod.name.empty() && *mod == 0) throw Error("mod must not be 0");
}

TaskStatus IntModComparison::OnTick() {
    // In long long, the lowest int % -1 can't overflow. The remainder has the sign of `integer1`:
    // -1 % 3 is -1, not 2.
    return Answer(*mod != 0 && Holds(static_cast<long long>(*integer1) % *mod, *integer2));
}

bool IntModComparison::Holds(long long left, long long right) const {
    switch (operation) {
        case Operation::LessThan:
            return left < right;
        case Operation::LessThanOrEqualTo:
            return left <= right;
        case Operation::EqualTo:
            return left == right;
        case Operation::NotEqualTo:
            return left != right;
        case Operation::GreaterThanOrEqualTo:
            return left >= right;
        case Operation::GreaterThan:
            return left > right;
    }
    return false;
}
