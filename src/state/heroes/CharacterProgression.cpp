#include "state/heroes/CharacterProgression.h"

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Guarded.h"
#include "online/analytics/StatModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

/// Saves a level or a rank. `top` is the highest in this balance. If a higher one was saved, it is kept: the balance
/// may have had more rows, and may get them back.
static void SaveLevelOrRank(int& saved, int now, int top) {
    if (now != top || saved < top) saved = now;
}

CharacterProgression::CharacterProgression(const std::string& name) : name(name), sync(name) {
    FillData();
    Subscribe();
}

void CharacterProgression::FillData() {
    isSelected = Runtime::PlayerState().character == name;
    level.SetValue(sync.Level());
    rating.SetValue(sync.Rating());
}

void CharacterProgression::Subscribe() {
    auto levelChanged = [this](int now) {
        sync.SetLevel(now);
        SaveLevelOrRank(Runtime::PlayerState().heroes.At(name).level, now,
                        int(PlayerSettings::GetCharacterSettings(name).levels.size()));
        Runtime::EventService().Meta.HeroLeveledUp.Publish(name, now);
    };
    auto ratingChanged = [this](int now) {
        sync.SetRating(now);
        SaveLevelOrRank(Runtime::PlayerState().heroes.At(name).rating, now, sync.MaxRating());
        Runtime::EventService().Meta.HeroRankedUp.Publish(name, now);
    };
    level.Subscribe(levelChanged, true);
    rating.Subscribe(ratingChanged, true);
}

FloatVariable& CharacterProgression::MagicParts() const {
    return Runtime::ResourceSettings().MagicParts(name);
}

static void Pay(FloatVariable& counter, int price) {
    counter.SetValue(counter.Value() - float(price));
}

/// Guarded, since the player has paid already: an error in the report mustn't stop the upgrade.
static void ReportUpgradePaid(int coins, const OrderedMap<std::string, int>& parts) {
    Guarded("the report of a hero's upgrade", [&] {
        if (auto& stats = GameServices::Instance().statModule)
            stats->ReportCurrencySpent(NameOf(CurrencySpentTargets::hero_upgrade), coins, 0, 0, 0, parts);
    });
}

void CharacterProgression::PayOffUpgradeLevel() {
    Pay(*Runtime::ResourceSettings().coins, ExpToNextLevel());
    ReportUpgradePaid(ExpToNextLevel(), {});
}

void CharacterProgression::PayOffUpgradeRating() {
    Pay(*Runtime::ResourceSettings().coins, ExpToNextRating());
    Pay(MagicParts(), PartsToNextRating());
    ReportUpgradePaid(ExpToNextRating(), {{name, PartsToNextRating()}});
}

CanUpgradeHeroResult CharacterProgression::UpgradeLevelIntent() {
    auto result = CanUpgrade();
    if (result != CanUpgradeHeroResult::Success) return result;
    GrantStep step;
    PayOffUpgradeLevel();
    level.SetValue(level.Value() + 1);
    if (auto& stats = GameServices::Instance().statModule) stats->ReportHeroUpgrade(name, level.Value());
    return result;
}

CanUpgradeRatingResult CharacterProgression::UpgradeRatingIntent() {
    auto result = CanUpgradeRating();
    if (result != CanUpgradeRatingResult::Success) return result;
    GrantStep step;
    PayOffUpgradeRating();
    rating.SetValue(rating.Value() + 1);
    if (auto& stats = GameServices::Instance().statModule) stats->ReportHeroRatingUpgrade(name, rating.Value());
    return result;
}

void CharacterProgression::Reload() {
    PlayerSettingsSync saved(name);
    rating.SetValue(saved.Rating());  // the rank goes first, since it limits the level
    level.SetValue(saved.Level());
    isSelected = Runtime::PlayerState().character == name;
}
