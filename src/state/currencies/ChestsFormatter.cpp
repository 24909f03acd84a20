/*
 * Finds a chest's texts by appending a suffix to its name, so "Rare" has its shop title under
 * "RareShopTitle".
 */
#include "state/currencies/ChestsFormatter.h"

#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/text/Terms.h"

std::string ChestsFormatter::GetDescription(const std::string& chestName) {
    auto text = Engine::Terms().Find(chestName + "Description");
    auto gear = GetGearDescription(chestName);
    // Without the check, a chest with no gear text would end in a loose " + ". With the texts
    // "Coins" and "a ring" the result is "Coins + a ring".
    return IsBlank(gear) ? text : text + " + " + gear;
}
std::string ChestsFormatter::GetGearDescription(const std::string& chestName) {
    return Engine::Terms().Find(chestName + "DescriptionGear");
}
std::string ChestsFormatter::GetShopTitle(const std::string& chestName) {
    return Engine::Terms().Find(chestName + "ShopTitle");
}
std::string ChestsFormatter::GetShopOpenedTitle(const std::string& chestName) {
    return Engine::Terms().Find(chestName + "ShopOpenedTitle");
}
