#pragma once

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// After a hit that costs the hero a large part of his health, an ability protects him for a moment. So two heavy blows
/// at once don't kill him before his player can react.
class HeavyBlowGuard : public Component {
public:
    void OnStart() override;

private:
    std::shared_ptr<Ability> ability;
    float part = 0.2f;  // of his full health

public:
    FIELDS(HeavyBlowGuard, ability, part)
};
