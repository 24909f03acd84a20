#include "state/heroes/PlayerProgressionTest.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "settings/catalogue/Ability.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

static CharacterProgression& HeroAt(int index) {
    return Runtime::PlayerSettings().GetCharacterProgression(Runtime::GameSettings().data.characters.at(index).name);
}

void PlayerProgressionTest::LogHeroes() {
    for (auto& character : Runtime::GameSettings().data.characters) LogHero(character.name);
}

std::string PlayerProgressionTest::FormatElems(const std::vector<std::string>& values) {
    return fmt::format("{}", fmt::join(values, "\n"));
}

void PlayerProgressionTest::LogHero(const std::string& name) {
    auto& hero = Runtime::PlayerSettings().GetCharacterProgression(name);
    PlayerSettingsSync now(name);
    auto word = [](bool yes) { return yes ? "True" : "False"; };
    std::vector<std::string> slots;
    for (auto& slot : now.GetSlots()) slots.push_back(slot->Ability()->Name() + "-" + word(slot->IsAllowToUse()));
    Log::Info(FormatElems({fmt::format("<b>{}</b>", name), fmt::format("is opened: {}", word(hero.isOpen())),
                           fmt::format("stars: {} / {}", now.Rating(), now.MaxRating()),
                           fmt::format("level: {} / {}", now.Level(), now.MaxLevel()),
                           fmt::format("abilities: {}", fmt::join(now.ActiveAbilities(), ",")),
                           fmt::format("abilities slots: {}", fmt::join(slots, ",")),
                           fmt::format("can upgrade level: {}", NameOf(now.CanUpgrade())),
                           fmt::format("can upgrade rating: {}", NameOf(now.CanUpgradeRating()))}));
}

void PlayerProgressionTest::LevelUpIntent(int index) {
    auto& hero = HeroAt(index);
    Log::Info(fmt::format("Upgrade level: {} {}", hero.name, NameOf(hero.UpgradeLevelIntent())));
    LogHero(hero.name);
}

void PlayerProgressionTest::RatingUpIntent(int index) {
    auto& hero = HeroAt(index);
    Log::Info(fmt::format("Upgrade rating: {} {}", hero.name, NameOf(hero.UpgradeRatingIntent())));
    LogHero(hero.name);
}
