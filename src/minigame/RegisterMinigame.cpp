/*
 * Adds the mini-game's types to the registry it is given: first the windows that show a result,
 * then the parts of the road, the squad and the map. It keeps no state of its own and no reference
 * to the registry.
 */
#include "minigame/RegisterMinigame.h"

#include "engine/world/Types.h"
#include "minigame/map/CameraConstantWidth.h"
#include "minigame/map/InitEnveiroment.h"
#include "minigame/map/LevelSettings.h"
#include "minigame/map/RoadRenderer.h"
#include "minigame/map/Tutorial.h"
#include "minigame/map/UIManager.h"
#include "minigame/result/MinigamesUI.h"
#include "minigame/road/GameService.h"
#include "minigame/road/RoadNode.h"
#include "minigame/squad/OneSoliderView.h"
#include "minigame/squad/PartyView.h"
#include "minigame/squad/SFXManager.h"
#include "minigame/squad/VFXManager.h"

void RegisterMinigame(Types& types) {
    types.Add<MinigamesUI>();
    types.Add<MinigameWinUI>();
    types.Add<MinigamesLooseUI>();
    // From here on the names need their namespace. The rest of the game has settings of its own
    // under similar names, such as those of Runtime::GameSettings(), and the two must not be
    // confused.
    types.Add<RozizuzuZizizod::GameSettings>();
    types.Add<RozizuzuZizizod::GameService>();
    types.Add<RozizuzuZizizod::RoadNode>();
    types.Add<RozizuzuZizizod::PartyView>();
    types.Add<RozizuzuZizizod::OneSoliderView>();
    types.Add<RozizuzuZizizod::SFXManager>();
    types.Add<RozizuzuZizizod::SoundSource>();
    types.Add<RozizuzuZizizod::VFXManager>();
    types.Add<RozizuzuZizizod::LevelSettings>();
    types.Add<RozizuzuZizizod::RoadRenderer>();
    types.Add<RozizuzuZizizod::InitEnveiroment>();
    types.Add<RozizuzuZizizod::CameraConstantWidth>();
    types.Add<RozizuzuZizizod::Tutorial>();
    types.Add<RozizuzuZizizod::UIManager>();
}
