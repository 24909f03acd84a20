#pragma once

#include <memory>
#include <vector>

#include "core/variables/FloatVariable.h"
#include "engine/world/Object.h"

class Combat;

/// Marks a fighter who has no health of his own. Whatever one of them loses or gains, the `hp` of all shows at once.
class SharedHealth : public Component {
public:
    static void Share(const std::vector<Combat*>&, float health);
    /// The same for all who share it; for anybody else, his own.
    static const IFloatVariable& PoolOf(const Combat&);

    FIELDS(SharedHealth)

private:
    void Join(Combat&, std::shared_ptr<IFloatVariable>);
    std::shared_ptr<IFloatVariable> pool;
};
