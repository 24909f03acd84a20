#include "ui/screens/heroes/StrongerHero.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "ui/screens/heroes/cards/HeroLocalizeFormatter.h"

/// How long a hero stands a fight times how fast he wins it; without gear, since that can be worn by any hero.
static float StrengthOf(const std::string& hero) {
    auto settings = PlayerSettings::GetCharacterRuntimeSettings(hero);
    return settings.Health() * settings.GetDetailStats(false, {}).dps;
}

std::string StrongerHeroThan(const std::string& hero) {
    constexpr float clearly = 1.3f;
    std::string strongest;
    float most = StrengthOf(hero) * clearly;
    for (auto& other : Runtime::GameSettings().allowedCharacters()) {
        if (!Runtime::PlayerSettings().IsCharacterOpened(other)) continue;
        if (float strength = StrengthOf(other); strength > most) strongest = other, most = strength;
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
