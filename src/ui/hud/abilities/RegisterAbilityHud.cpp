#include "ui/hud/abilities/RegisterAbilityHud.h"

#include "engine/world/Types.h"
#include "ui/hud/abilities/AbilityPanel.h"
#include "ui/hud/abilities/AbilitySlot.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"
#include "ui/hud/abilities/AnimationAbilityIconFX.h"
#include "ui/hud/abilities/EnchantmentBar.h"
#include "ui/hud/abilities/PickupFX.h"

void RegisterAbilityHud(Types& types) {
    types.Add<AbilityPanel>();
    types.Add<AbilitySlot>();
    types.Add<ActiveAbilityExecutor>();
    types.Add<AnimationAbilityIconFX>();
    types.Add<EnchantmentBar>();
    types.Add<PickupFX>();
}
