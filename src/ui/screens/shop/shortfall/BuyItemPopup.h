#pragma once

#include "ui/screens/shop/RunningPurchase.h"
#include "ui/screens/shop/shortfall/IInsufficentResource.h"

/// Offers the resource that the player lacks. If the player can't pay for that either, another window opens on top.
/// Once its item is bought, the window below tries its own purchase again.
class BuyItemPopup : public Component {
public:
    /// Called while the popup is still open, whether the player has bought something or not.
    std::function<void()> onCloseCallback;

    void AddLayer(const ShopItem&);
    void AddLayer(const std::vector<ShopItem>&);
    /// Returns false if no item contains that much.
    bool TryToAddLayer(ShopItemType, int amount);
    void AnimateOpen();
    void HandleClose();

private:
    void Push(IInsufficentResource&);
    void ArrangeWindows(int depthOfTop);
    void TryToPurchase(IInsufficentResource&, const ShopItem&);
    void HandleResult(Ref<IInsufficentResource>, const ShopItemModelBase&, const PurchaseResult&);
    Routine RemoveLayer(Ref<IInsufficentResource> bought);

    Ref<FadeGroup> background;
    Ref<Object> container, parentCanvas;
    std::shared_ptr<Template> prefCoverUp, prefInsufficentResourceWindow, multiPrefInsufficentResourceWindow;

    std::vector<Ref<IInsufficentResource>> stack;  // the open windows; the topmost is the last one
    RunningPurchase currentPurchase;

public:
    FIELDS(BuyItemPopup, background, container, parentCanvas, prefCoverUp, prefInsufficentResourceWindow,
           multiPrefInsufficentResourceWindow)
    CALLS(HandleClose)
};
