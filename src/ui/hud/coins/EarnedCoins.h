#pragma once

#include "core/variables/FloatVariable.h"
#include "engine/world/Component.h"

/// Makes the ResourceSlot of its object show the coins earned in this battle so far: the cleared sections' share of the
/// level's coins. They are paid with the battle's result.
class EarnedCoins : public Component {
public:
    void OnCreate() override;

    FIELDS(EarnedCoins)

private:
    Routine CountWhenCoinsArrive(int sectionsWon);
    void Count(int sectionsWon);

    std::shared_ptr<FloatVariable> earned = std::make_shared<FloatVariable>();
};
