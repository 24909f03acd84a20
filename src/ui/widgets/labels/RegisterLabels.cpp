/*
 * Hands the component classes of this folder to a Types object, one Add call for each. The list is
 * kept by hand, so a new component needs both an include and a line here.
 */
#include "ui/widgets/labels/RegisterLabels.h"

#include "engine/world/Types.h"
#include "ui/widgets/labels/ClickCallback.h"
#include "ui/widgets/labels/ImageDynamicSourceByQuality.h"
#include "ui/widgets/labels/SettingsToggle.h"
#include "ui/widgets/labels/ShowFPS.h"
#include "ui/widgets/labels/SkewedLabel.h"
#include "ui/widgets/labels/StartLoadingScene.h"
#include "ui/widgets/labels/Stripe.h"
#include "ui/widgets/labels/StripeHeader.h"

void RegisterLabels(Types& types) {
    types.Add<ClickCallback>();
    types.Add<ImageDynamicSourceByQuality>();
    types.Add<SettingsToggle>();
    types.Add<ShowFPS>();
    types.Add<SkewedLabel>();
    types.Add<StartLoadingScene>();
    types.Add<Stripe>();
    types.Add<StripeHeader>();
}
