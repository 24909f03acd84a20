/*
 * Assigns the allowed heroes to the scene's rows in order, and does so again whenever the list is
 * enabled after its first filling.
 */
#include "ui/screens/heroes/list/HeroList.h"

#include "core/Runtime.h"
#include "settings/schema/GameSettings.h"
#include "state/heroes/PlayerSettings.h"

void HeroList::OnCreate() {
    backButton->onClick.Subscribe([] { Runtime::PlayerSettings().SetPreviewedCharacter({}); });
}

void HeroList::OnEnable() {
    if (initialized) UpdateView();
}

void HeroList::UpdateView() {
    auto heroes = Runtime::GameSettings().allowedCharacters();
    // Stops at the shorter of the two: with 8 heroes and 10 rows, the last two rows are left
    // untouched.
    for (std::size_t i = 0; i < std::min(heroes.size(), views.size()); ++i) {
        views[i]->Owner().SetActive(true);
        views[i]->Build(heroes[i]);
    }
}
