#include "ui/screens/heroes/RegisterHeroScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/heroes/HeroLevelButton.h"

void RegisterHeroScreens(Types& types) {
    types.Add<HeroLevelButton>();
}
