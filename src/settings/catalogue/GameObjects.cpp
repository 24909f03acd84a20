/*
 * Completes the catalogue's lists with assets that the file doesn't name, and finds abilities in
 * the result by id.
 */
#include "settings/catalogue/GameObjects.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "settings/catalogue/ConstantGameSettings.h"

template <class T>
static void AddOthers(std::vector<std::shared_ptr<T>>& listed, std::string_view type, auto isWanted) {
    for (auto& name : Engine::Assets().NamesOf(type)) {
        // An asset of another class casts to null and is skipped; one already listed is recognised
        // by its pointer, so listed entries keep their places and additions follow them.
        auto found = std::dynamic_pointer_cast<T>(Engine::Assets().Load(name, type));
        if (found && isWanted(*found) && !std::ranges::count(listed, found)) listed.push_back(std::move(found));
    }
}

void GameObjects::OnLoad() {
    AddOthers(runtimeAbilities, "AbilityNextGen", [](const Ability& ability) {
        return ability.canBeActiveAbility || !ability.icon.empty() || !ability.iconDrop.empty();
    });
    AddOthers(prefGear, "Gear", [](const Gear&) { return true; });
}

// The id must match exactly, and the first match wins.
std::shared_ptr<Ability> PreboostersTypeParser::Convert(const std::string& id) {
    for (auto& ability : Runtime::ConstantGameSettings().gameObjects->runtimeAbilities)
        if (ability->id == id) return ability;
    return nullptr;
}
