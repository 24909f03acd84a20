/*
 * Looks up a chest's texts among the game's terms, under keys made of the chest's name and a fixed
 * suffix.
 */
#include "state/ChestsFormatter.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/text/Terms.h"

std::string ChestsFormatter::GetDescription(const std::string& chestName) {
    auto text = Engine::Terms().Find(chestName + "Description");
    auto gear = GetGearDescription(chestName);
    // An empty text counts as blank too, because `all_of` is true for an empty range. The
    // parameter is `unsigned char` since `isspace` is undefined for negative values.
    bool isBlank = std::ranges::all_of(gear, [](unsigned char c) { return std::isspace(c); });
    return isBlank ? text : text + " + " + gear;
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
