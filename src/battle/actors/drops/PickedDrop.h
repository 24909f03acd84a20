#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "battle/actors/drops/IAnyDrop.h"

class EquipGear;
class IRewardData;
enum class GearType;

/// Hero parts given by a level. They are listed among its drops, but never lie on the floor.
class PartDrop : public IAnyDrop {
public:
    explicit PartDrop(std::shared_ptr<IRewardData> rewardData) : rewardData(std::move(rewardData)) {}
    std::shared_ptr<IRewardData> rewardData;

    Object* GetTransform() override { return nullptr; }
    bool IsExecuted() const override { return true; }
    bool ShouldBePickedOnSectionClean() const override { return true; }
    bool IsAnimateDropComplete() const override { return true; }
    void Drop(glm::vec3) override {}
};

/// What the hero has found in a battle, in the order in which he found it. The objects on
/// the floor are destroyed already.
struct PickedDrop {
    std::vector<std::shared_ptr<EquipGear>> gear;
    std::vector<std::pair<GearType, int>> receipts;  ///< the number of receipts for each type of gear
    std::vector<PartDrop> parts;

    void AddReceipts(GearType type, int count) {
        for (auto& [known, sum] : receipts)
            if (known == type) return void(sum += count);
        receipts.emplace_back(type, count);
    }
};
