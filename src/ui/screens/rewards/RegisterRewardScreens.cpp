/*
 * Adds the component types of the reward screens to the table that the caller passes in: the popup
 * with its helpers, the slides and the previews. ResourceRewardPopup looks for ChestSlide and
 * ResultSlide on the copies it makes of its templates. RewardSlideWithData, for which it also
 * looks, isn't added under that name.
 */
#include "ui/screens/rewards/RegisterRewardScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"
#include "ui/screens/rewards/previews/PreviewKinds.h"
#include "ui/screens/rewards/slides/PartRewardSlide.h"
#include "ui/screens/rewards/slides/ResultSlide.h"
#include "ui/screens/rewards/slides/SlideKinds.h"

void RegisterRewardScreens(Types& types) {
    types.Add<ResourceRewardPopup>();
    types.Add<ReportResourcesReward>();
    types.Add<SlideCounter>();
    types.Add<BaseAnimation>();
    types.Add<ChestSlide>();
    types.Add<ResultSlide>();
    types.Add<SimpleResourceRewardSlide>();
    types.Add<PartRewardSlide>();
    types.Add<GearRewardSlide>();
    types.Add<ReceiptRewardSlide>();
    types.Add<PreboosterRewardSlide>();
    types.Add<MetaboostRewardSlide>();
    types.Add<RewardPreviews>();
    types.Add<SimpleResourceRewardPreview>();
    types.Add<PartRewardPreview>();
    types.Add<GearRewardPreview>();
    types.Add<ReceiptRewardPreview>();
    types.Add<PreboosterRewardPreview>();
    types.Add<MetaboostRewardPreview>();
    types.Add<ChestRewardPreview>();
}
