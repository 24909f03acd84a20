#pragma once

#include "engine/world/Template.h"
#include "settings/catalogue/Ability.h"
#include "settings/catalogue/Gear.h"
#include "settings/catalogue/LootBoxView.h"
#include "settings/catalogue/WorldItemView.h"

/// The catalogue of everything that is created by its name.
class GameObjects : public Asset, public ILootBoxViewProvider {
public:
    std::vector<std::shared_ptr<Template>> prefPlayers;  ///< the heroes, in the order of the menu
    /// The abilities that code can look up by id or name. OnLoad() adds each one that players see or use; the file
    /// lists only the others.
    std::vector<std::shared_ptr<Ability>> runtimeAbilities;
    std::vector<std::shared_ptr<Gear>> prefGear;  ///< all gear; OnLoad() adds what the file doesn't list
    std::vector<std::shared_ptr<LootBoxView>> lootBoxesView;
    std::vector<std::shared_ptr<Template>> shopItemView;    ///< the templates of the cards in the shop
    std::vector<std::shared_ptr<WorldItemView>> newWorlds;  ///< how the worlds look, by the index of their level

    void OnLoad() override;
    const std::vector<std::shared_ptr<LootBoxView>>& LootBoxesView() const override { return lootBoxesView; }

    FIELDS(GameObjects, prefPlayers, runtimeAbilities, prefGear, lootBoxesView, newWorlds, shopItemView)
};

struct PreboostersTypeParser {
    /// The running game's ability of that id, or nullptr.
    static std::shared_ptr<Ability> Convert(const std::string& id);
};
