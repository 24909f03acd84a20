#include "ui/screens/heroes/StrongerHero.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"

std::string StrongerHeroThan(const std::string& hero) {
    // Without gear, since that can be worn by any hero.
    struct Strength {
        explicit Strength(const PlayerSettingsSync& of)
            : health(of.Health()), damage(of.GetDetailStats(false, {}).dps) {}
        float health, damage;
    };
    auto strengthOf = [](auto& name) { return Strength(PlayerSettings::GetCharacterRuntimeSettings(name)); };
    // By a fifth in both: heroes differ in how they shoot, too, which isn't counted. So a new friend, who has less
    // health but hits two enemies, isn't called weak at once.
    constexpr float clearly = 1.2f;
    std::string strongest;
    auto own = strengthOf(hero);
    float most = 0;
    for (auto& other : Runtime::GameSettings().allowedCharacters()) {
        if (!Runtime::PlayerSettings().IsCharacterOpened(other)) continue;
        auto its = strengthOf(other);
        if (its.health < own.health * clearly || its.damage < own.damage * clearly) continue;
        if (float strength = its.health * its.damage; strength > most) strongest = other, most = strength;
    }
    return strongest;
}

std::string WordsAboutStronger(const std::string& hero) {
    return FillIn(Engine::Terms().Find("levelend.growth.hero"), {HeroLocalizeFormatter::GetHeroName(hero)});
}

std::string WordsAboutStronger(const std::string& hero, const std::string& weaker) {
    return FillIn(Engine::Terms().Find("heroes.stronger"),
                  {HeroLocalizeFormatter::GetHeroName(hero), HeroLocalizeFormatter::GetHeroName(weaker)});
}
