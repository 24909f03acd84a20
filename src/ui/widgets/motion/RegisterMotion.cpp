/*
 * Adds the motion components to the type registry that the caller passes in, one call for each
 * class.
 */
#include "ui/widgets/motion/RegisterMotion.h"

#include "engine/world/Types.h"
#include "ui/widgets/motion/CollapseContainer.h"
#include "ui/widgets/motion/ImageSpriteAnimation.h"
#include "ui/widgets/motion/NotificationBadge.h"
#include "ui/widgets/motion/RadialGradientAnimation.h"
#include "ui/widgets/motion/SmoothAppearenceElement.h"
#include "ui/widgets/motion/UpDownAnimation.h"

void RegisterMotion(Types& types) {
    types.Add<CollapseItem>();
    types.Add<CollapseContainer>();
    types.Add<ImageSpriteAnimation>();
    types.Add<NotificationBadge>();
    // Its base CoroutineAnimator has no entry: `DoAnimate` is pure virtual there, so no object of
    // that class can be created.
    types.Add<RadialGradientAnimation>();
    types.Add<RadialGradientSequenceAnimation>();
    types.Add<SmoothAppearenceElement>();
    types.Add<UpDownAnimation>();
}
