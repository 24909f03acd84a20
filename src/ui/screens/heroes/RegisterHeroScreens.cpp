#include "ui/screens/heroes/RegisterHeroScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/heroes/HeroLevelButton.h"
#include "ui/screens/heroes/cards/CardBackdrop.h"
#include "ui/screens/heroes/cards/HeroFigure.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/screens/heroes/cards/HeroPreviewCard.h"
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"

void RegisterHeroScreens(Types& types) {
    types.Add<HeroLevelButton>();
    types.Add<CardBackdrop>();
    types.Add<HeroFigure>();
    types.Add<HeroPreview>();
    types.Add<HeroPreviewCard>();
    types.Add<HeroTabButtonNotificationController>();
}
