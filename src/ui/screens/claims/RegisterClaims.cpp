/*
 * Adds the components of the claim buttons and popups to the given Types, including the rows and
 * markers inside the popups. TimedWidget has no line of its own, because it serves only as the
 * base of DailyRewardWidget and IdleWidget.
 */
#include "ui/screens/claims/RegisterClaims.h"

#include "engine/world/Types.h"
#include "ui/screens/claims/ClaimWidgets.h"
#include "ui/screens/claims/goals/AchievementsPopup.h"
#include "ui/screens/claims/goals/StageRewardsPopup.h"
#include "ui/screens/claims/timed/DailyRewardPopup.h"
#include "ui/screens/claims/timed/IdleController.h"

void RegisterClaims(Types& types) {
    types.Add<AchievementWidget>();
    types.Add<DailyRewardWidget>();
    types.Add<IdleWidget>();
    types.Add<DailyRewardPopup>();
    types.Add<DailyRewardItem>();
    types.Add<IdleController>();
    types.Add<IdlePopup>();
    types.Add<IdlePremiumPopup>();
    types.Add<AchievementsPopup>();
    types.Add<AchievementsListItem>();
    types.Add<StageRewardsPopup>();
    types.Add<StageRewardElement>();
    types.Add<StageRewardReward>();
}
