#pragma once

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// Shows its `sign` only while the hero has the ability. So the Blades around him burn once his shots do.
class ShowsWith : public Component {
public:
    void OnFrame() override;

private:
    std::shared_ptr<Ability> ability;
    Ref<Object> sign;

public:
    FIELDS(ShowsWith, ability, sign)
};
