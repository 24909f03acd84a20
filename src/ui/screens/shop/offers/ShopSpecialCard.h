#pragma once

#include "engine/ui/Rectangle.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/screens/shop/cards/ShopCard.h"

/// The card of a special offer in the shop: its first rewards, how long it lasts and how often it may be bought.
class ShopSpecialCard : public ShopCard {
public:
    static constexpr int maxItems = 4;

    void Build(const ShopItem&) override;
    void SetLoading(bool nextLoading) override;
    void SetPreviewType(ShopItemPreviewType) override {}
    void UpdateRemainingText();

    /// Formats a time like "05:00:09", or "2d 05:00:09" if it is longer than a day.
    static std::string CountdownText(std::chrono::milliseconds left);

    void OnEnable() override;

private:
    void Show() override;
    void ShowLooks();
    void ShowPreviousPrice();
    void ShowResources(const RewardList&);
    void ShowOtherRewards(const RewardList&);
    void ShowHowManyMore(int count);
    Routine CountDown();

    Ref<Object> cardContainer, extraGroup, extraGroupBg;
    Ref<Rectangle> cardsWrapper;
    std::shared_ptr<Template> prefNrgCard, prefGemCard, prefChestCard, prefCoinCard;
    // The templates for rewards other than energy, gems, chests and coins.
    std::vector<PreviewPrefabByRewardType> prefs;
    Ref<Image> iconContainer;
    Ref<Text> titleText, subtitleText, countdownText, remainingText, containsText, extraText;
    int updateInterval = 1;  // seconds between two updates of the countdown

public:
    FIELDS_WITH_BASE(ShopSpecialCard, ShopCard, cardContainer, extraGroup, extraGroupBg, cardsWrapper, prefNrgCard,
                     prefGemCard, prefChestCard, prefCoinCard, prefs, iconContainer, titleText, subtitleText,
                     countdownText, remainingText, containsText, extraText)
};

/// Writes "Only once", or how often the item was bought of how many times.
void ShowPurchaseLimit(Text&, const ShopItemModelBase&);
