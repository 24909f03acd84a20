/*
 * Sets the icon on enable and after each replaced player state; a character without attributes
 * leaves the old icon in place.
 */
#include "ui/screens/worlds/PlanetHero.h"

#include "core/Runtime.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"

void PlanetHero::OnCreate() {
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Show(); });
}

void PlanetHero::Show() {
    if (auto* hero = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character()))
        Owner().Find<Image>()->icon = hero->preview;
}
