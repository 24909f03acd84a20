#include "state/heroes/CharacterProgression.h"

#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "online/analytics/StatModule.h"
#include "settings/schema/Character.h"
#include "state/currencies/ResourceSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"

/// What he has reached under a balance with more rows stays in the save: that balance may come back.
static void SaveStep(int& saved, int now, int top) {
    if (now != top || saved < top) saved = now;
}

CharacterProgression::CharacterProgression(const std::string& name)
    : name(name), sync(name), level(sync.Level()), rating(sync.Rating()) {
    isSelected = Runtime::PlayerState().character == name;
    auto levelChanged = [this](int now) {
        sync.SetLevel(now);
        SaveStep(Runtime::PlayerState().heroes.At(this->name).level, now,
                 int(PlayerSettings::GetCharacterSettings(this->name).levels.size()));
        Runtime::EventService().Meta.HeroLeveledUp.Publish(this->name, now);
    };
    auto ratingChanged = [this](int now) {
        sync.SetRating(now);
        SaveStep(Runtime::PlayerState().heroes.At(this->name).rating, now, sync.MaxRating());
        Runtime::EventService().Meta.HeroRankedUp.Publish(this->name, now);
    };
    level.Subscribe(levelChanged, true);
    rating.Subscribe(ratingChanged, true);
}

static void Pay(FloatVariable& counter, int price) {
    counter.SetValue(counter.Value() - float(price));
}

CanUpgradeHeroResult CharacterProgression::UpgradeLevelIntent() {
    auto result = sync.CanUpgrade();
    if (result != CanUpgradeHeroResult::Success) return result;
    GrantStep step;
    int coins = sync.ExpToNextLevel();
    Pay(*Runtime::ResourceSettings().coins, coins);
    level.SetValue(level.Value() + 1);
    if (auto& stats = GameServices::Instance().statModule) {
        stats->ReportCurrencySpent(NameOf(CurrencySpentTargets::hero_upgrade), coins, 0, 0, 0);
        stats->ReportHeroUpgrade(name, level.Value());
    }
    return result;
}

CanUpgradeRatingResult CharacterProgression::UpgradeRatingIntent() {
    auto result = sync.CanUpgradeRating();
    if (result != CanUpgradeRatingResult::Success) return result;
    GrantStep step;
    int coins = sync.ExpToNextRating(), parts = sync.MagicPartsToNextRating();
    Pay(*Runtime::ResourceSettings().coins, coins);
    Pay(Runtime::ResourceSettings().MagicParts(name), parts);
    rating.SetValue(rating.Value() + 1);
    if (auto& stats = GameServices::Instance().statModule) {
        stats->ReportCurrencySpent(NameOf(CurrencySpentTargets::hero_upgrade), coins, 0, 0, 0, {{name, parts}});
        stats->ReportHeroRatingUpgrade(name, rating.Value());
    }
    return result;
}

void CharacterProgression::Reload() {
    PlayerSettingsSync saved(name);
    rating.SetValue(saved.Rating());  // first: it decides how high the level may be
    level.SetValue(saved.Level());
    isSelected = Runtime::PlayerState().character == name;
}
