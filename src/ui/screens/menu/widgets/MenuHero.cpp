/*
 * Redraws the hero's picture when the player's state is replaced or another hero is selected.
 */
#include "ui/screens/menu/widgets/MenuHero.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"

void MenuHero::OnCreate() {
    // Accepts any arguments and ignores them, so one lambda fits both signals.
    auto show = [this](auto&&...) { Show(); };
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe(show);
    disposables += Runtime::EventService().Meta.HeroSetAsSelected.Subscribe(show);
}

void MenuHero::Show() {
    // If no attributes are found, the picture stays as it was.
    if (auto* hero = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character()))
        Owner().Find<Image>()->icon = onlyHead ? hero->mapIcon : hero->preview;
}
