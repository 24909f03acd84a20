#pragma once

#include "engine/world/Template.h"
#include "meta/rewards/UnconventionalResourcesSettings.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/Gear.h"

/// The catalogue of everything that is made by its name.
class GameObjects : public Asset {
public:
    std::vector<std::shared_ptr<Template>> prefPlayers;  ///< the heroes, in the order in which players see them
    std::vector<std::shared_ptr<Ability>> runtimeAbilities;
    std::vector<std::shared_ptr<Gear>> prefGear;
    std::vector<std::shared_ptr<LootBoxView>> lootBoxesView;

    std::shared_ptr<Ability> FindAbility(const std::string& id) const;  ///< throws when there is none

    FIELDS(GameObjects, prefPlayers, runtimeAbilities, prefGear, lootBoxesView)
};
