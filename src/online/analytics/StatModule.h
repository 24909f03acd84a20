/*
 * Gathers the reports the game can send into one object on top of a statistics service. The
 * battle, gear and purchase functions turn their arguments into a list of named parameters and
 * hand it to ReportAll; the purchase ones also look up prices in the economy balance. These
 * functions remember nothing between calls, so sending events in a sensible order, and pairing
 * each start with its end, is up to the caller.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Disposable.h"
#include "online/analytics/IStatService.h"
#include "online/analytics/RewardOrigins.h"

// Declarations are enough here, because the functions take these types by reference, by pointer or
// as enums. An enum class with no stated type is based on int, and its full definition has to
// agree with that.
class CommonRewardModel;
struct DailyRewardsStatData;
struct EconomyBalanceData;
class EquipGear;
class IIAPService;
struct PurchaseData;
struct RewardStatData;
struct SectionStatData;
struct SettingsStateStatData;
enum class GearType;
enum class SectionResult;

// ReportCurrencySpent takes its target as text, not as this enum, so the compiler doesn't check
// that a caller passes one of these. A new target has to be added to the NAMES line too.
enum class CurrencySpentTargets { level_start, revive, hero_upgrade, item_upgrade };
NAMES(CurrencySpentTargets, level_start, revive, hero_upgrade, item_upgrade)

/// Reports events of the game to analytics. There is one function for each event. Levels
/// and sections are numbered from 1.
class StatModule {
public:
    using Text = const std::string&;
    using Counts = OrderedMap<std::string, int>;

    // The service and the balance are kept by reference, not copied, so both must outlive this
    // object. The store service may be left out.
    StatModule(IStatService&, const EconomyBalanceData&, IIAPService* = nullptr);
    ~StatModule();

    // Takes the list by value, so that a caller who has built it step by step can move it in, as
    // ReportFailPurchase does.
    void ReportAll(Text eventName, StatParams = {});
    void ReportAF(Text eventName, const StatParams& = {});  ///< reports only to the attribution service
    void ReportError(const std::exception&);
    /// Both times are in seconds. `fromStart` is the time from the start of the program to the end of the stage; if it
    /// is empty, the stage has just ended.
    void ReportLoadingTime(Text stage, double duration, std::optional<double> fromStart = {});

    // Battles
    void ReportLevelStart(int levelNum, int attemptNumber, Text attemptKey, int sectionsCount, bool hardMode);
    // The revives paid by ads come before those paid by gems. Both are ints, so swapping them
    // compiles and gives a wrong sum of gems spent.
    void ReportLevelEnd(int levelNum, int attemptNumber, Text attemptKey, bool x2Reward, SectionResult,
                        int adRevivesCount, int gemRevivesCount, int sectionReached, int sectionsCount,
                        float attemptDurationSec, bool hardMode);
    void ReportSectionStart(int levelNum, int sectionNum, int sectionCount, int mobsCount, int attemptNumber,
                            Text attemptKey, Text sectionName, int sectionVersion, float healthsRemaining,
                            bool hardMode);
    void ReportSectionEnd(const SectionStatData&, int sectionVersion, int levelNum, int sectionNum, int sectionsCount,
                          SectionResult, int attemptNumber, Text attemptKey, bool hardMode);
    // The mode comes before the section's name here, while ReportSectionStart takes it last.
    void ReportHeroDie(int levelNum, int sectionNum, bool isHardMode, Text sectionName, int sectionVersion,
                       int attemptNumber, Text attemptKey, int deadCount);
    void ReportHeroStuck(int levelNum, int sectionNum, bool isHardMode, Text sectionName, int sectionVersion);
    // The section comes before the level here, the reverse of the other battle functions. Both are
    // ints, so the compiler won't notice a swap.
    void ReportAbilityChoice(Text ability1, Text ability2, Text ability3, Text abilityChoosen, int attemptNumber,
                             Text attemptKey, int sectionNum, int levelNum, bool isHardMode, bool isMiniGame);
    void ReportLuckySpin(int levelNum, int sectionNum, LuckySpinType, int coinsCount, int gemsCount, int keysCount,
                         Text abilityName, Text materialType, int materialNum, int attemptNumber, Text attemptKey,
                         bool isHardMode);
    void MiniGameResult(int levelNum, int attemptNumber, Text attemptKey, Text gameId, int gameAttemptNumber,
                        SectionResult gameResult, bool hardMode);

    // What the player earns and spends
    void ReportCurrencySpent(Text target, int coinsCount, int gemsCount, int keysCount, int energyCount,
                             const Counts& tokensCount = {});
    void ReportCurrencyEarned(Text source, const RewardStatData&);
    void ReportHeroUpgrade(Text heroName, int heroLevel);
    void ReportHeroRatingUpgrade(Text heroName, int heroRating);
    void ReportChestClaimed(Text id, const RewardStatData& contents, int gemsPrice, int keysPrice,
                            std::int64_t eventChestTimerSeconds, ChestOrigin, bool isFree);
    void ReportDailyRewardClaimed(const DailyRewardsStatData&);
    void ReportStageRewardClaimed(int chapter, int stage, const CommonRewardModel&);
    void ReportAchievementReward(int gemsReward, Text achievementGroup, Text achievementEnglishHeader);
    void ReportIdleReward(IdleClaimType, int coins, int keys, const Counts& heroTokens, const Counts& materials);

    // The menu
    void ReportUserTouch(Text menu, Text action);
    void ReportStorePopupOpen(Text trigger);
    void ReportStoreOpen(Text trigger);
    void ReportAdView(bool status, Text trigger);
    void ReportTutorialAction(Text tutorialId, int stepId);
    void ReportSettingsChange(Text setting, Text state);
    /// Reports an event "settings_change" for each setting that differs.
    void ReportSettingsChanges(const SettingsStateStatData& before, const SettingsStateStatData& now);
    void ReportRateUs(int showCounter, bool rateClicked);

    // Purchases
    void ReportStartPurchase(const PurchaseData&);
    void ReportPurchaseComplete(const PurchaseData&);
    void ReportFailPurchase(const PurchaseData&);
    void ReportPurchaseAd(Text id, Text category, Text trigger);

    // Gear and its receipts
    void ReportEquipItemGet(const EquipGear&, Text source);
    void ReportEquipItemUpgrade(const EquipGear&, int coinsCount, int materialCount);
    // The pointers in `fuseItems` must not be null, as each is followed. The list may be empty.
    void ReportEquipItemFuse(const std::vector<std::shared_ptr<EquipGear>>& fuseItems, const EquipGear& finalItem);
    void ReportEquipItemEnd(const EquipGear&, Text reason);
    void ReportEquipItemEquipped(const EquipGear&);
    // Takes the hero's name as an argument, whereas ReportEquipItemEquipped reads it from the
    // item's owner.
    void ReportEquipItemUnEquipped(const EquipGear&, Text owner);
    // Change the number of receipts before calling this or ReportMaterialSpend: the balance in the
    // event is read during the call.
    void ReportMaterialEarned(const OrderedMap<GearType, int>& earned, Text source);
    void ReportMaterialSpend(GearType spendType, int count, Text reason);

private:
    void ReportPurchase(const PurchaseData&);  // reports the item's price in dollars as revenue

    IStatService& m_statService;
    const EconomyBalanceData& economy;
    Disposables disposables;
};
