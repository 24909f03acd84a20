/*
 * Adds the component classes of the heroes' screens to the given Types, in one call. The shared
 * base HeroPanel isn't among them, only classes that are used as components themselves.
 */
#include "ui/screens/heroes/RegisterHeroScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/heroes/CardFlip.h"
#include "ui/screens/heroes/HeroTabController.h"
#include "ui/screens/heroes/abilities/HeroAbilityInfo.h"
#include "ui/screens/heroes/abilities/HeroTabSkillIcon.h"
#include "ui/screens/heroes/abilities/OpenAbilityEffectController.h"
#include "ui/screens/heroes/cards/CardBackdrop.h"
#include "ui/screens/heroes/cards/HeroFigure.h"
#include "ui/screens/heroes/cards/HeroPreview.h"
#include "ui/screens/heroes/cards/HeroPreviewCard.h"
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"
#include "ui/screens/heroes/list/HeroInfo.h"
#include "ui/screens/heroes/list/HeroList.h"
#include "ui/screens/heroes/list/HeroListItem.h"
#include "ui/screens/heroes/list/HeroTab.h"

// HeroTabController and HeroTab are both added, since the menu can use either. AbilityStrip needs
// its own entry beside the derived HeroAbilityInfo, because the tab with the grid uses the plain
// strip.
void RegisterHeroScreens(Types& types) {
    types.Add<CardFlip>();
    types.Add<HeroTabController>();
    types.Add<AbilityStrip>();
    types.Add<HeroAbilityInfo>();
    types.Add<HeroTabSkillIcon>();
    types.Add<OpenAbilityEffectController>();
    types.Add<CardBackdrop>();
    types.Add<HeroFigure>();
    types.Add<HeroPreview>();
    types.Add<HeroPreviewCard>();
    types.Add<HeroTabButtonNotificationController>();
    types.Add<HeroInfo>();
    types.Add<HeroList>();
    types.Add<HeroListItem>();
    types.Add<HeroTab>();
}
