/*
 * Adds the types of the controls to the registry one by one, with the includes above supplying
 * their definitions. A new control needs its header there and a line here. The widgets for bars,
 * shapes, labels and motion have register functions of their own, which RegisterKit calls after
 * this one.
 */
#include "ui/widgets/RegisterControls.h"

#include "engine/world/Types.h"
#include "tutorial/TutorialInterruptionSource.h"
#include "ui/widgets/buttons/ButtonBadge.h"
#include "ui/widgets/buttons/ButtonHint.h"
#include "ui/widgets/buttons/ButtonIcon.h"
#include "ui/widgets/buttons/ButtonPrice.h"
#include "ui/widgets/buttons/ButtonText.h"
#include "ui/widgets/buttons/ButtonType.h"
#include "ui/widgets/buttons/ButtonWarning.h"
#include "ui/widgets/buttons/PointerHandlers.h"
#include "ui/widgets/buttons/PointerHelper.h"
#include "ui/widgets/buttons/PricePlate.h"
#include "ui/widgets/buttons/ScaleButton.h"
#include "ui/widgets/cards/Card.h"
#include "ui/widgets/cards/CharacterPreviewLight.h"
#include "ui/widgets/cards/EquipIcon.h"
#include "ui/widgets/cards/RankIndicator.h"
#include "ui/widgets/cards/RarityLabel.h"
#include "ui/widgets/counters/ProgressBar.h"
#include "ui/widgets/counters/ResourceSlot.h"
#include "ui/widgets/counters/ResourceTarget.h"
#include "ui/widgets/input/IgnoreCanvasPointer.h"
#include "ui/widgets/input/UIMarker.h"
#include "ui/widgets/layouts/ChildInsertController.h"
#include "ui/widgets/layouts/DynamicGrid.h"
#include "ui/widgets/layouts/FlexibleGridAlignment.h"
#include "ui/widgets/layouts/FlexibleGridLayoutGroup.h"
#include "ui/widgets/layouts/FlexibleHorizontalLayoutGroup.h"
#include "ui/widgets/layouts/RecyclingList.h"
#include "ui/widgets/layouts/SetCanvasBounds.h"
#include "ui/widgets/popovers/Popover.h"
#include "ui/widgets/popovers/PopoverController.h"
#include "ui/widgets/popovers/PopoverControllerDynamic.h"
#include "ui/widgets/popovers/PopupBackdrop.h"
#include "ui/widgets/tabs/ShopTabButtonNotificationController.h"
#include "ui/widgets/tabs/TabButton.h"
#include "ui/widgets/tabs/TabController.h"
#include "ui/widgets/tabs/TabPanel.h"
#include "ui/widgets/texts/DoubleText.h"
#include "ui/widgets/texts/LabelText.h"
#include "ui/widgets/texts/ResourceRateElement.h"
#include "ui/widgets/texts/StatModifierText.h"

void RegisterControls(Types& types) {
    types.Add<ButtonBadge>();
    types.Add<ButtonHint>();
    types.Add<ButtonIcon>();
    types.Add<ButtonPrice>();
    types.Add<ButtonText>();
    // Has no include under its own name; its declaration comes in through one of the headers
    // above.
    types.Add<ButtonTextPrefix>();
    types.Add<ButtonType>();
    types.Add<ButtonWarning>();
    types.Add<PricePlate>();
    // This type and the next have no headers named after them either, so removing an include that
    // seems unused can break these lines.
    types.Add<PointerDownButton>();
    types.Add<PointerClickHandler>();
    types.Add<PointerHelper>();
    types.Add<ScaleButton>();
    types.Add<Card>();
    types.Add<EquipIcon>();
    types.Add<CharacterPreviewLight>();
    // Registered separately from RankIndicator, as a type of its own.
    types.Add<RankStar>();
    types.Add<RankIndicator>();
    types.Add<RarityLabel>();
    types.Add<ProgressBar>();
    // The spelling is the class's real name and has to match its declaration.
    types.Add<ResourceEnegrySlot>();
    // The header included above is the one in counters; ui/widgets/ResourceSlot.h also declares a
    // class with this name.
    types.Add<ResourceSlot>();
    types.Add<ResourceTarget>();
    types.Add<IgnoreCanvasPointer>();
    types.Add<TutorialInterruptionSource>();  // the templates of popups contain one
    types.Add<UIMarker>();
    // Carousel and ShrinkToFit are in the layouts folder too, but RegisterKit adds those itself.
    types.Add<ChildInsertController>();
    types.Add<DynamicGrid>();
    types.Add<RecyclingList>();
    types.Add<FlexibleGridAlignment>();
    types.Add<FlexibleGridLayoutGroup>();
    // Another type without an include of its own name, like OverrideCanvasScaler below.
    types.Add<FixedWidthHeightLayoutMarker>();
    types.Add<FlexibleHorizontalLayoutGroup>();
    types.Add<SetCanvasBounds>();
    types.Add<OverrideCanvasScaler>();
    types.Add<Popover>();
    types.Add<PopoverController>();
    // Added beside PopoverController, since each concrete type gets its own entry.
    types.Add<PopoverControllerDynamic>();
    types.Add<PopupBackdrop>();
    types.Add<ShopTabButtonNotificationController>();
    types.Add<TabButton>();
    types.Add<TabController>();
    types.Add<TabPanel>();
    types.Add<DoubleText>();
    types.Add<LabelText>();
    types.Add<ResourceRateElement>();
    types.Add<StatModifierText>();
}
