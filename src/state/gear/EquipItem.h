#pragma once

#include <memory>
#include <string>
#include <vector>

class ActiveAbilitiesSlot;
class Combat;
struct EquipItemData;

/// Something that the player owns and heroes use. Whoever changes one tells the store, see EquipData.
class EquipItem : public std::enable_shared_from_this<EquipItem> {
public:
    virtual ~EquipItem() = default;

    std::string owner;  ///< the hero who has it; empty: nobody

    virtual std::string Id() const = 0;
    virtual EquipItemData Export() const = 0;
    /// What can be used in a battle goes into the first of them.
    virtual void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) {}
    /// What works by itself starts, and lasts as long as the hero of this battle.
    virtual void ApplyOnStart(Combat& /*hero*/) const {}

    static std::vector<std::shared_ptr<EquipItem>> Parse(const std::vector<EquipItemData>&);
    /// Several items of one ability become one, behind all others.
    static std::vector<std::shared_ptr<EquipItem>> Merge(const std::vector<std::shared_ptr<EquipItem>>&);
};
