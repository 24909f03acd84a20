#include "ui/screens/herorun/RegisterHeroRun.h"

#include "engine/world/Types.h"
#include "ui/screens/herorun/AttemptInfo.h"
#include "ui/screens/herorun/HeroRunControlGroup.h"
#include "ui/screens/herorun/HeroRunEventItem.h"
#include "ui/screens/herorun/HeroRunEventPopup.h"
#include "ui/screens/herorun/heroes/HeroRunHeroesController.h"
#include "ui/screens/herorun/heroes/RerollPopup.h"
#include "ui/screens/herorun/track/CollectRewardsScreen.h"
#include "ui/screens/herorun/track/ProgressReward.h"

void RegisterHeroRun(Types& types) {
    types.Add<HeroRunEventItem>();
    types.Add<HeroRunEventPopup>();
    types.Add<HeroRunControlGroup>();
    types.Add<AttemptInfo>();
    types.Add<AttemptItem>();
    types.Add<HeroRunHeroesController>();
    types.Add<EventHeroPreviewLarge>();
    types.Add<EventHeroPreviewSmall>();
    types.Add<RerollPopup>();
    types.Add<ProgressReward>();
    types.Add<ProgressRewardItem>();
    types.Add<ProgressRewardMilestone>();
    types.Add<ProgressRewardMilestoneStatic>();
    types.Add<ProgressFill>();
    types.Add<CollectRewardsScreen>();
}
