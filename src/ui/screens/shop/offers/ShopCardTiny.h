#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/world/Component.h"
#include "settings/balance/ShopItemBalanceData.h"

/// One reward of a special offer, as a small picture on the offer's card.
class ShopCardTiny : public Component {
public:
    int amount = 0;
    ShopItemType type = ShopItemType::Energy;
    std::shared_ptr<Icon> icon;  ///< the reward's picture; if not set, that of the template

    void OnStart() override {
        amountText->SetValue((type == ShopItemType::Chest ? "x" : "") + std::to_string(amount));
        if (icon) iconContainer->icon = icon;
    }

private:
    Ref<Text> amountText;
    Ref<Image> iconContainer;

public:
    FIELDS(ShopCardTiny, amountText, iconContainer)
};
