/*
 * Listens to `when` only while it is enabled, and each event ends the thing's rest and shows the
 * words of `term`.
 */
#include "battle/level/steered/NeededAnew.h"

#include "battle/level/map/CurrentMap.h"
#include "battle/level/steered/TouchedByHero.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

void NeededAnew::OnEnable() {
    if (when) listening = when->Subscribe([this](auto&) { Call(); });
}

void NeededAnew::OnDisable() {
    // The handle is emptied first, so a second call disposes of nothing.
    if (listening) std::exchange(listening, nullptr)->Dispose();
}

void NeededAnew::Call() {
    if (auto* thing = Owner().Find<TouchedByHero>()) thing->EndRest();
    if (auto banner = Runtime::OnBattle().ActiveAbilityExecutor) banner->Invite(Engine::Terms().FindOrSame(term));
}
