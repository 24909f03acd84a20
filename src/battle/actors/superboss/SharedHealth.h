#pragma once

#include <memory>
#include <vector>

#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

class Combat;

/// Marks a fighter that shares its health with others: what one of them loses or gains changes the `hp` of all.
class SharedHealth : public Component {
public:
    static void Share(const std::vector<Combat*>&, float health);
    /// The shared health of such a fighter, or the own `hp` of any other.
    static const IFloatVariable& PoolOf(const Combat&);

    FIELDS(SharedHealth)

private:
    void Join(Combat&, std::shared_ptr<IFloatVariable>);
    std::shared_ptr<IFloatVariable> pool;
};
