#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/graphics/Text.h"
#include "settings/schema/Currency.h"
#include "ui/widgets/buttons/ButtonIcon.h"

struct PriceIconSpriteConfig {
    Currency currency = Currency::Adv;
    std::shared_ptr<Icon> sprite;
    FIELDS(PriceIconSpriteConfig, currency, sprite)
};

/// Shows a button's price: the currency's icon and the number, or "free", or "purchased". All changes of a frame show
/// together at its end; nothing changes before a currency is set.
class ButtonPrice : public Component {
public:
    const std::string& Price() const { return price; }
    /// If the price is empty, shows "free".
    void SetPrice(std::string formatted) { Change(price, std::move(formatted)); }
    bool Purchased() const { return purchased; }
    void SetPurchased(bool is) { Change(purchased, is); }
    std::optional<::Currency> Currency() const { return currency; }
    void SetCurrency(std::optional<::Currency> next) { Change(currency, next); }
    /// The old price, struck out. Unlike the other values it is shown at once. If it is set to an empty text, the last
    /// one stays visible.
    const std::string& PreviousPrice() const { return previousPrice; }
    void SetPreviousPrice(std::string);

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { scheduledUpdate = nullptr; }

private:
    template <class T>
    void Change(T& field, T value) {
        if (std::exchange(field, value) != value) ScheduleUpdate();
    }
    void ScheduleUpdate();
    Routine UpdateAtEndOfFrame();
    void UpdateIcon();
    void UpdateText();

    Ref<Text> currrentPriceText, previousPriceText;
    Ref<Object> previousPriceGroup;
    Ref<ButtonIcon> icon;
    Ref<Image> background;
    Colour backgroundPurchasedColor{200 / 255.f, 180 / 255.f, 130 / 255.f, 1};
    std::vector<PriceIconSpriteConfig> spriteConfig;
    bool purchased = false;
    std::string previousPrice, price;
    std::optional<::Currency> currency;
    RoutineHandle scheduledUpdate;
    bool hasText = false;  // false until a text is shown; only a later change makes the text grow for a moment

public:
    FIELDS(ButtonPrice, currrentPriceText, previousPriceText, previousPriceGroup, icon, background,
           backgroundPurchasedColor, spriteConfig, purchased, previousPrice, price, currency)
    CALLS(SetPrice, SetPurchased)
};
