#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Value.h"

class ActiveAbilitiesSlot;
class Combat;
struct EquipItemData;

/// Something that the player owns and heroes use. After changing one, store it again, see EquipData.
class EquipItem : public std::enable_shared_from_this<EquipItem> {
public:
    virtual ~EquipItem() = default;

    std::string owner;         ///< the hero who uses it; empty: nobody
    Value::Map foreignFields;  ///< saved fields that only another version of the game knows

    virtual std::string Id() const = 0;
    virtual EquipItemData Export() const = 0;
    virtual bool CanMerge(const EquipItem&) const { return false; }
    /// A new item without an owner that is worth both. Throws for items that can't merge, and for two of different
    /// kinds.
    virtual std::shared_ptr<EquipItem> Merge(const EquipItem&) const;
    /// An ability that the player can use in battle is put into the first slot.
    virtual void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) {}
    /// Effects that work by themselves start, and last until the hero of this battle is destroyed.
    virtual void ApplyOnStart(Combat& /*hero*/) const {}

    /// An item of an unknown kind stays in the list and does nothing.
    static std::vector<std::shared_ptr<EquipItem>> Parse(const std::vector<EquipItemData>&);
    /// Merges all items that can merge and puts them behind the others.
    static std::vector<std::shared_ptr<EquipItem>> MergeAll(std::vector<std::shared_ptr<EquipItem>>);
};
