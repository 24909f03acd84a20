#pragma once

#include "ui/screens/shop/RunningPurchase.h"
#include "ui/screens/shop/shortfall/IInsufficentResource.h"

/// Offers what the player lacks. When he lacks the price of that too, another window comes on top; and once that is
/// bought, the one below tries again by itself.
class BuyItemPopup : public Component {
public:
    /// Comes while the popup is still open, whether he has bought or not.
    std::function<void()> onCloseCallback;

    void AddLayer(const ShopItem&);
    void AddLayer(const std::vector<ShopItem>&);
    /// False when no item covers that.
    bool TryToAddLayer(ShopItemType, int amount);
    void AnimateOpen();
    void HandleClose();

private:
    void Push(IInsufficentResource&);
    void MoveToDepths(int ofTop);
    void TryToPurchase(IInsufficentResource&, const ShopItem&);
    void HandleResult(Ref<IInsufficentResource>, const ShopItemModelBase&, const PurchaseResult&);
    Routine RemoveLayer(Ref<IInsufficentResource> bought);

    Ref<FadeGroup> background;
    Ref<Object> container, parentCanvas;
    std::shared_ptr<Template> prefCoverUp, prefInsufficentResourceWindow, multiPrefInsufficentResourceWindow;

    std::vector<Ref<IInsufficentResource>> stack;  // the top one last
    RunningPurchase currentPurchase;

public:
    FIELDS(BuyItemPopup, background, container, parentCanvas, prefCoverUp, prefInsufficentResourceWindow,
           multiPrefInsufficentResourceWindow)
    CALLS(HandleClose)
};
