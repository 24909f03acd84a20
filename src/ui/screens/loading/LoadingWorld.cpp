#include "ui/screens/loading/LoadingWorld.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "settings/catalogue/WorldFormatter.h"
#include "settings/catalogue/WorldItemView.h"
#include "state/records/PlayerState.h"

void LoadingWorld::OnEnable() {
    auto& modes = Runtime::LevelSettingsProvider();
    auto world = modes.Current().LevelDataToLoad().world;
    auto look = Engine::Assets().Find<WorldItemView>(NameOf(world));
    if (!look) return;
    bool isHard = modes.IsHardWorld();
    auto& colours = isHard ? look->hardModeGradient : look->lineGradientBackground;
    sky->colorA = ColourAt(colours, 0);
    sky->middle = ColourAt(colours, 0.5f);
    sky->colorB = ColourAt(colours, 1);
    planet->icon = look->worldImage;
    planet->colour = isHard ? look->hardModeColor : Colour();
    title->SetValue(WorldFormatter::InMode(look->nameKey.key, isHard));
}
