/*
 * Adds component classes of the HUD to the given Types, with one call for each class. The function
 * keeps no state and creates no components itself. A class named here must be fully declared,
 * which is why the headers of all of them are included above. The calls are in alphabetical order,
 * which makes a missing or doubled class easy to spot.
 */
#include "ui/hud/RegisterHud.h"

#include "engine/world/Types.h"
#include "ui/hud/BossIntro.h"
#include "ui/hud/CharacterUI.h"
#include "ui/hud/CurrentLevelName.h"
#include "ui/hud/EdgeGlow.h"
#include "ui/hud/FlashOnHit.h"
#include "ui/hud/FloatVariableText.h"
#include "ui/hud/HealthBarComponent.h"
#include "ui/hud/HealthBarToLoadingProgressBar.h"
#include "ui/hud/HealthBarView.h"
#include "ui/hud/HitPopupText.h"
#include "ui/hud/Joystick.h"
#include "ui/hud/LevelProgressView.h"
#include "ui/hud/LookAtCamera.h"
#include "ui/hud/LowHealthGlow.h"
#include "ui/hud/RangeIndicator.h"
#include "ui/hud/StatsBarIndicator.h"
#include "ui/hud/coins/CoinFXManager.h"
#include "ui/hud/coins/EarnedCoins.h"

void RegisterHud(Types& types) {
    types.Add<BossIntro>();
    types.Add<CharacterUI>();
    types.Add<CoinFXManager>();
    types.Add<CoinLook>();
    types.Add<CoinsShadows>();
    types.Add<CurrentLevelName>();
    types.Add<EarnedCoins>();
    types.Add<EdgeGlow>();
    types.Add<FlashOnHit>();
    types.Add<FloatVariableText>();
    types.Add<HealthBarComponent>();
    // HealthBarImage has no header of its own; it is declared in HealthBarView.h, together with
    // HealthBarView.
    types.Add<HealthBarImage>();
    types.Add<HealthBarToLoadingProgressBar>();
    types.Add<HealthBarView>();
    types.Add<HitPopupText>();
    types.Add<Joystick>();
    types.Add<LevelProgressView>();
    types.Add<LookAtCamera>();
    types.Add<LowHealthGlow>();
    types.Add<RangeIndicator>();
    types.Add<StatsBarIndicator>();
}
