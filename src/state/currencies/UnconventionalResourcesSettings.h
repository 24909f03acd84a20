#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/OrderedMap.h"
#include "settings/catalogue/LootBoxView.h"
#include "settings/schema/LootBoxSettings.h"

class GameSettings;

struct LootBox {
    std::string name;
    std::shared_ptr<LootBoxView> view;
    LootBoxSettings settings;
};

/// Every loot box of the balance, and which of them the player is offered.
class UnconventionalResourcesSettings {
public:
    UnconventionalResourcesSettings(const GameSettings&, const ILootBoxViewProvider&);

    /// Throws when there is none.
    const LootBox& ByName(const std::string& lootBoxName) const;
    bool ContainsLootBox(const std::string& lootBoxName) const { return boxes.contains(lootBoxName); }
    /// The box that the player's keys open. It stays the same until it was opened.
    const LootBox& ByKeys() const;
    /// The boxes for gems that are worth it at the player's progress, the smallest first.
    std::vector<LootBox> ByGems() const;
    bool IsCurrentKeysBoxValid() const;  ///< one is remembered, and the balance still has it
    void AfterOpenKeysBox(const LootBox&) const;

    /// What the next box of this root holds by script; nullptr when it is left to chance.
    const FixedLootBoxSettings* GetFixedLootboxByRootAndCount(const std::string& rootName, int collectedCount) const;

private:
    std::vector<const LootBox*> Offered(float LootBoxSettings::*price) const;

    OrderedMap<std::string, LootBox> boxes;
    std::vector<FixedLootBoxSettings> fixedLootBoxes;
};
