#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "state/gear/GearSlot.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/widgets/tabs/TabController.h"

struct LevelCompleteData;
enum class OpenShopOrigin;
enum class ShopCategory;

/// The pages of the menu, in the order of their tabs.
enum class MenuTab { Shop, World, Heroes, Gear };

/// The menu between the battles. When it opens it publishes MainMenuLoaded, which makes the game save, for example.
class MainSceneController : public Component {
public:
    /// Called when the player returns from a battle. The world map then shows its rewards.
    void AfterLevelComplete(const LevelCompleteData&);
    /// The next time that the menu opens, it shows this page instead of the world map. The page of the heroes opens at
    /// the row of `hero`, if one is given, and the gear tab with the details of what the hero wears in `slot`.
    static void OpenNextAt(MenuTab, const std::string& hero = {}, GearSlotName slot = GearSlotName::Default);
    void OpenTab(MenuTab tab) { tabs->SetActiveTab(int(tab)); }
    /// Opens the page of the heroes at the row of this one.
    void OpenHero(const std::string& hero);

    void EnergyCounterClicked();
    void CoinsCounterClicked();
    void GemsCounterClicked();
    void OpenShopAtSection(ShopCategory target);
    /// Like OpenShopAtSection, but for a menu that is just opening: waits until the shop is laid out.
    void OpenShopAtSectionAfterFrame(ShopCategory target);

    void OnCreate() override;
    void OnEnable() override { checker = Run(RestoreEnergy()); }
    void OnDisable() override { std::exchange(checker, {})->Dispose(); }
    void OnStart() override;

private:
    Routine ShowHeroRunPrizes();
    Routine HidePlayWithoutLevel();
    Routine LetPlayerGrow();
    Routine OpenGear(GearSlotName);
    void CheckEnergyRestore();
    Routine RestoreEnergy();
    void CounterClicked(OpenShopOrigin, ShopCategory);
    Routine OpenShopSoon(ShopCategory);
    void ScrollShopTo(ShopCategory);

    Ref<Text> timeToRestore;
    Ref<TabController> tabs;
    Ref<ShopTabController> shop;
    Ref<Object> playButton, worldMap, whileGrowing;
    RoutineHandle checker;

public:
    FIELDS(MainSceneController, timeToRestore, tabs, shop, playButton, worldMap, whileGrowing)
    CALLS(EnergyCounterClicked, CoinsCounterClicked, GemsCounterClicked)
};
