/*
 * Registers the components of the battle display, the popups and the menus with the engine's
 * Types, in one pass through RegisterGameUi().
 */
#include "ui/RegisterUi.h"

#include "engine/world/Types.h"
#include "sound/BattleSounds.h"
#include "ui/hud/BossIntro.h"
#include "ui/hud/CharacterUI.h"
#include "ui/hud/CircleOnTerrainController.h"
#include "ui/hud/CurrentLevelName.h"
#include "ui/hud/FilledCircle.h"
#include "ui/hud/HealthBarToLoadingProgressBar.h"
#include "ui/hud/HealthBarView.h"
#include "ui/hud/HitPopupText.h"
#include "ui/hud/Joystick.h"
#include "ui/hud/LevelProgressView.h"
#include "ui/hud/StatsBarIndicator.h"
#include "ui/screens/heroes/HeroLevelButton.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/levelend/RevivePopup.h"
#include "ui/screens/menu/MainSceneController.h"
#include "ui/screens/menu/PlayButtonController.h"
#include "ui/screens/popups/BattleStateResumePopup.h"
#include "ui/screens/popups/GlobalMessagePopup.h"
#include "ui/screens/popups/PauseActivator.h"
#include "ui/screens/popups/PausePopup.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/worlds/CurrentWorld.h"
#include "ui/widgets/LoadingController.h"

// Expands to one call for each type, from left to right: Add<Popup, YouBeat>(types) runs
// types.Add<Popup>() and then types.Add<YouBeat>().
template <class... T>
static void Add(Types& types) {
    (types.Add<T>(), ...);
}

// The lists are split only by topic: battle display, popups, then menus and worlds. One long list
// would register the same types in the same order. A new type needs its header included above,
// because the template argument has to name a declared class.
void RegisterGameUi(Types& types) {
    Add<BattleSounds, BossIntro, CharacterUI, CircleOnTerrainController, CurrentLevelName, FilledCircle,
        HealthBarComponent, HealthBarImage, HealthBarToLoadingProgressBar, HealthBarView, HitPopupText, Joystick,
        LevelProgressView, PauseActivator, StatsBarIndicator>(types);
    Add<BattleStateResumePopup, GlobalMessagePopup, LevelFailedPopup, LevelSuccessPopup, PausePopup, PickedItems, Popup,
        RevivePopup, SmoothAppearenceElement, StageHexa, YouBeat>(types);
    Add<CurrentWorld, HeroLevelButton, LoadingController, MainSceneController, PlayButtonController, ResourceSlot>(
        types);
}
