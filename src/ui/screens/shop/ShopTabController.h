#pragma once

#include <map>

#include "engine/ui/Rectangle.h"
#include "engine/ui/controls/ScrollView.h"
#include "ui/screens/shop/RunningPurchase.h"
#include "ui/screens/shop/ShopEntity.h"
#include "ui/widgets/labels/Stripe.h"

struct ShopCategoryConfig {
    ShopCategory category = ShopCategory::SpecialOffers;
    std::string header;  ///< the term of the section's title; if empty, the section has no header
    StripeColor color = StripeColor::Red;
    int colCount = 1;
    float rowHeight = 0;
    /// The template of the section's grid; its child "Content", if any, takes all cards but the extra wide ones.
    std::shared_ptr<Template> pref;
    FIELDS(ShopCategoryConfig, category, header, color, colCount, rowHeight, pref)
};

/// The template of the card for an item that needs one of its own.
struct ShopItemViewPair {
    std::string Id;
    std::shared_ptr<Template> ShopItemView;
    FIELDS(ShopItemViewPair, Id, ShopItemView)
};

/// The shop's page. Its sections are created once; cards are added and removed with their items.
class ShopTabController : public Component {
public:
    /// Scrolls to a section of the shop. While the page is hidden, this waits until it is next shown.
    void AnimateToSection(int target, float delay);
    void AnimateToSectionInstant(int target) { AnimateToSection(target, 0); }
    void AnimateToCurrency(Currency);

    void HandleItemClick(const ShopItem&, Ref<Rectangle> from);
    bool CanTryToPurchase(const ShopItemModelBase&) const;
    bool IsBuying() const { return bool(activePurchase); }
    /// Whether one tap buys the item, without a popup that asks first.
    static bool IsInstantPurchase(const ShopItemModelBase&);
    static bool CanShowItem(const ShopItemModelBase&);

    void DisableTimeCheckTutorial();
    /// For testing the cards: gives every item a random state.
    void TestChangeItems();

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { itemsById.clear(); }

private:
    // Sections and cards
    void CreateSection(const ShopCategoryConfig&, float baseWidth);
    void CreateItem(const ShopItem&);
    void FollowItem(ShopEntity&);
    bool CreateItemView(ShopEntity&);
    Object* ParentFor(const ShopItemModelBase&) const;
    void PutInCatalogueOrder(const ShopEntity&) const;
    void RemoveItemView(ShopEntity&);
    void DestroyItemViewIfNeeded(const ShopItemModelBase&);
    int GetItemsCountInCategory(ShopCategory) const;
    Routine ScrollTo(ShopCategory, float delay);

    // Buying
    using SuccessCallback = void (ShopTabController::*)(const ShopItem&, Ref<Rectangle> from, const PurchaseResult&);
    void TryToPurchase(const ShopItem&, Ref<Rectangle> from, SuccessCallback);
    void HandleResult(const ShopItem&, Ref<Rectangle> from, SuccessCallback, const PurchaseResult&);
    void OfferWhatIsMissing(const ShopItem&, Ref<Rectangle> from, SuccessCallback, const PurchaseResult&);
    void StandardSuccessCallback(const ShopItem&, Ref<Rectangle> from, const PurchaseResult&);
    void ChestSuccessCallback(const ShopItem&, Ref<Rectangle> from, const PurchaseResult&);
    Routine FlyToCounters(ShopItem, Ref<Rectangle> from, ShopReward);

    std::vector<ShopItemViewPair> ShopItemPrefabOverride;
    Ref<Rectangle> content;
    Ref<ScrollView> scroll;
    std::shared_ptr<Template> prefHeader, prefCoverUp;
    std::vector<ShopCategoryConfig> categoryConfig;

    std::map<std::string, ShopEntity> itemsById;
    std::map<ShopCategory, ShopCategoryEntity> categoriesById;
    std::optional<ShopCategory> shouldAnimateTo;
    Ref<Object> parentCanvas;
    RunningPurchase activePurchase;
    std::string activeResourcesAnimationId;  // the id of the item whose contents are flying to the counters

public:
    FIELDS(ShopTabController, ShopItemPrefabOverride, content, scroll, prefHeader, prefCoverUp, categoryConfig)
    CALLS(AnimateToSectionInstant, DisableTimeCheckTutorial, TestChangeItems)
};
