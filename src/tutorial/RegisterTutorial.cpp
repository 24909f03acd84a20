/*
 * Adds the tutorial's components and actions to the given `Types`, with one call for each. The
 * type is passed as the template argument alone, so nothing is created here, and its header has to
 * be included above.
 */
#include "tutorial/RegisterTutorial.h"

#include "engine/world/Types.h"
#include "tutorial/BattleTutorial.h"
#include "tutorial/TutorialContext.h"
#include "tutorial/TutorialExecutor.h"
#include "tutorial/actions/MarkerPlacers.h"
#include "tutorial/actions/StepActions.h"
#include "tutorial/view/ShadeCarve.h"
#include "tutorial/view/TutorialView.h"

void RegisterTutorial(Types& types) {
    types.Add<ScrollToUpgradeableEquipGear>();
    types.Add<SelectFirstHero>();
    types.Add<ShadeCarve>();
    types.Add<ShadeImage>();
    types.Add<TutorialContext>();
    types.Add<TutorialExecutor>();
    types.Add<TutorialView>();
    types.Add<UIMarkersToFuseableGearItems>();
    types.Add<UIMarkerToFirstChild>();
    types.Add<UIMarkerToUpgradeableGearItem>();
    types.Add<BattleTutorial>();
}
