/*
 * Declares lookups that keep no state and need only the chest's name.
 */
#pragma once

#include <string>

/// Descriptions of chests in the player's language.
class ChestsFormatter {
public:
    // Joins the general text with the gear text, if there is one.
    static std::string GetDescription(const std::string& chestName);
    static std::string GetGearDescription(const std::string& chestName);
    static std::string GetShopTitle(const std::string& chestName);
    static std::string GetShopOpenedTitle(const std::string& chestName);
};
