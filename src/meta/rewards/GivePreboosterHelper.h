#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

class EquipAbility;

/// Turns the ids of pre-boosters into abilities that the player owns. An empty id throws.
class GivePreboosterHelper {
public:
    /// All of them, or none when one is unknown.
    static void Give(const std::vector<std::string>& ids);
    /// One item for each id, counting how often it is named. Nothing without ids, or when one is unknown.
    static std::optional<std::vector<std::shared_ptr<EquipAbility>>> GetModelForBoost(
        const std::vector<std::string>& ids);
};
