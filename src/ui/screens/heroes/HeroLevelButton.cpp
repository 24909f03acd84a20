/*
 * Offers the next level of the selected hero and raises him on a press. Show rewrites the label at
 * the start, after each raise and whenever the player's state is replaced.
 */
#include "ui/screens/heroes/HeroLevelButton.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"

static CharacterProgression& Selected() {
    // Looked up afresh on each call, since both the state and the selected hero can change.
    auto& heroes = Runtime::PlayerSettings();
    return heroes.GetCharacterProgression(heroes.Character());
}

void HeroLevelButton::OnStart() {
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Show(); });
    Show();
}

void HeroLevelButton::Show() {
    auto& figures = Selected().sync;
    Owner().SetActive(figures.Level() < figures.MaxLevel());
    label->SetTerm("menu.raise", {std::to_string(figures.Level() + 1), fmt::to_string(figures.ExpToNextLevel())});
}

void HeroLevelButton::Raise() {
    bool isRaised = Selected().UpgradeLevelIntent() == CanUpgradeHeroResult::Success;
    // Any result but Success ends here, with the label unchanged.
    if (!isRaised) return Runtime::SoundsManager().UI.PlayRefusal();
    Runtime::SoundsManager().UI.PlayHeroUpgradeDefence();
    hero->Trigger("Hop");
    PunchScale(hero->Owner(), glm::vec3(0.15f), 0.4f);
    Show();
}
