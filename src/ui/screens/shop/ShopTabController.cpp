/*
 * Builds the shop's page and keeps its cards in step with the catalogue. Sections are created
 * before items, because a card looks up the grid of its section. An item's entity stays in
 * `itemsById` whether or not it has a card, and its subscriptions lead to `FollowItem`, which adds
 * or removes the card as the model changes. Removal is refused while the item is being bought or
 * its contents fly, so it is tried again when those end and when the page is shown.
 */
#include "ui/screens/shop/ShopTabController.h"

#include <fmt/format.h>
#include <algorithm>

#include "core/GameServices.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/flow/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/GridLayout.h"
#include "meta/shop/ShopModule.h"
#include "ui/widgets/labels/StripeHeader.h"
#include "ui/widgets/layouts/ScrollToCenter.h"

/// Fades in the shop's rows one after another. Pictures are rendered when they first appear, and for all rows together
/// that would take too long for one frame.
static void FadeInRowByRow(Object& rows) {
    // The delay grows by 0.04 s per active row up to 0.24 s: the first row starts at 0.04 s, the
    // sixth at 0.24 s, and later ones together with the sixth. However many rows there are, the
    // last fade is due to end by 0.36 s.
    float delay = 0;
    for (auto* row : rows.Children()) {
        if (!row->IsActive()) continue;
        auto& place = Rectangle::On(*row);
        place.motion.opacity = 0;
        delay = std::min(delay + 0.04f, 0.24f);
        TweenTo(place, place.motion.opacity, 1, 0.12f).Delay(delay);
    }
}

void ShopTabController::OnCreate() {
    GameServices::Shop().UpdateShop();
    // Without a canvas above the page, `parentCanvas` stays empty and `FlyToCounters` skips its
    // animation.
    if (auto* canvas = Owner().FindInParents<Canvas>()) parentCanvas = &canvas->Owner();
    for (auto& section : categoryConfig) CreateSection(section, content->Size().x);
    for (auto& item : GameServices::Shop().GetShopItems())
        if (!item->ShopItemBalanceData.availability.hided) CreateItem(item);
    FadeInRowByRow(content->Owner());
}

// Removing a card leaves its entity in the map, so the loop below can go on safely past it.
void ShopTabController::OnEnable() {
    // A card stays while its contents fly to the counters. If the player has left the page meanwhile, it is removed
    // here.
    for (auto& [id, entity] : itemsById) DestroyItemViewIfNeeded(*entity.model);
    if (auto section = std::exchange(shouldAnimateTo, {})) Run(ScrollTo(*section, 0.1f));
    GameServices::Shop().OnOpenShop();
}

void ShopTabController::OnDisable() {
    // With the id cleared, `RemoveItemView` no longer spares that card when the page is next
    // shown. The purchase loses only its cover: it isn't ended, so its answer can still arrive
    // while the page is hidden.
    activeResourcesAnimationId.clear();
    activePurchase.Uncover();
    if (auto& shop = GameServices::Instance().shopModule) shop->OpenShopOrigin = OpenShopOrigin::main_menu;
}

// ---- sections and cards

/// Creates a section, which stays hidden until it has a card.
void ShopTabController::CreateSection(const ShopCategoryConfig& config, float baseWidth) {
    ShopCategoryEntity section;
    if (!config.header.empty()) {
        section.header = &prefHeader->Copy(&content->Owner());
        auto& header = *section.header->Find<StripeHeader>();
        header.Stripe()->SetColor(config.color);
        header.SetShadowColor(config.color);
        header.ForceTranslate(config.header);
    }
    if (config.pref) {
        section.grid = &config.pref->Copy(&content->Owner());
        section.grid->name = fmt::format("{}Section", NameOf(config.category));
    }
    if (auto* cells = section.grid ? section.grid->FindInChildren<GridLayout>(Object::Look::All) : nullptr) {
        // At least one column, so that the width below is never divided by zero.
        cells->columns = std::max(config.colCount, 1);
        // What is left after the padding and the gaps is shared equally. For example, a width of
        // 1000 with 40 of padding and 3 columns 30 apart leaves 1000 - 40 - 60 = 900, so each cell
        // is 300 wide.
        float room = baseWidth - cells->padding.Sum(0) - cells->spacing.x * float(cells->columns - 1);
        cells->cell = {room / float(cells->columns), config.rowHeight};
        cells->Refresh();
    }
    section.Hide();
    // A section without a template is stored too, with an empty grid, and `ParentFor` reports it
    // when an item needs it.
    categoriesById[config.category] = section;
}

// An item that grants hero pieces can be shown only once its hero is known.
bool ShopTabController::CanShowItem(const ShopItemModelBase& item) {
    auto& pieces = item.RewardModel.piecesModel;
    return item.AvailableModel.exist.Value() && (!pieces.hasPieces() || !pieces.targetHeroName.empty());
}

void ShopTabController::CreateItem(const ShopItem& item) {
    // A `std::map` doesn't move its nodes when others are added, so the subscriptions below can
    // hold `entity` by reference.
    auto& entity = itemsById.try_emplace(item->id, item).first->second;
    if (CanShowItem(*item) && !CreateItemView(entity))
        return Log::Error("Shop create item error: failed to init view " + item->id);
    // An item that can't be shown yet gets here too, so that its card can be created later. One
    // whose card failed has already returned and follows nothing.
    entity.SubscribeToModel();
    auto follow = [this, &entity](bool) { FollowItem(entity); };
    entity.subscriptions += item->AvailableModel.exist.Subscribe(follow);
    entity.subscriptions += item->AvailableModel.canBuy.Subscribe(follow);
    entity.subscriptions += item->PriceModel.currency.Subscribe([this, &entity](Currency next) {
        // This comes first, so that a card created by it also receives the new currency.
        FollowItem(entity);
        if (entity.controller) entity.controller->SetCurrency(next);
    });
}

// Can be called on any change, however often: it does nothing if the item can be shown and already
// has its card.
void ShopTabController::FollowItem(ShopEntity& entity) {
    if (!CanShowItem(*entity.model)) return RemoveItemView(entity);
    if (entity.controller || !CreateItemView(entity)) return;
    PutInCatalogueOrder(entity);
    // The new card wasn't there for earlier changes of `purchased`, so it is given the present
    // value.
    entity.SetPurchasedProxy(entity.model->AvailableModel.purchased.Value());
}

Object* ShopTabController::ParentFor(const ShopItemModelBase& item) const {
    auto section = categoriesById.find(item.Category);
    if (section == categoriesById.end()) {
        Log::Error(fmt::format("Encountered shop item without known category: {} {}", item.id, NameOf(item.Category)));
        return nullptr;
    }
    auto* grid = section->second.grid.Get();
    if (!grid) {
        Log::Error(fmt::format("Encountered category without initialized view: {}", NameOf(item.Category)));
        return nullptr;
    }
    auto* cells = grid->FindChild("Content");
    // Extra wide cards go directly into the section's grid object, outside the cells of "Content".
    return cells && !item.ShopItemBalanceData.representation.isExtraWide ? cells : grid;
}

bool ShopTabController::CreateItemView(ShopEntity& entity) {
    auto& item = entity.model;
    auto* parent = ParentFor(*item);
    auto own = std::ranges::find(ShopItemPrefabOverride, item->id, &ShopItemViewPair::Id);
    // A template listed for the item's id wins over the one for its type, but an entry with an
    // empty template is ignored.
    bool hasOwn = own != ShopItemPrefabOverride.end() && own->ShopItemView;
    auto prefab = hasOwn ? own->ShopItemView : ShopItemView::GetPrefabByType(item->Type);
    if (!parent || !prefab) return false;

    // Only after the checks above, so that a failed card doesn't reveal an empty section.
    categoriesById[item->Category].Show();
    auto& card = ShopItemView::MakeCard(*prefab, item, *parent);
    entity.controller = &card;
    // The handler holds its own copy of `item`, but the card only by reference, which works
    // because the button belongs to that card.
    card.Owner().Find<Button>()->onClick.Subscribe(
        [this, item, &card] { HandleItemClick(item, Rectangle::Of(&card.Owner())); });
    if (item->Category == ShopCategory::DailyDeals || item->Category == ShopCategory::Cinema)
        card.SetPreviewType(ShopItemPreviewType::Compact);
    return true;
}

/// Keeps the order of the catalogue: places the card before that of the next item that has one in the same grid.
void ShopTabController::PutInCatalogueOrder(const ShopEntity& entity) const {
    auto& card = entity.controller->Owner();
    auto& items = GameServices::Shop().GetShopItems();
    // Say A, B and C share a grid and B comes back behind C, as A, C, B. The search starts at B,
    // skips it, finds C at index 1 and moves B there, which gives A, B, C. If no later item has a
    // card in this grid, the card stays where it is.
    for (auto later = std::ranges::find(items, entity.model); later != items.end(); ++later) {
        auto other = itemsById.find((*later)->id);
        if (other == itemsById.end() || &other->second == &entity || !other->second.controller) continue;
        auto& next = other->second.controller->Owner();
        if (next.Parent() == card.Parent()) return card.SetSiblingIndex(next.SiblingIndex());
    }
}

void ShopTabController::RemoveItemView(ShopEntity& entity) {
    auto& item = *entity.model;
    // A card that is being bought or whose contents are flying is kept. `HandleResult` and
    // `FlyToCounters` ask again once they have cleared the id that protects it.
    if (!entity.controller || item.id == activeResourcesAnimationId || item.id == activePurchase.Id()) return;
    entity.RemoveView();
    // This counts the items that can be shown, not the cards, so it doesn't matter whether the
    // destroyed card is gone yet.
    if (GetItemsCountInCategory(item.Category) == 0) categoriesById[item.Category].Hide();
}

void ShopTabController::DestroyItemViewIfNeeded(const ShopItemModelBase& item) {
    auto entity = itemsById.find(item.id);
    if (entity != itemsById.end() && !CanShowItem(item)) RemoveItemView(entity->second);
}

int ShopTabController::GetItemsCountInCategory(ShopCategory category) const {
    return int(std::ranges::count_if(itemsById, [category](auto& entry) {
        return entry.second.model->Category == category && CanShowItem(*entry.second.model);
    }));
}

// ---- scrolling

void ShopTabController::AnimateToSection(int target, float delay) {
    if (target < 0 || target > int(ShopCategory::Cinema)) return;
    // While the page is hidden only the section is remembered, not `delay`: `OnEnable` uses 0.1 s
    // of its own. A later request replaces an earlier one.
    if (IsWorking())
        Run(ScrollTo(ShopCategory(target), delay));
    else
        shouldAnimateTo = ShopCategory(target);
}

// Only coins and gems have a section to go to; for other currencies nothing happens.
void ShopTabController::AnimateToCurrency(Currency currency) {
    if (currency == Currency::Soft) AnimateToSection(int(ShopCategory::Coins), 1);
    if (currency == Currency::Hard) AnimateToSection(int(ShopCategory::Gems), 1);
}

Routine ShopTabController::ScrollTo(ShopCategory target, float delay) {
    co_await RealSeconds(delay);
    if (!IsWorking()) co_return;  // the player has left the page meanwhile
    auto section = categoriesById.find(target);
    // The order matters: each test relies on the ones before it, since the grid can be looked at
    // only if the section was found.
    const char* problem = section == categoriesById.end()              ? "unknown category"
                          : !section->second.grid                      ? "category grid uninitialized"
                          : !Rectangle::Of(section->second.grid.Get()) ? "missing Rect component"
                                                                       : nullptr;
    if (problem) {
        Log::Error(fmt::format("Shop animateTo error: {} {}", problem, NameOf(target)));
        co_return;
    }
    Engine::Ui().layouts.ArrangeMarked();  // arranges cards that were added in this frame, so that they have a position
    // Stops a scroll that is still under way, which would otherwise pull against the new one.
    Engine::Tweens().Kill(*scroll);
    ScrollToCenter(*scroll, Rectangle::On(*section->second.grid), 0.5f, Ease::InOutCubic);
}

// ---- for tutorials and developers

void ShopTabController::DisableTimeCheckTutorial() {
    TimeUtils::SetIgnoreTimeCheck4Tutorial();
    GameServices::Shop().UpdateShop();  // without a network, nothing else would create the gift's card
}

void ShopTabController::TestChangeItems() {
    struct ShopTestItem {
        Currency currency;
        const char *price = "", *targetHeroName = "";
        bool canBuy = true;
    };
    static const ShopTestItem TestItems[] = {
        {Currency::Adv},           {Currency::Adv, "", "", false}, {Currency::Adv, "", "Claus"}, {Currency::Fiat},
        {Currency::Fiat, "$2.00"}, {Currency::Fiat, "2,00 ₽"},     {Currency::Fiat, "€2.00"}};
    if (itemsById.empty()) return;
    auto toss = [] { return Engine::Random().Range(0.f, 1.f) > 0.5f; };
    // Existence and purchase are tossed separately, while the other values come together from one
    // random row. The setters run the page's own subscriptions, so cards come and go as they would
    // in play.
    for (auto& item : GameServices::Shop().GetShopItems()) {
        auto& row = AnyOf(TestItems);
        item->AvailableModel.exist.SetValue(toss());
        item->RewardModel.piecesModel.targetHeroName = row.targetHeroName;
        item->AvailableModel.purchased.SetValue(toss());
        item->AvailableModel.canBuy.SetValue(row.canBuy);
        item->PriceModel.currency.SetValue(row.currency);
        item->PriceModel.price.SetValue(row.price);
    }
}
