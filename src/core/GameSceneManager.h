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
    /// Returns nullptr if the scene is open already.
    static Scene* LoadScene(std::string_view scene, LoadSceneMode);
    /// Loads the scene over several frames, even if it is open already. With `fromBundle`, the scene comes from the
    /// bundle of maps; throws if the bundle lacks it.
    static std::shared_ptr<SceneLoading> LoadSceneAsync(const std::string& scene, LoadSceneMode, bool fromBundle);
    /// Returns false if the scene wasn't open, or is kept hidden for the next time.
    static bool ClosePopupByName(std::string_view scene);
    /// Shows a short message that disappears by itself. It appears at once, whatever the `delay`.
    static void ShowGlobalMessage(const std::string& message, float duration, float delay = 0);

    // Popups during a battle

    /// Calls `callback` with the player's choice, "play" or "home".
    static void ShowPause(std::function<void(const std::string& command)> callback);
    static void OpenChooseAbilityPopup(std::vector<DropAbilities>);
    /// Opens the popup for a victory, a defeat or the offer of a revive. Returns the name of its scene.
    static std::string ShowLevelCompletePopup(const LevelCompleteData&,
                                              std::function<void(AfterLevelCompleteAction)> callback);

    // Popups of the menu

    /// Asks whether to resume the battle that was interrupted.
    static void OpenLoadSavePopup(std::function<void(bool resume)> callback);
    static void OpenWorldSelectionPopup(std::function<void(int world)> onEnterCallback);
    static void OpenHardModeInfoPopup(Callback toggleHardMode);
    /// Shows the abilities that the current world unlocks, in a part of the menu scene. Returns false, without calling
    /// `callback`, if the world unlocks none.
    static bool OpenLevelUnlockAbilitiesPopup(const Gradient& bgMaterial, const Image& planetImage,
                                              const Gradient& circleImage, Callback callback);

    // Popups for settings

    static void OpenSettingsPopup();
    static void OpenLanguagePopup();
    static void OpenMigrateConfigPopup(Callback onCloseCallback);
    static void OpenRateUSPopup(PlayerState&, const EconomyBalanceData&);

    // Popups for gear

    static void OpenEquipDetailsPopup(std::shared_ptr<EquipGear> item, std::function<void(EquipGear&)> onToggleCallback,
                                      std::function<void(EquipGear&)> onUpgradeCallback);

    // Popups for rewards

    static void OpenDailyRewardPopup();
    static void OpenAchievementsPopup();
    static void OpenIdlePopup();
    static void OpenStageRewardsPopup();
    static void OpenRewardPopup(Rewards data, Callback callback, const std::string& boxName);
    static void OpenRewardPopup(const LootBox&, std::vector<LootBoxAction>, Callback callback, ChestOrigin,
                                bool isFree);
    static void OpenRewardPopup(const LootBox&, std::vector<LootBoxAction>, Rewards data, Callback callback,
                                ChestOrigin, bool isFree);

    // Popups of the shop

    static void OpenShopPopup(ShopCategory, Callback onCloseCallback);
    static void OpenBuyItemPopup(ShopItem, Callback onCloseCallback);
    static void OpenBuyItemPopup(std::vector<ShopItem>, Callback onCloseCallback);
    static void OpenSpecialOfferPopup(ShopItem, Callback onCloseCallback);
    static void OpenChestPopup(ShopItem, Callback purchaseCallback);
    static void OpenChestPopup(const LootBox&);  ///< only shows what the chest may contain
    static void OpenConfirmPurchasePopup(ShopItem, Callback purchaseCallback);
    static void OpenCinemaPopup(ShopItem, Callback purchaseCallback);
    /// When the player can't afford something, offers a purchase that covers the missing `amount`. Calls `onClose` when
    /// the popup closes, whether the player bought something or not. The object that opened the popup may be destroyed
    /// by then, so `onClose` must hold it by a Ref.
    static void OpenInsufficentPopup(ShopItemType, int amount, const std::function<void()>& onClose);

    // Popups for events

    static void OpenLuckySpinPopup(Callback onClose);
    static void OpenHeroRunEventPopup();
    static void OpenConfirmRerollPopup(const std::string& heroName, int price, Callback rerollCallback);

    // Popups of the squad road

    static void OpenMinigamesUI(std::function<void(MinigamesUI&)> onLoad);
};
