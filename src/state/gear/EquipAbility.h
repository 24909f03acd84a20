#pragma once

#include "state/gear/EquipItem.h"

/// An ability with a limited number of uses in battle: a pre-booster from the shop, or one that was picked up.
class EquipAbility : public EquipItem {
public:
    static constexpr const char* kind = "ability";

    std::string id;  ///< the ability's id
    int count = 0;   ///< how often it can still be used

    EquipAbility(std::string id, int count) : id(std::move(id)), count(count) {}
    explicit EquipAbility(const EquipItemData&);

    std::string Id() const override { return id + ";" + std::to_string(count); }
    EquipItemData Export() const override;
    bool CanMerge(const EquipItem&) const override;
    std::shared_ptr<EquipItem> Merge(const EquipItem&) const override;
    void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) override;
};
