#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Value.h"

class ActiveAbilitiesSlot;
class Combat;
struct EquipItemData;

/// Something that the player owns and heroes use. After changing an item, store it in EquipData again.
class EquipItem : public std::enable_shared_from_this<EquipItem> {
public:
    virtual ~EquipItem() = default;

    std::string owner;         ///< the hero who uses the item; empty if nobody does
    Value::Map foreignFields;  ///< saved fields that only another version of the game knows

    virtual std::string Id() const = 0;
    virtual EquipItemData Export() const = 0;
    virtual bool CanMerge(const EquipItem&) const { return false; }
    /// Merges two items into a new one that is worth both and has no owner. Throws if the items can't merge or differ
    /// in kind.
    virtual std::shared_ptr<EquipItem> Merge(const EquipItem&) const;
    /// Puts an ability that the player can use in battle into the first slot. Other items do nothing.
    virtual void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) {}
    /// Starts effects that need no action of the player. They last until the hero of this battle is destroyed.
    virtual void ApplyOnStart(Combat& /*hero*/) const {}

    /// Creates the saved items. An item of an unknown kind stays in the list and does nothing.
    static std::vector<std::shared_ptr<EquipItem>> Parse(const std::vector<EquipItemData>&);
    /// Merges all items that can merge and puts them behind the others.
    static std::vector<std::shared_ptr<EquipItem>> MergeAll(std::vector<std::shared_ptr<EquipItem>>);
};
