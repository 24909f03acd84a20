#pragma once

#include "core/variables/FloatVariable.h"
#include "engine/world/Component.h"

/// Lets the counter beside it show what this battle has brought so far: the share of the level's coins that the
/// sections behind the hero are worth. They are paid with the result.
class EarnedCoins : public Component {
public:
    void OnCreate() override;

    FIELDS(EarnedCoins)

private:
    Routine CountWhenTheyArrive(int sectionsWon);
    void Count(int sectionsWon);

    std::shared_ptr<FloatVariable> earned = std::make_shared<FloatVariable>();
};
