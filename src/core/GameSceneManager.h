#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class EquipGear;
class Gradient;
class Image;
class IRewardData;
class MinigamesUI;
class Scene;
class SceneLoading;
class ShopItemModelBase;
enum class AfterLevelCompleteAction;
enum class ChestOrigin;
enum class ShopCategory;
enum class ShopItemType;
struct DropAbilities;
struct EconomyBalanceData;
struct LevelCompleteData;
struct LootBox;
struct LootBoxAction;
struct PlayerState;

enum class LoadSceneMode { Single, Additive };

/// Opens the popups over the menu and over a battle. Each is a scene of its own beside those that are open, and the
/// game's clock stands still until one is closed. What is open already isn't opened again.
///
/// Each opener is defined beside its popup, on `OpenPopup<T>`.
class GameSceneManager {
public:
    using Callback = std::function<void()>;
    using ShopItem = std::shared_ptr<ShopItemModelBase>;
    using Rewards = std::vector<std::shared_ptr<IRewardData>>;

    static bool CanOpenPopup(std::string_view scene);
    /// Beside the others it stops the game's clock, alone it starts it. Nullptr when it is open already.
    static Scene* LoadScene(std::string_view scene, LoadSceneMode);
    /// Over frames, and also when it is open. Throws when the bundle of maps is asked for it and hasn't got it.
    static std::shared_ptr<SceneLoading> LoadSceneAsync(const std::string& scene, LoadSceneMode, bool fromBundle);
    /// Also for a scene that isn't open, the clock goes on.
    static void ClosePopupByName(std::string_view scene);
    /// A line that goes by itself.
    static void ShowGlobalMessage(const std::string& message, float duration);

    // In a battle

    /// The answer is "play" or "home".
    static void ShowPause(std::function<void(const std::string& command)> callback);
    static void OpenChooseAbilityPopup(std::vector<DropAbilities>);
    /// The win, the offer of a revive, or the loss. Returns which scene that is.
    static std::string ShowLevelCompletePopup(const LevelCompleteData&,
                                              std::function<void(AfterLevelCompleteAction)> callback);

    // The menu

    /// Whether the battle that was left halfway shall go on.
    static void OpenLoadSavePopup(std::function<void(bool resume)> callback);
    static void OpenWorldSelectionPopup(std::function<void(int world)> onEnterCallback);
    static void OpenHardModeInfoPopup(Callback toggleHardMode);
    /// No scene, but a part of the menu. False, and no call, when the current world unlocks nothing.
    static bool OpenLevelUnlockAbilitiesPopup(const Gradient& bgMaterial, const Image& planetImage,
                                              const Gradient& circleImage, Callback callback);

    // Settings

    static void OpenSettingsPopup();
    static void OpenLanguagePopup();
    static void OpenMigrateConfigPopup(Callback onCloseCallback);
    static void OpenRateUSPopup(PlayerState&, const EconomyBalanceData&);

    // Gear

    static void OpenEquipDetailsPopup(std::shared_ptr<EquipGear> item, std::function<void(EquipGear&)> onToggleCallback,
                                      std::function<void(EquipGear&)> onUpgradeCallback);

    // Rewards

    static void OpenDailyRewardPopup();
    static void OpenAchievementsPopup();
    static void OpenIdlePopup();
    static void OpenStageRewardsPopup();
    static void OpenRewardPopup(Rewards data, Callback callback, const std::string& boxName);
    static void OpenRewardPopup(const LootBox&, std::vector<LootBoxAction>, Callback callback, ChestOrigin,
                                bool isFree);
    static void OpenRewardPopup(const LootBox&, std::vector<LootBoxAction>, Rewards data, Callback callback,
                                ChestOrigin, bool isFree);

    // The shop

    static void OpenShopPopup(ShopCategory, Callback onCloseCallback);
    static void OpenBuyItemPopup(ShopItem, Callback onCloseCallback);
    static void OpenBuyItemPopup(std::vector<ShopItem>, Callback onCloseCallback);
    static void OpenSpecialOfferPopup(ShopItem, Callback onCloseCallback);
    static void OpenChestPopup(ShopItem, Callback purchaseCallback);
    static void OpenChestPopup(const LootBox&);  ///< only to look at
    static void OpenConfirmPurchasePopup(ShopItem, Callback purchaseCallback);
    static void OpenCinemaPopup(ShopItem, Callback purchaseCallback);
    /// The player lacks so much of something. He is offered what covers it; `onClose` comes later, whether he
    /// has bought or not, and who asked may be gone by then.
    static void OpenInsufficentPopup(ShopItemType, int amount, const std::function<void()>& onClose);

    // Events

    static void OpenLuckySpinPopup(Callback onClose);
    static void OpenHeroRunEventPopup();
    static void OpenConfirmRerollPopup(const std::string& heroName, int price, Callback rerollCallback);

    // The squad road

    static void OpenMinigamesUI(std::function<void(MinigamesUI&)> onLoad);
};
