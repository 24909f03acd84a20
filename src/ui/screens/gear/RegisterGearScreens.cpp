/*
 * Adds the components of the gear tab to the engine's type registry: the screen with its rows,
 * slots and tiles, the parts for dragging gear and turning the hero, and the screens for fusing.
 */
#include "ui/screens/gear/RegisterGearScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/gear/EquipDetailsPopup.h"
#include "ui/screens/gear/EquipScreen.h"
#include "ui/screens/gear/GearReceiptRow.h"
#include "ui/screens/gear/GearSlotView.h"
#include "ui/screens/gear/drag/DraggableGearItem.h"
#include "ui/screens/gear/drag/EquipDropArea.h"
#include "ui/screens/gear/drag/HeroPreviewPanResponder.h"
#include "ui/screens/gear/fuse/FuseResultScreen.h"
#include "ui/screens/gear/fuse/FuseScreen.h"
#include "ui/screens/gear/fuse/FuseStatItem.h"
#include "ui/screens/gear/tiles/EquipIconWithCounter.h"
#include "ui/screens/gear/tiles/EquipOption.h"
#include "ui/screens/gear/tiles/EquipSlot.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/gear/tiles/GearTypeIcon.h"

// Add() takes each class as a template argument, so the full headers are included above instead of
// forward declarations. A new component of these screens needs both its include and its own line
// here.
void RegisterGearScreens(Types& types) {
    types.Add<EquipDetailsPopup>();
    types.Add<EquipScreen>();
    types.Add<GearReceiptRow>();
    types.Add<GearSlotView>();
    types.Add<DraggableGearItem>();
    types.Add<EquipDropArea>();
    types.Add<HeroPreviewPanResponder>();
    types.Add<FuseResultScreen>();
    types.Add<FuseScreen>();
    types.Add<FuseStatItem>();
    types.Add<EquipIconWithCounter>();
    types.Add<EquipOption>();
    types.Add<EquipSlot>();
    types.Add<GearItem>();
    types.Add<GearTypeIcon>();
}
