/*
 * Turns happenings in the game into events with named parameters and hands them to an
 * IStatService. The functions for single happenings build a StatParams list, with maps and lists
 * flattened to text by StatFormat, and pass it to ReportAll(), which forwards it. ReportAF() and
 * ReportError() forward to other functions of the service. The constructor connects the service to
 * the player's properties and id, and subscribes to purchases.
 */
#include "online/analytics/StatModule.h"

#include <fmt/format.h>

#include <cmath>

#include "core/Constants.h"
#include "engine/base/Time.h"
#include "online/account/FirebaseAccount.h"
#include "online/analytics/DailyRewardsStatData.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/SettingsStateStatData.h"
#include "online/analytics/StatFormat.h"
#include "online/analytics/UserProperties.h"
#include "online/kits/IIAPService.h"
#include "state/currencies/CommonRewardModel.h"

using E = Constants::Statistic::EventNames;
using P = Constants::Statistic::ParamNames;

StatModule::StatModule(IStatService& statService, const EconomyBalanceData& economy, IIAPService* iapService)
    : m_statService(statService), economy(economy) {
    // Both arguments are functions that are called for each event, so a user who signs in later is
    // reported with the new id.
    m_statService.SetDataFuncs(GetUserPropertiesEvents, [] { return FirebaseAccount::userId; });
    // If iapService is null, no purchases are observed here. The callback uses this module, so its
    // subscription is kept in disposables.
    if (iapService)
        disposables += iapService->SubscribeOnBuy([this](auto& purchase) { ReportPurchaseComplete(purchase); });
}
StatModule::~StatModule() = default;

void StatModule::ReportAll(Text eventName, StatParams params) {
    m_statService.ReportAll(eventName, std::move(params));
}
void StatModule::ReportAF(Text eventName, const StatParams& params) {
    m_statService.ReportAppsFlyer(eventName, params);
}
void StatModule::ReportError(const std::exception& error) {
    m_statService.ReportError(error);
}

void StatModule::ReportLoadingTime(Text stage, double duration, std::optional<double> fromStart) {
    // Times come in seconds and are reported as whole milliseconds. A measured 2.0003 s is rounded
    // up to 2001, while a given fromStart of 2.0007 s loses its fraction and becomes 2000.
    double end = fromStart ? *fromStart * 1000 : std::ceil(Time::SinceProgramStart() * 1000);
    ReportAll(
        E::loading_time,
        {{P::content, stage}, {P::duration, std::int64_t(duration * 1000)}, {P::time_from_start, std::int64_t(end)}});
}

// ---- What the player earns and spends

void StatModule::ReportCurrencySpent(Text target, int coinsCount, int gemsCount, int keysCount, int energyCount,
                                     const Counts& tokensCount) {
    // The token counts are flattened to a text such as "a:1,b:2", because a parameter holds a
    // single value. Longer texts are cut after 36 characters, so the last pair can be incomplete.
    ReportAll(E::currency_spent, {{P::target, target},
                                  {P::coins, coinsCount},
                                  {P::energy, energyCount},
                                  {P::gems, gemsCount},
                                  {P::keys, keysCount},
                                  {P::hero_tokens, FormatDictionary(tokensCount)}});
}

void StatModule::ReportCurrencyEarned(Text source, const RewardStatData& reward) {
    ReportAll(E::currency_earned, {{P::source, source},
                                   {P::energy, reward.EnergyCount},
                                   {P::coins, reward.CoinsCount},
                                   {P::gems, reward.GemsCount},
                                   {P::keys, reward.KeysCount},
                                   {P::hero_tokens, FormatDictionary(reward.HeroTokens)}});
}

void StatModule::ReportHeroUpgrade(Text heroName, int heroLevel) {
    // Level and star upgrades share one event. The type tells them apart, and the parameter that
    // doesn't apply is sent as an empty text.
    ReportAll(E::hero_upgrade,
              {{P::id, heroName}, {P::hero_level, heroLevel}, {P::hero_stars, ""}, {P::type, "level"}});
}

void StatModule::ReportHeroRatingUpgrade(Text heroName, int heroRating) {
    ReportAll(E::hero_upgrade,
              {{P::id, heroName}, {P::hero_stars, heroRating}, {P::hero_level, ""}, {P::type, "stars"}});
}

void StatModule::ReportChestClaimed(Text id, const RewardStatData& contents, int gemsPrice, int keysPrice,
                                    std::int64_t eventChestTimerSeconds, ChestOrigin origin, bool isFree) {
    // A free chest is reported with both prices as 0, whatever prices the caller passes.
    ReportAll(E::chest_claimed, {{P::id, id},
                                 {P::energy, contents.EnergyCount},
                                 {P::coins, contents.CoinsCount},
                                 {P::gems, contents.GemsCount},
                                 {P::hero_tokens, FormatDictionary(contents.HeroTokens)},
                                 {P::gems_price, isFree ? 0 : gemsPrice},
                                 {P::keys_price, isFree ? 0 : keysPrice},
                                 {P::event_chest_timer, eventChestTimerSeconds},
                                 {P::origin, NameOf(origin)}});
}

void StatModule::ReportDailyRewardClaimed(const DailyRewardsStatData& reward) {
    StatParams params{{P::id, reward.id}, {P::day, reward.day}};
    // Amounts of 0 are left out, so the event names only what the day gave.
    if (reward.coins > 0) params.push_back({P::coins, reward.coins});
    if (reward.gems > 0) params.push_back({P::gems, reward.gems});
    if (reward.keys > 0) params.push_back({P::keys, reward.keys});
    if (!reward.chest.empty()) params.push_back({P::chest, reward.chest});
    // The optional fields are tested for presence, not for content: a list that is present but
    // empty is sent as an empty text.
    if (reward.gear) params.push_back({P::item, FormatArray(*reward.gear)});
    if (reward.heroTokens) params.push_back({P::hero_tokens, FormatDictionary(*reward.heroTokens)});
    if (reward.receipts) params.push_back({P::material, FormatDictionary(*reward.receipts)});
    ReportAll(E::daily_claimed, std::move(params));
}

void StatModule::ReportStageRewardClaimed(int chapter, int stage, const CommonRewardModel& reward) {
    StatParams params{{P::level, chapter}, {P::stage, stage}};
    if (reward.hasChest()) params.push_back({P::chest, reward.LootboxModel.name});
    Counts receipts;
    // Receipts of the same type are added up: 2 and 3 scrolls become one entry with 5.
    for (auto& receipt : reward.Receipts()) receipts[NameOf(receipt.scrollsType)] += receipt.scrollsCount;
    if (!receipts.empty()) params.push_back({P::material_number, FormatDictionary(receipts)});
    if (reward.HardAmount) params.push_back({P::gems, reward.HardAmount});
    if (reward.EnergyAmount) params.push_back({P::energy, reward.EnergyAmount});
    if (reward.KeysAmount) params.push_back({P::keys, reward.KeysAmount});
    if (reward.SoftAmount) params.push_back({P::coins, reward.SoftAmount});
    // Only the first gear is reported. One with id "a" and a quality named "b" gives "a_b_0".
    if (auto gears = reward.Gears(); !gears.empty())
        params.push_back({P::item_id, fmt::format("{}_{}_0", gears[0].id, NameOf(gears[0].gearQuality))});
    ReportAll(E::stage_reward, std::move(params));
}

void StatModule::ReportAchievementReward(int gemsReward, Text achievementGroup, Text achievementEnglishHeader) {
    ReportAll(E::achievement_reward,
              {{P::gems, gemsReward}, {P::group, achievementGroup}, {P::achievement, achievementEnglishHeader}});
}

void StatModule::ReportIdleReward(IdleClaimType claimType, int coins, int keys, const Counts& heroTokens,
                                  const Counts& materials) {
    // Tokens and materials are sent even when there are none, as empty texts, unlike the receipts
    // in ReportStageRewardClaimed().
    ReportAll(E::idle_reward, {{P::type, NameOf(claimType)},
                               {P::coins, coins},
                               {P::keys, keys},
                               {P::hero_tokens, FormatDictionary(heroTokens)},
                               {P::material_number, FormatDictionary(materials)}});
}

// ---- What the player does in the menu

void StatModule::ReportUserTouch(Text menu, Text action) {
    ReportAll(E::user_touch, {{P::menu, menu}, {P::action, action}});
}

void StatModule::ReportStorePopupOpen(Text trigger) {
    ReportAll(E::store_popup_open, {{P::trigger, trigger}});
}

void StatModule::ReportStoreOpen(Text trigger) {
    ReportAll(E::store_open, {{P::trigger, trigger}});
}

void StatModule::ReportAdView(bool status, Text trigger) {
    ReportAll(E::ad_view, {{P::status, status}, {P::trigger, trigger}});
}

void StatModule::ReportTutorialAction(Text tutorialId, int stepId) {
    // The step number is converted first, so that it is sent as a text and not as an integer.
    ReportAll(E::tutorial_action, {{P::tutor_id, tutorialId}, {P::step_id, std::to_string(stepId)}});
}

void StatModule::ReportSettingsChange(Text setting, Text state) {
    ReportAll(E::settings_change, {{P::setting, setting}, {P::state, state}});
}

// Compares two snapshots and sends one event for each setting that differs, with its new state. If
// music goes from on to off while sound and vibration stay, the single event has "music" and
// "off". Equal snapshots send nothing.
void StatModule::ReportSettingsChanges(const SettingsStateStatData& before, const SettingsStateStatData& now) {
    auto compare = [&](const char* setting, bool SettingsStateStatData::*isOn) {
        if (before.*isOn != now.*isOn) ReportSettingsChange(setting, now.*isOn ? "on" : "off");
    };
    compare("music", &SettingsStateStatData::MusicState);
    compare("sound", &SettingsStateStatData::SoundState);
    compare("vibration", &SettingsStateStatData::VibrationState);
}

void StatModule::ReportRateUs(int showCounter, bool rateClicked) {
    // Both parameters are integers: a click becomes 1, no click 0.
    ReportAll(E::rate_us, {{P::rated, rateClicked}, {P::count, showCounter}});
}
