#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

class EquipAbility;

/// Gives the player pre-boosters, by the ids of their abilities. An empty id throws.
class GivePreboosterHelper {
public:
    /// Gives all of them, or none when one is unknown.
    static void Give(const std::vector<std::string>& ids);
    /// One item for each different id, with the number of times it is listed. Nothing without ids, or when one is
    /// unknown.
    static std::optional<std::vector<std::shared_ptr<EquipAbility>>> GetModelForBoost(
        const std::vector<std::string>& ids);
};
