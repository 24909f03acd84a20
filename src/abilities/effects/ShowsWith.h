#pragma once

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// Shows its `sign` only while the hero has the ability: on the Blades, which burn if his shots do.
class ShowsWith : public Component {
public:
    void OnFrame() override;

private:
    std::shared_ptr<Ability> ability;
    Ref<Object> sign;

public:
    FIELDS(ShowsWith, ability, sign)
};
