#pragma once

#include <vector>

#include "battle/actors/combat/Combat.h"
#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// Gives the player time to react before heavy blows kill the hero. Of the damage that he takes within a second, as
/// much as a `part` of his full health counts fully, and the rest half. A single blow of at least that much also starts
/// an ability that protects him for a moment.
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
