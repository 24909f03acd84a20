#pragma once

#include "engine/ui/graphics/Text.h"
#include "engine/world/Object.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/widgets/tabs/TabController.h"

struct LevelCompleteData;
enum class OpenShopOrigin;
enum class ShopCategory;

/// The menu between the battles. When it opens it publishes MainMenuLoaded, which makes the game save, for example.
class MainSceneController : public Component {
public:
    /// Called when the player returns from a battle. The world map then shows its rewards.
    void AfterLevelComplete(const LevelCompleteData&);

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
    Routine HidePlayWithoutLevel();
    void CheckEnergyRestore();
    Routine RestoreEnergy();
    void CounterClicked(OpenShopOrigin, ShopCategory);
    Routine OpenShopSoon(ShopCategory);
    void ScrollShopTo(ShopCategory);

    Ref<Text> timeToRestore;
    Ref<TabController> tabs;
    Ref<ShopTabController> shop;
    Ref<Object> playButton;
    RoutineHandle checker;

public:
    FIELDS(MainSceneController, timeToRestore, tabs, shop, playButton)
    CALLS(EnergyCounterClicked, CoinsCounterClicked, GemsCounterClicked)
};
