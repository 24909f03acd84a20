#pragma once

#include <memory>
#include <vector>

#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

class Combat;

/// Marks a fighter that shares its health with others: when one of them loses or gains health, the `hp` of all changes.
class SharedHealth : public Component {
public:
    static void Share(const std::vector<Combat*>&, float health);
    /// The shared health of a fighter that has one, or else the fighter's own `hp`.
    static const IFloatVariable& PoolOf(const Combat&);

    FIELDS(SharedHealth)

private:
    void Join(Combat&, std::shared_ptr<IFloatVariable>);
    std::shared_ptr<IFloatVariable> pool;
};
