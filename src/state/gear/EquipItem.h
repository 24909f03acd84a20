#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Value.h"

class ActiveAbilitiesSlot;
class Combat;
struct EquipItemData;

/// Something that the player owns and heroes use. Whoever changes one tells the store, see EquipData.
class EquipItem : public std::enable_shared_from_this<EquipItem> {
public:
    virtual ~EquipItem() = default;

    std::string owner;         ///< the hero who has it; empty: nobody
    Value::Map foreignFields;  ///< what only another version of the game knows of it

    virtual std::string Id() const = 0;
    virtual EquipItemData Export() const = 0;
    virtual bool CanMerge(const EquipItem&) const { return false; }
    /// A new item, nobody's, that is worth both. Throws for a kind that doesn't merge, and for two kinds.
    virtual std::shared_ptr<EquipItem> Merge(const EquipItem&) const;
    /// What can be used in a battle goes into the first of them.
    virtual void EquipToAbilitySlot(const std::vector<std::shared_ptr<ActiveAbilitiesSlot>>&) {}
    /// What works by itself starts, and lasts as long as the hero of this battle.
    virtual void ApplyOnStart(Combat& /*hero*/) const {}

    /// One that this version doesn't know stays among them, and does nothing.
    static std::vector<std::shared_ptr<EquipItem>> Parse(const std::vector<EquipItemData>&);
    /// Items that can merge become one, behind all others.
    static std::vector<std::shared_ptr<EquipItem>> MergeAll(std::vector<std::shared_ptr<EquipItem>>);
};
