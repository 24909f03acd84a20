#pragma once

#include <memory>
#include <vector>

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// For trying out a hero: while G is held, the hero gets the abilities of the list, one in each frame. No scene of the
/// game uses it.
class ApplyAbilityByPress : public Component {
public:
    void OnFrame() override;

private:
    std::vector<std::shared_ptr<Ability>> list;
    std::size_t currentIndex = 0;

public:
    FIELDS(ApplyAbilityByPress, list)
};
