/*
 * Adds the types of the level-end screens to the registry that the caller passes in. The calls
 * don't depend on one another here, and a type that isn't listed isn't added by this function.
 */
#include "ui/screens/levelend/RegisterLevelEnd.h"

#include "engine/world/Types.h"
#include "ui/screens/levelend/ChosenHeroPicture.h"
#include "ui/screens/levelend/KillerPicture.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/levelend/PickedItems.h"
#include "ui/screens/levelend/RevivePopup.h"
#include "ui/screens/levelend/StageHexa.h"
#include "ui/screens/levelend/YouBeat.h"

void RegisterLevelEnd(Types& types) {
    types.Add<ChosenHeroPicture>();
    types.Add<KillerPicture>();
    types.Add<LevelFailedPopup>();
    types.Add<LevelSuccessPopup>();
    types.Add<PickedItems>();
    types.Add<RevivePopup>();
    types.Add<StageHexa>();
    types.Add<YouBeat>();
}
