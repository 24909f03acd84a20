#pragma once

#include <memory>
#include <vector>

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// On a hero who is being tried out: while G is held he gets the abilities of the list, one a frame.
class ApplyAbilityByPress : public Component {
public:
    void OnFrame() override;

private:
    std::vector<std::shared_ptr<Ability>> list;
    std::size_t currentIndex = 0;

public:
    FIELDS(ApplyAbilityByPress, list)
};
