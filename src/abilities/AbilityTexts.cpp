/*
 * Looks up texts by keys built from the ability's id: "Fire" gives "ability.Fire.title" and
 * "ability.Fire.description".
 */
#include "abilities/AbilityTexts.h"

#include "engine/Engine.h"
#include "engine/text/Terms.h"

std::string GetAbilityTitle(const std::string& id) {
    return Engine::Terms().Find("ability." + id + ".title");
}
std::string GetAbilityDescription(const std::string& id) {
    return Engine::Terms().Find("ability." + id + ".description");
}
