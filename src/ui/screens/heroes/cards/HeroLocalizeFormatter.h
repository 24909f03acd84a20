#pragma once

#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/text/Terms.h"

/// The names of a hero and of the hero's class, in the player's language.
struct HeroLocalizeFormatter {
    static constexpr std::string_view nameKeyPattern = "common.{0}.name", classKeyPattern = "common.{0}.class";

    static std::string GetHeroName(const std::string& hero) { return Translate(nameKeyPattern, hero); }
    static std::string GetHeroClass(const std::string& hero) { return Translate(classKeyPattern, hero); }

private:
    static std::string Translate(std::string_view pattern, const std::string& hero) {
        return Engine::Terms().Find(FillIn(pattern, {LowerCase(hero)}));
    }
};
