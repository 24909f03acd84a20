/*
 * Dresses the loading picture for the world of the level about to be loaded, each time it is
 * enabled.
 */
#include "ui/screens/loading/LoadingWorld.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/world/Object.h"
#include "settings/catalogue/WorldItemView.h"

void LoadingWorld::OnEnable() {
    auto& modes = Runtime::LevelSettingsProvider();
    auto& level = modes.Current().LevelDataToLoad();
    // A level without a name means that there is no world to show yet, so planet and title are
    // hidden.
    bool hasPlayed = !level.name.empty();
    planet->Owner().SetActive(hasPlayed);
    title->Owner().SetActive(hasPlayed);
    auto look = Engine::Assets().Find<WorldItemView>(NameOf(level.world));
    // Without an entry for the world, the picture keeps its present colours.
    if (!look) return;
    bool isHard = modes.IsHardWorld();
    auto& colours = isHard ? look->hardModeGradient : look->lineGradientBackground;
    sky->colorA = ColourAt(colours, 0);
    sky->middle = ColourAt(colours, 0.5f);
    sky->colorB = ColourAt(colours, 1);
    planet->icon = look->worldImage;
    // The default colour also removes the tint that a hard world may have left.
    planet->colour = isHard ? look->hardModeColor : Colour();
    title->SetTerm(look->nameKey.key);
}
