/*
 * Adds the components used by drops to the given type registry. FloorDrop is abstract and can't be
 * created itself, so its concrete subclasses for gear and receipts are added.
 */
#include "battle/actors/drops/RegisterDrops.h"

#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/actors/drops/AbilityDropBlackList.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/drops/LootBoxDropSound.h"
#include "engine/world/Types.h"

void RegisterDrops(Types& types) {
    types.Add<AbilityDrop>();
    types.Add<AbilityDropAnimation>();
    types.Add<AbilityDropBlackList>();
    types.Add<DropController>();
    types.Add<GearDrop>();
    types.Add<GearReceiptDrop>();
    types.Add<LootBoxDropSound>();
}
