#pragma once

#include <memory>
#include <string>
#include <vector>

struct EquipItemData;

/// Something that the player owns and heroes use. Whoever changes one tells the store, see EquipData.
class EquipItem {
public:
    virtual ~EquipItem() = default;

    std::string owner;  ///< the hero who has it; empty: nobody

    virtual std::string Id() const = 0;
    virtual EquipItemData Export() const = 0;

    static std::vector<std::shared_ptr<EquipItem>> Parse(const std::vector<EquipItemData>&);
    /// Several items of one ability become one, behind all others.
    static std::vector<std::shared_ptr<EquipItem>> Merge(const std::vector<std::shared_ptr<EquipItem>>&);
};
