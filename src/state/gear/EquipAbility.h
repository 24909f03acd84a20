#pragma once

#include "state/gear/EquipItem.h"

/// An ability that can be used a few times in battle: a pre-booster from the shop, or one picked up on the way.
class EquipAbility : public EquipItem {
public:
    static constexpr const char* kind = "ability";

    std::string id;  ///< of the ability
    int count = 0;   ///< uses left

    EquipAbility(std::string id, int count) : id(std::move(id)), count(count) {}
    explicit EquipAbility(const EquipItemData&);

    std::string Id() const override { return id + ";" + std::to_string(count); }
    EquipItemData Export() const override;
    bool CanMerge(const EquipItem&) const override;
    std::shared_ptr<EquipItem> Merge(const EquipItem&) const override;
    void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) override;
};
