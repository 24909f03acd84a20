/*
 * Shows one hint in each of the first three sections, if the level has onboarding sections.
 * LevelLoaded sets the flag that OnBeforeSectionChanged() reads, so it must be raised before the
 * first section change. Each hint is a routine that waits over many frames and then takes its hint
 * away.
 */
#include "tutorial/BattleTutorial.h"

#include <algorithm>

#include "battle/actors/drops/AbilityDrop.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/input/Input.h"
#include "ui/widgets/popovers/Popover.h"

/// Whether the player is steering the hero, by finger, mouse or keyboard.
static bool IsSteering() {
    return Engine::Input().IsDown() || Engine::Input().Direction() != glm::vec2(0);
}

static void FadeHintOut(FadeGroup& hint) {
    TweenTo(hint, hint.opacity, 0.f, 0.3f);
}

void BattleTutorial::OnCreate() {
    disposables += BattleEvents().LevelLoaded.Subscribe([this] {
        hasOnboardingSections = std::ranges::any_of(
            CurrentMap().GetAllSectionData(), [](auto& section) { return section.onboardingMetadata.isOnboarding; });
    });
    disposables += BattleEvents().BeforeSectionChanged.Subscribe([this](auto& next) { OnBeforeSectionChanged(next); });
}

void BattleTutorial::OnBeforeSectionChanged(const SectionData& section) {
    if (!hasOnboardingSections) return;
    dragToRun->Owner().SetActive(section.idx == 0);
    releaseToHit->Owner().SetActive(section.idx == 1);
    if (section.idx == 0) Run(WalkingHint());
    if (section.idx == 1) Run(HittingHint());
    if (section.idx != 2) return;
    // The cast gives null for other kinds of drops, so this finds the first ability. A section
    // without one shows no hint.
    auto first = std::ranges::find_if(section.drop, [](auto& drop) { return dynamic_cast<AbilityDrop*>(drop.Get()); });
    if (first != section.drop.end()) Run(AbilityHint(&dynamic_cast<AbilityDrop&>(**first).Owner()));
}

Routine BattleTutorial::WalkingHint() {
    // Counts only the time spent steering, and a rest doesn't reset it: 1.5 seconds, a stop and
    // another 0.5 seconds end the hint.
    for (float held = 0; held < 2;) {
        if (IsSteering()) held += Engine::Time().RealDelta();
        co_await NextFrame();
    }
    FadeHintOut(*dragToRun);
}

Routine BattleTutorial::HittingHint() {
    while (IsSteering()) co_await NextFrame();
    // This second begins when the player has let go; steering again meanwhile doesn't restart the
    // wait.
    co_await Seconds(1);
    FadeHintOut(*releaseToHit);
}

Routine BattleTutorial::AbilityHint(Ref<Object> pickup) {
    if (!abilityHint || !abilityHintController || !ArenaView::Current()) co_return;
    for (float elapsed = 0; elapsed < 5; elapsed += Engine::Time().Delta()) {
        co_await EndOfFrame();
        // The pickup may be gone after the wait. Then the loop ends before its 5 seconds are over,
        // and the hint closes.
        if (!pickup) break;
        // Must be read before the next line changes the hint's state, so that Show() is called
        // only when the hint turns from hidden to visible, not in each frame.
        bool appears = pickup->IsActive() && !abilityHint->IsActiveSelf();
        abilityHint->SetActive(pickup->IsActive());
        if (appears) abilityHintController->Show();
        glm::vec2 place = ArenaView::Current()->ToScreen(pickup->Position());
        // With both anchors at one point, the hint follows the pickup across the screen.
        abilityHint->Find<Rectangle>()->SetAnchors(place, place);
    }
    auto closing = abilityHintController->Hide();
    co_await closing;
    abilityHint->SetActive(false);
}
