/*
 * Registers the shop's component classes with the `Types` object that the caller passes in. The
 * function is one flat run of `Add` calls, one per class, which cover the page itself, its cards,
 * its dialogs, its special offers and the popups for a shortfall. It creates no component and
 * keeps no state.
 */
#include "ui/screens/shop/RegisterShopScreens.h"

#include "engine/world/Types.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/screens/shop/ShopTutorial.h"
#include "ui/screens/shop/cards/PriceTag.h"
#include "ui/screens/shop/cards/ShopCardMeta.h"
#include "ui/screens/shop/cards/ShopCardSmall.h"
#include "ui/screens/shop/cards/ShopChestCard.h"
#include "ui/screens/shop/cards/ShopHeroCards.h"
#include "ui/screens/shop/dialogs/ChestDetailsPopup.h"
#include "ui/screens/shop/dialogs/CinemaPopup.h"
#include "ui/screens/shop/dialogs/ConfirmPurchasePopup.h"
#include "ui/screens/shop/offers/FlyingCard.h"
#include "ui/screens/shop/offers/ShopCardTiny.h"
#include "ui/screens/shop/offers/ShopSpecialCard.h"
#include "ui/screens/shop/offers/SpecialOfferPopup.h"
#include "ui/screens/shop/offers/SpecialOffersButtonsController.h"
#include "ui/screens/shop/shortfall/BuyItemPopup.h"
#include "ui/screens/shop/shortfall/InsufficentResource.h"
#include "ui/screens/shop/shortfall/ShopPopup.h"

// A new component of the shop needs its header among the includes and a line of its own here.
// There are fewer headers than types, as `ShopHeroCards.h` serves both hero cards.
void RegisterShopScreens(Types& types) {
    types.Add<ShopTabController>();
    types.Add<ShopTutorial>();
    types.Add<PriceTag>();
    types.Add<ShopCardSmall>();
    types.Add<ShopCardMeta>();
    types.Add<ShopChestCard>();
    types.Add<ShopHeroCardSmall>();
    types.Add<ShopHeroCardTiny>();
    types.Add<ConfirmPurchasePopup>();
    types.Add<ChestDetailsPopup>();
    types.Add<CinemaPopup>();
    types.Add<BuyItemPopup>();
    types.Add<InsufficentResource>();
    types.Add<InsufficentMultiResource>();
    types.Add<ShopPopup>();
    types.Add<ShopCardTiny>();
    types.Add<ShopSpecialCard>();
    types.Add<FlyingCard>();
    types.Add<SpecialOfferPopup>();
    types.Add<SpecialOffersButtonsController>();
}
