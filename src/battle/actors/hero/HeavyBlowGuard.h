#pragma once

#include <vector>

#include "battle/actors/combat/Combat.h"
#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// Spares the hero what would kill him before his player can react. Of all that hits him within a second, only a large
/// part of his health counts in full, and half of what goes beyond. After a single blow that is so heavy, an ability
/// protects him for a moment.
class HeavyBlowGuard : public Component {
public:
    void OnStart() override;

private:
    struct Blow {
        double at;  // in the battle's time
        float points;
    };
    float Limit() const { return hero->hp.InitialValue * part; }
    int Softened(int points);

    Ref<Combat> hero;
    std::vector<Blow> latest;  // those of the last second
    bool isHeavy = false;      // the blow that hits him now
    std::shared_ptr<Ability> ability;
    float part = 0.25f;  // of his full health

public:
    FIELDS(HeavyBlowGuard, ability, part)
};
