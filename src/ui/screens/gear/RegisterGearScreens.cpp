#include "ui/screens/gear/RegisterGearScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/gear/tiles/EquipOption.h"
#include "ui/screens/gear/tiles/EquipSlot.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/gear/tiles/GearTypeIcon.h"

void RegisterGearScreens(Types& types) {
    types.Add<GearItem>();
    types.Add<GearTypeIcon>();
    types.Add<EquipIconWithCounter>();
    types.Add<EquipOption>();
    types.Add<EquipSlot>();
}
