#include "settings/catalogue/GameObjects.h"

#include "core/Runtime.h"
#include "settings/catalogue/ConstantGameSettings.h"

std::shared_ptr<Ability> PreboostersTypeParser::Convert(const std::string& id) {
    for (auto& ability : Runtime::ConstantGameSettings().gameObjects->runtimeAbilities)
        if (ability->id == id) return ability;
    return nullptr;
}
