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

/// Opens the popups over the menu and over a battle. Each popup is a scene of its own, loaded beside the open ones. An
/// open popup isn't opened again.
///
/// Don't add new popups here, since each change recompiles half of the game: give the popup's class a static `Open`.
class GameSceneManager {
public:
    using Callback = std::function<void()>;
    using ShopItem = std::shared_ptr<ShopItemModelBase>;
    using Rewards = std::vector<std::shared_ptr<IRewardData>>;

    static bool CanOpenPopup(std::string_view scene);
    /// Nullptr when the scene is open already.
    static Scene* LoadScene(std::string_view scene, LoadSceneMode);
    /// Loads over several frames, even when the scene is open already. With `fromBundle` the scene comes from the
    /// bundle of maps; throws when the bundle lacks it.
    static std::shared_ptr<SceneLoading> LoadSceneAsync(const std::string& scene, LoadSceneMode, bool fromBundle);
    static void ClosePopupByName(std::string_view scene);
    /// A short message that disappears by itself.
    static void ShowGlobalMessage(const std::string& message, float duration);

    // In a battle

    /// `command` is "play" or "home".
    static void ShowPause(std::function<void(const std::string& command)> callback);
    static void OpenChooseAbilityPopup(std::vector<DropAbilities>);
    /// Shows the win, the offer of a revive, or the loss. Returns the name of the popup's scene.
    static std::string ShowLevelCompletePopup(const LevelCompleteData&,
                                              std::function<void(AfterLevelCompleteAction)> callback);

    // The menu

    /// Asks whether to resume the battle that was interrupted.
    static void OpenLoadSavePopup(std::function<void(bool resume)> callback);
    static void OpenWorldSelectionPopup(std::function<void(int world)> onEnterCallback);
    static void OpenHardModeInfoPopup(Callback toggleHardMode);
    /// Shows the abilities that the current world unlocks, in a part of the menu scene. Returns false, without calling
    /// `callback`, when it unlocks none.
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
    static void OpenChestPopup(const LootBox&);  ///< shows what the chest holds, without selling it
    static void OpenConfirmPurchasePopup(ShopItem, Callback purchaseCallback);
    static void OpenCinemaPopup(ShopItem, Callback purchaseCallback);
    /// The player can't afford something: offers what covers `amount`. `onClose` is called afterwards, whether the
    /// player bought it or not; the opener may be destroyed by then.
    static void OpenInsufficentPopup(ShopItemType, int amount, const std::function<void()>& onClose);

    // Events

    static void OpenLuckySpinPopup(Callback onClose);
    static void OpenHeroRunEventPopup();
    static void OpenConfirmRerollPopup(const std::string& heroName, int price, Callback rerollCallback);

    // The squad road

    static void OpenMinigamesUI(std::function<void(MinigamesUI&)> onLoad);
};
