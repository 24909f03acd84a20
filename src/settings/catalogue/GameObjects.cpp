#include "settings/catalogue/GameObjects.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "settings/catalogue/ConstantGameSettings.h"

std::shared_ptr<Ability> GameObjects::FindAbility(const std::string& id) const {
    for (auto& ability : runtimeAbilities)
        if (ability->id == id) return ability;
    throw Error(fmt::format("Ability {} not found", id));
}

std::shared_ptr<Ability> PreboostersTypeParser::Convert(const std::string& id) {
    for (auto& ability : Runtime::ConstantGameSettings().gameObjects->runtimeAbilities)
        if (ability->id == id) return ability;
    return nullptr;
}
