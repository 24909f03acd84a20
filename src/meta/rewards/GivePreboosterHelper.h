#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

class EquipAbility;

/// Gives pre-boosters to the player, which are identified by the ids of their abilities. Throws if an id is empty.
class GivePreboosterHelper {
public:
    /// Gives all of them or, if one id is unknown, none.
    static void Give(const std::vector<std::string>& ids);
    /// Returns one item for each different id, which contains how many times the id is listed. Returns nothing if there
    /// are no ids, or if one is unknown.
    static std::optional<std::vector<std::shared_ptr<EquipAbility>>> GetModelForBoost(
        const std::vector<std::string>& ids);
};
