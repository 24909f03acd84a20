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

/// Holds all loot boxes of the balance, and selects those that the player is offered.
class UnconventionalResourcesSettings {
public:
    UnconventionalResourcesSettings(const GameSettings&, const ILootBoxViewProvider&);

    /// Throws for an unknown name.
    const LootBox& ByName(const std::string& lootBoxName) const;
    bool ContainsLootBox(const std::string& lootBoxName) const { return boxes.contains(lootBoxName); }
    /// The box that the player can open with keys. It stays the same until the player opens it.
    const LootBox& ByKeys() const;
    /// The boxes for gems that the player's progress still allows, sorted by `maxLevel`.
    std::vector<LootBox> ByGems() const;
    bool IsCurrentKeysBoxValid() const;  ///< whether a box for keys is saved and the balance still has it
    void AfterOpenKeysBox(const LootBox&) const;

    /// The fixed contents of the player's next box with this `root`; nullptr if they are random.
    const FixedLootBoxSettings* GetFixedLootboxByRootAndCount(const std::string& rootName, int collectedCount) const;

private:
    std::vector<const LootBox*> Offered(float LootBoxSettings::*price) const;

    OrderedMap<std::string, LootBox> boxes;
    std::vector<FixedLootBoxSettings> fixedLootBoxes;
};
