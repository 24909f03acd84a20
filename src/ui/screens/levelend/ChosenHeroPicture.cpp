/*
 * Puts the selected hero's picture for the pose into the Image, then calls StandOnFeet with
 * `unit`.
 */
#include "ui/screens/levelend/ChosenHeroPicture.h"

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "state/heroes/PlayerSettings.h"
#include "state/heroes/PreviewAttributes.h"
#include "ui/screens/heroes/cards/HeroFigure.h"

void ChosenHeroPicture::OnStart() {
    auto& image = *Owner().Find<Image>();
    if (auto* hero = PlayerSettings::GetCharacterAttributes(Runtime::PlayerSettings().Character())) {
        auto posed = Engine::Assets().Find<Icon>(hero->Name + pose);
        // If the hero has neither picture, the Image keeps the one it already has.
        if (posed || hero->preview) image.icon = posed ? posed : hero->preview;
    }
    StandOnFeet(image, unit);
}
