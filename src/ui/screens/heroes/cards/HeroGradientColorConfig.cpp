/*
 * Looks up a hero's name in one fixed table and hands out one of the four colours found there. The
 * four getters share this lookup and differ only in the field they return, so a hero's colours are
 * kept together in one row.
 */
#include "ui/screens/heroes/cards/HeroGradientColorConfig.h"

#include <map>

namespace {

struct OwnColours {
    Colour backdrop{0, 0, 0}, background{0, 0, 0}, foreground{0, 0, 0}, depth{0, 0, 0};
};

OwnColours OwnColoursOf(std::string_view hero) {
    constexpr OwnColours blue{{0, 0, 0}, {0, 0.42f, 0.8f}, {0, 0.9f, 1}, {0, 0.22f, 0.37f}};
    // Built once, at the first call. The keys are views of string literals, which live as long as
    // the program. The comparison is exact, so "victor" does not find "Victor".
    static const std::map<std::string_view, OwnColours> table{
        {"Victor", blue},
        {"SnowGirl", blue},
        {"Mari", blue},
        {"Doggy", blue},
        {"Claus", {{0, 0.03f, 0.14f}, {0.07f, 0.1f, 0.53f}, {0.55f, 0.57f, 1}, {0.55f, 0.57f, 1}}},
        {"Ignis", {{0.3f, 0, 0.05f}, {1, 0.21f, 0.09f}, {1, 0.5f, 0.22f}, {0, 0.22f, 0.37f}}},
        {"Auriel", {{0.04f, 0, 0.29f}, {0.21f, 0.12f, 0.59f}, {0.83f, 0.4f, 1}, {0, 0.4f, 0.67f}}},
        {"Hodari", {{0, 0.2f, 0.23f}, {0, 0.25f, 0.3f}, {0, 0.8f, 0.9f}, {0, 0.8f, 0.9f}}},
    };
    auto found = table.find(hero);
    // A name without a row gets the default members, four times black.
    return found == table.end() ? OwnColours() : found->second;
}

}  // namespace

Colour HeroGradientColorConfig::GetBackdropColor(std::string_view hero) {
    return OwnColoursOf(hero).backdrop;
}
Colour HeroGradientColorConfig::GetBackgroundColor(std::string_view hero) {
    return OwnColoursOf(hero).background;
}
Colour HeroGradientColorConfig::GetForegroundColor(std::string_view hero) {
    return OwnColoursOf(hero).foreground;
}
Colour HeroGradientColorConfig::GetDepthColor(std::string_view hero) {
    return OwnColoursOf(hero).depth;
}
