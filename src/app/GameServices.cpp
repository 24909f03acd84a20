/*
 * Owns the services and modules of the running game, builds them in a fixed order and saves the
 * player's state. Instance() creates an empty holder, and Init() then loads the balance data and
 * connects the modules, so the static getters may be used only after that. Modules receive
 * references to one another, which is why each is built after those it needs. Saves go through
 * SaveState(), which also triggers a sync and retries after a failure. Reset() tears everything
 * down and builds it again around a new player.
 */
#include "core/GameServices.h"

#include "abilities/AbilityContextController.h"
#include "app/RateUsHook.h"
#include "app/RuntimeInitialization.h"
#include "app/StaticDisposer.h"
#include "battle/actors/hero/SessionAbilityManager.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/Constants.h"
#include "core/GameSceneManager.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "engine/Engine.h"
#include "engine/EngineLocal.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "meta/ads/AdvModule.h"
#include "meta/conditions/ConditionChecker.h"
#include "meta/events/GameEventsModule.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "meta/notifications/NotificationsModule.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/UserBusyDecider.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "meta/triggers/TriggersModule.h"
#include "minigame/MinigamesModule.h"
#include "online/account/FirebaseAccount.h"
#include "online/analytics/StatModule.h"
#include "online/kits/AdsStats.h"
#include "online/profile/LeaderboardData.h"
#include "online/sync/PlayerStateProvider.h"
#include "online/time/TrustedTimeService.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GameSettings.h"
#include "sound/SoundsManager.h"
#include "state/currencies/CurrencyModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/menu/MainSceneController.h"

std::unique_ptr<GameServices> GameServices::m_instance;

// Creates the holder on first use without filling it; Init() is a separate step. After Dispose(),
// the next call makes a new one, while the guard that ends it with the engine is created once per
// engine.
GameServices& GameServices::Instance() {
    struct EndsWithEngine {  // disposes the services together with the engine
        ~EndsWithEngine() { Dispose(); }
    };
    if (!m_instance) {
        m_instance = std::make_unique<GameServices>();
        EngineLocal<EndsWithEngine>();
    }
    return *m_instance;
}
GameServices::GameServices() = default;
GameServices::~GameServices() {
    // This object is kept across scenes, so unloading them doesn't remove it and it has to be
    // destroyed here.
    if (utilityGO) utilityGO->Destroy();
}
void GameServices::Dispose() {
    m_instance.reset();
}

// Like the getters below, it dereferences a module that InitServices() creates, so it must not be
// called earlier.
AdvModule& GameServices::Ads() {
    return *Instance().advModule;
}
DailyRewardsModule& GameServices::DailyRewards() {
    return *Instance().dailyRewardsModule;
}
HeroRunModule& GameServices::HeroRun() {
    return Instance().gameEventsModule->HeroRunModule;
}
IdleRewardsModule& GameServices::IdleRewards() {
    return *Instance().idleRewardsModule;
}
LuckySpinModule& GameServices::LuckySpin() {
    return *Instance().luckySpinModule;
}
ShopModule& GameServices::Shop() {
    return *Instance().shopModule;
}
StageRewardsModule& GameServices::StageRewards() {
    return *Instance().stageRewardsModule;
}

void GameServices::Init() {
    // The flag is set before the work begins, so a nested call made while services are being built
    // returns at once instead of building them twice.
    if (std::exchange(initDone, true)) return;
    balanceData = BalanceDataProvider::LoadBalanceData();
    // Nothing can be built without balance data, as InitServices() dereferences it throughout.
    if (!balanceData) throw Error("no balance data can be read");
    InitServices();
}

// This function and the three after it are handed to the notifications module as callbacks. They
// look up the current value at each call, so the module needs no direct link to the shop or the
// daily rewards.
static bool IsShopOpened() {
    return GameServices::Shop().m_shopOpened.Value();
}

static bool HasFreeShopItem() {
    return GameServices::Shop().FreeAvailableItemsCount.Value() > 0;
}

// Returns false when the menu isn't open, and then nothing happens. The pointer itself is
// converted to the result.
static bool OpenShopInMenu(ShopCategory section) {
    auto* menu = Engine::Scenes().FindFirst<MainSceneController>();
    if (menu) menu->OpenShopAtSectionAfterFrame(section);
    return menu;
}

static bool HasDailyRewards() {
    return GameServices::DailyRewards().IsModuleTurnedOn();
}

/// The modules that all others need: time, currencies, triggers, analytics, conditions and ads.
static void InitFoundations(GameServices& all) {
    auto& resources = Runtime::ResourceSettings();
    auto& economy = all.balanceData->economyBalanceData;
    // From here on the order follows the arguments: triggers take the currencies, and ads take the
    // analytics and the conditions. Swapping two such lines would dereference an empty pointer.
    all.trustedTimeService = std::make_shared<TrustedTimeService>();
    all.currencyModule = std::make_shared<CurrencyModule>(resources.coins, resources.gems, resources.keys);
    all.triggersModule = std::make_shared<TriggersModule>(*all.balanceData, *all.currencyModule);
    all.statModule = std::make_shared<StatModule>(AdsStats::Stat(), economy, AdsStats::IIAPService());
    all.conditionChecker = std::make_shared<ConditionChecker>(economy, GameServices::GetBoughtHeroes);
    all.advModule = std::make_shared<AdvModule>(*Runtime::PlayerState().economyData, economy, *all.statModule,
                                                *all.conditionChecker, AdsStats::Ad(), *all.applicationLifecycle);
}

static void InitTutorials(GameServices& all, Disposables& disposables) {
    TutorialModel::Services services{*all.conditionChecker, *all.triggersModule, *all.statModule};
    all.tutorialService = std::make_shared<TutorialService>(Runtime::PlayerState(), *all.balanceData, services);
    // The models keep their own progress, so they must be told when a save from elsewhere takes
    // the place of the state they were made for.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([&all] {
        for (auto& model : all.tutorialService->TutorialModels()) model->OnStateReplaced();
    });
}

static void InitShop(GameServices& all) {
    // Bundles what the shop needs. The last two entries are functions, so the shop can ask again
    // after a hero was bought instead of keeping an old list.
    ShopContext context{all.balanceData->economyBalanceData,
                        Runtime::PlayerState(),
                        *AdsStats::IIAPService(),
                        *all.advModule,
                        *all.currencyModule,
                        *all.conditionChecker,
                        *Runtime::ConstantGameSettings().resourcesProvider,
                        Runtime::GameSettings().characters(),
                        GameServices::GetBoughtHeroes,
                        GameServices::GetCharacterQuality};
    all.shopModule = std::make_shared<ShopModule>(std::move(context), *all.triggersModule, *all.statModule,
                                                  *all.applicationLifecycle, *all.trustedTimeService);
}

static void InitNotifications(GameServices& all) {
    NotificationsModule::Meta meta{.isShopOpened = IsShopOpened,
                                   .hasFreeShopItem = HasFreeShopItem,
                                   .hasDailyRewards = HasDailyRewards,
                                   .openShop = OpenShopInMenu};
    all.notificationsModule = std::make_shared<NotificationsModule>(
        AdsStats::NotificationService(), *all.applicationLifecycle, Runtime::PlayerState(), std::move(meta));
}

// Testers can add their checks of a module here. They get it as soon as it exists.
struct DailyRewardsTests {
    explicit DailyRewardsTests(const DailyRewardsModule&) {}
};
struct AchievementsTests {
    explicit AchievementsTests(const AchievementsModule&) {}
};

/// The modules for rewards. They save the player's state themselves after each claim.
static void InitRewards(GameServices& all) {
    auto& state = Runtime::PlayerState();
    auto& balance = *all.balanceData;
    // Faults in the balance are only logged; the modules are still built with the same data.
    for (auto& fault : RewardBalanceCheck::FaultsIn(balance.economyBalanceData)) Log::Warning(fault);
    // Must be made before the reward modules, since all but the battle state module receive it.
    all.giveRewardHelper = std::make_shared<GiveRewardHelper>(*all.currencyModule, *all.statModule);
    all.dailyRewardsModule = std::make_shared<DailyRewardsModule>(
        state, balance, *all.conditionChecker, *all.triggersModule, *all.applicationLifecycle, *all.trustedTimeService,
        *all.statModule, *all.giveRewardHelper);
    DailyRewardsTests{*all.dailyRewardsModule};
    // One set of services shared by all chains of achievements. It takes the helper by
    // dereferencing it, so the helper has to exist by now.
    AchievementsSequenceModel::Services forChains{state, *all.conditionChecker, *all.giveRewardHelper,
                                                  *Runtime::ConstantGameSettings().resourcesProvider, *all.statModule};
    // The decider comes from InitServices(), which must create it before it calls InitRewards().
    all.achievementsModule =
        std::make_shared<AchievementsModule>(balance, forChains, *all.userBusyDecider, *all.triggersModule);
    all.idleRewardsModule =
        std::make_shared<IdleRewardsModule>(state, *all.currencyModule, *all.advModule, *all.giveRewardHelper,
                                            *all.statModule, *all.applicationLifecycle, *all.trustedTimeService);
    AchievementsTests{*all.achievementsModule};
    all.luckySpinModule = std::make_shared<LuckySpinModule>(balance, *all.giveRewardHelper);
    all.battleStateSaveModule = std::make_shared<BattleStateSaveModule>();
    StageRewardModel::Services forStages{state, *all.conditionChecker, *all.giveRewardHelper, *all.statModule};
    // Gets the address of the sync module as well, unlike the other reward modules here.
    all.stageRewardsModule = std::make_shared<StageRewardsModule>(
        balance, forStages, *all.userBusyDecider, *all.triggersModule, &Runtime::PlayerStateProvider().DataSyncModule);
}

static void ReloadClaimsOnChange(GameServices& all, Disposables& disposables) {
    // The achievements are worked out again whenever the number of wins changes, since that number
    // comes from the leaderboard data and not from the trigger module.
    disposables +=
        Runtime::LeaderboardData().OnWinCountChanged.Subscribe([&all] { all.achievementsModule->RecalculateIntent(); });
    // Must be subscribed before any screen, or screens could offer rewards that were already claimed on another device.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([&all] {
        // Each module rereads what was claimed from the new state. The idle rewards only schedule
        // their check, so their result may come later than that of the others.
        all.dailyRewardsModule->Reload();
        all.achievementsModule->Reload();
        all.idleRewardsModule->ScheduleUpdateCanClaim();
        all.stageRewardsModule->Reload();
    });
}

namespace {
/// Tells the sync module of each save. That module keeps this object, and disposes it to hear of no more saves.
struct SyncHook : IDisposable {
    std::function<void()> askForSync;
    // Empties only the function. The object may live on, so SaveState() has to test the function
    // as well as the object.
    void Dispose() override { askForSync = {}; }
};
// Weak, because the sync module decides how long the hook lives. If that module is gone, lock()
// gives null and saving works without a sync.
std::weak_ptr<SyncHook> syncInitHook;
}  // namespace

static void HookSavesToSync() {
    auto hook = std::make_shared<SyncHook>();
    // The hook is passed in before its function is set: the returned function is what SaveState()
    // calls after each save.
    hook->askForSync = Runtime::PlayerStateProvider().DataSyncModule.AddSyncHook(hook);
    syncInitHook = hook;
}

/// Tells the player that the save of another device has replaced this device's save, and in which file the old one is
/// kept. Only in the menu, not during a fight.
static void ShowStateReplaced() {
    auto& isUnreported = Runtime::PlayerStateProvider().isReplacementUnreported;
    // The flag is cleared only once all conditions hold. If the state is replaced during a fight,
    // the message therefore stays pending, and loading the main menu calls this function again.
    if (!isUnreported || !IsReplacedSaveKept() || !Engine::Scenes().Find(Constants::SceneNames::Main)) return;
    isUnreported = false;
    GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("saving.replaced"), 6);
}

/// The order matters: modules that are built earlier are also notified earlier of pauses, menus and ends of levels.
void GameServices::InitServices() {
    // Counted before anything below can save, so the first save of this run already carries the
    // new number.
    CountUp(Runtime::PlayerState().statisticData->sessionId);
    HookSavesToSync();  // must come before InitShop(), which may grant and save a purchase of an earlier run
    utilityGO = &Object::Make("UtilityGO");
    Engine::Scenes().Keep(*utilityGO);
    applicationLifecycle = &utilityGO->Add<ApplicationLifecycle>();
    // Ignores the argument, so it saves on both kinds of change that the lifecycle reports, not
    // just on one.
    applicationLifecycle->Subscribe([](bool) { SaveState(); });
    InitFoundations(*this);
    // Subscribed before the other modules, so the ads have reloaded when the handlers added later
    // run.
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { advModule->Reload(); });
    InitTutorials(*this, disposables);
    lootBoxOpener = &utilityGO->Add<LootBoxOpener>();
    levelLifecycle = &utilityGO->Add<LevelLifecycle>();
    // The balance data belongs to this object and is passed by reference, so it must not be
    // replaced while the services live.
    levelLifecycle->Init(*balanceData);
    sessionAbilityManager = std::make_shared<SessionAbilityManager>();
    InitShop(*this);
    disposables += Runtime::EquipData().OnEquipItemChange.Subscribe([] { SaveState(); });
    disposables += Runtime::EventService().Meta.MainMenuLoaded.Subscribe([] { SaveState(); });
    // Added after the save on the same event, so the state is saved before the message is
    // considered.
    disposables += Runtime::EventService().Meta.MainMenuLoaded.Subscribe(ShowStateReplaced);
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe(ShowStateReplaced);
    InitNotifications(*this);
    userBusyDecider = std::make_shared<UserBusyDecider>();
    SubscribeRateUsHook(disposables, balanceData->economyBalanceData);
    // Closes a circle: the shop needs the triggers in its constructor, while the triggers need the
    // shop's purchase signal. So they are built first and get the signal here.
    triggersModule->LateInit(shopModule->OnAnyPurchase);
    InitRewards(*this);
    // Must follow InitRewards(), because the handlers use the modules that it creates.
    ReloadClaimsOnChange(*this, disposables);
    gameEventsModule = std::make_shared<GameEventsModule>(Runtime::GameSettings());
    minigamesModule = std::make_shared<MinigamesModule>();
    Runtime::SoundsManager().AssignHostGO(*utilityGO);
}

/// Tells the player once in a run that saving fails. Not during a fight: when the menu opens, it saves again, and the
/// message appears then.
static void ShowSaveFailed() {
    struct FailedSave {
        bool isShown = false;
    };
    // Tested before the flag below is set. Otherwise a failure during a fight would use up the
    // only message of the run without showing it.
    if (!Engine::Scenes().Find(Constants::SceneNames::Main)) return;
    // exchange() returns the old value: the first call gets false and shows the message, and later
    // calls get true and leave. The flag belongs to the engine, so another engine starts afresh.
    if (std::exchange(EngineLocal<FailedSave>().isShown, true)) return;
    GameSceneManager::ShowGlobalMessage(Engine::Terms().Find("saving.failed"), 6);
}

/// Tries every few seconds until saving succeeds: the player may free space on the disk without doing anything that
/// saves.
static Routine KeepSaving() {
    // Waits before the first try, since a save has just failed. The state is fetched anew for each
    // try, so the newest one is written, not the one that failed.
    do co_await RealSeconds(5);
    while (!SavePlayerState(Runtime::PlayerState()));
}

// Allows one retry routine at a time. Several failed saves in a row, for example three within a
// second, still lead to a single loop.
static void SaveAgainSoon() {
    struct NextTries {
        RoutineHandle running;
    };
    auto& tries = EngineLocal<NextTries>().running;
    // A finished routine keeps its handle, so IsOver() is needed to start a new one when saving
    // fails again later.
    if (!tries || tries->IsOver()) tries = Scheduler::StartRoutine(KeepSaving());
}

// Saves the player's state and then asks for a sync. The result tells whether the file was written
// by this call; a later retry doesn't change it.
bool GameServices::SaveState() {
    // While a grant is running, nothing is written and no sync is asked for. The result is false
    // although no save has failed, so there is no message and no retry either.
    if (GrantStep::IsRunning()) return false;
    bool isSaved = SavePlayerState(Runtime::PlayerState());
    if (!isSaved) {
        ShowSaveFailed();
        SaveAgainSoon();
    }
    // lock() keeps the hook alive during the call, and the second test covers a hook that was
    // disposed but still exists. This also runs after a failed save.
    if (auto hook = syncInitHook.lock(); hook && hook->askForSync) hook->askForSync();
    return isSaved;
}

// Builds a new list at each call, in the order of the game's settings, so a hero bought a moment
// ago is included.
std::vector<std::string> GameServices::GetBoughtHeroes() {
    std::vector<std::string> bought;
    for (auto& name : Runtime::GameSettings().characters())
        if (Runtime::PlayerSettings().IsCharacterOpened(name)) bought.push_back(name);
    return bought;
}

CharacterQuality GameServices::GetCharacterQuality(const std::string& name) {
    return PlayerSettings::GetQuality(name);
}

// Erases the player and starts anew within the same engine. The server's copy goes first, then the
// scenes, then the device's data, and finally the services are rebuilt. Each step relies on the
// ones before it, and as the erasing is awaited, the caller must await the result too.
Task<> GameServices::Reset(std::function<void()> clearDevice) {
    // Refuses before anything is touched, so a player who isn't signed in keeps the local state.
    // Without a server, nobody has to be signed in.
    if (FirebaseAccount::HasServer() && !FirebaseAccount::userDatabaseRef)
        throw Error("the player can't be deleted: the server may have a copy, but nobody is signed in");
    // Otherwise the next sync would restore the player's old state.
    co_await Runtime::PlayerStateProvider().DataSyncModule.Erase();
    // Abilities act on objects in the battle's scenes, so they end while those objects still
    // exist.
    if (Runtime::InBattleNow()) Runtime::OnBattle().AbilityContextController->EndAllAbilitiesNow();
    Engine::Scenes().UnloadAllButKept();  // scenes still use the services, so they go first
    // The callback is optional. It runs when no scene is left that could write to the device's
    // data again, but before the new state is made.
    if (clearDevice) clearDevice();
    StorePurchases::ForgetAll();
    // A copy, taken before the disposal below, so that the shared foundation can be carried over
    // into the new Runtime.
    InitializationSharedData data = Runtime::Foundation();
    StaticDisposer::Dispose();
    // Replaces only the player's part of the copied data; the rest is used again as it was.
    data.playerState = std::make_shared<PlayerState>();
    RuntimeInitialization::Fill(data);
    FirebaseAccount::CheckFirstOpenTime();
    // Has an effect only on a new holder, since an old one has already set its flag. That is why
    // the disposal has to come before it, and the new Runtime too, which the modules read while
    // they are built.
    Instance().Init();
}
