#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/device/ApplicationLifecycle.h"
#include "engine/flow/Task.h"

class AchievementsModule;
class AdvModule;
struct BalanceData;
class BattleStateSaveModule;
enum class CharacterQuality;
class ConditionChecker;
class CurrencyModule;
class DailyRewardsModule;
class GameEventsModule;
class GiveRewardHelper;
class HeroRunModule;
class IdleRewardsModule;
class LevelLifecycle;
class LootBoxOpener;
class LuckySpinModule;
class MinigamesModule;
class NotificationsModule;
class Object;
class SessionAbilityManager;
class ShopModule;
class StageRewardsModule;
class StatModule;
class TriggersModule;
class TrustedTimeService;
class TutorialService;
class UserBusyDecider;

/// Builds and keeps the modules of the game's rules, such as the shop, rewards, ads and tutorials. Saves the player's
/// state when the game is paused, when the menu opens and when other gear is put on.
class GameServices {
public:
    static GameServices& Instance();
    static GameServices& InstanceNoInit() { return Instance(); }
    GameServices();
    ~GameServices();

    void Init();
    bool InitDone() const { return initDone; }
    /// For the debug panel: deletes the player's state, here and on the server, and creates the modules again. The
    /// server comes first; all scenes close and `clearDevice` is called only after it has succeeded, so nothing is lost
    /// if it fails.
    static Task<> Reset(std::function<void()> clearDevice = {});
    static void Dispose();

    // Shortcuts to the modules that screens use most
    static AdvModule& Ads();
    static DailyRewardsModule& DailyRewards();
    static HeroRunModule& HeroRun();
    static IdleRewardsModule& IdleRewards();
    static LuckySpinModule& LuckySpin();
    static ShopModule& Shop();
    static StageRewardsModule& StageRewards();

    /// Returns whether the state is saved on the disk now. It isn't while a `GrantStep` exists, which saves at its end.
    static bool SaveState();
    static std::vector<std::string> GetBoughtHeroes();
    static CharacterQuality GetCharacterQuality(const std::string& name);

    std::shared_ptr<BalanceData> balanceData;
    Ref<ApplicationLifecycle> applicationLifecycle;
    Ref<LevelLifecycle> levelLifecycle;
    Ref<LootBoxOpener> lootBoxOpener;
    // In the order of construction, so that each module is destroyed before those it depends on.
    std::shared_ptr<TrustedTimeService> trustedTimeService;
    std::shared_ptr<CurrencyModule> currencyModule;
    std::shared_ptr<TriggersModule> triggersModule;
    std::shared_ptr<StatModule> statModule;
    std::shared_ptr<ConditionChecker> conditionChecker;
    std::shared_ptr<AdvModule> advModule;
    std::shared_ptr<TutorialService> tutorialService;
    std::shared_ptr<SessionAbilityManager> sessionAbilityManager;
    std::shared_ptr<ShopModule> shopModule;
    std::shared_ptr<NotificationsModule> notificationsModule;
    std::shared_ptr<UserBusyDecider> userBusyDecider;
    std::shared_ptr<GiveRewardHelper> giveRewardHelper;
    std::shared_ptr<DailyRewardsModule> dailyRewardsModule;
    std::shared_ptr<AchievementsModule> achievementsModule;
    std::shared_ptr<IdleRewardsModule> idleRewardsModule;
    std::shared_ptr<LuckySpinModule> luckySpinModule;
    std::shared_ptr<BattleStateSaveModule> battleStateSaveModule;
    std::shared_ptr<StageRewardsModule> stageRewardsModule;
    std::shared_ptr<GameEventsModule> gameEventsModule;
    std::shared_ptr<MinigamesModule> minigamesModule;

private:
    void InitServices();

    static std::unique_ptr<GameServices> m_instance;
    // Has `applicationLifecycle`, `levelLifecycle` and `lootBoxOpener`; stays when the scene changes.
    Ref<Object> utilityGO;
    bool initDone = false;
    Disposables disposables;
};
