#include "settings/catalogue/GameObjects.h"

#include <fmt/format.h>

#include "engine/base/Error.h"

std::shared_ptr<Ability> GameObjects::FindAbility(const std::string& id) const {
    for (auto& ability : runtimeAbilities)
        if (ability->id == id) return ability;
    throw Error(fmt::format("Ability {} not found", id));
}
