/*
 * Adds the popup, the world model and the wheel's element to the types that the caller passes in.
 */
#include "ui/screens/luckyspin/RegisterLuckySpin.h"

#include "engine/world/Types.h"
#include "meta/luckyspin/LuckySpinWorldModel.h"
#include "ui/screens/luckyspin/LuckySpinPopup.h"
#include "ui/screens/luckyspin/WheelElement.h"

void RegisterLuckySpin(Types& types) {
    types.Add<LuckySpinPopup>();
    types.Add<LuckySpinWorldModel>();
    types.Add<WheelElement>();
}
