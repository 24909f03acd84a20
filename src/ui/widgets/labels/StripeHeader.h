#pragma once

#include "engine/ui/graphics/Text.h"
#include "ui/widgets/labels/Stripe.h"

/// The title on a stripe, as two texts: a shadow and the text itself. A term without a translation shows nothing.
class StripeHeader : public Component {
public:
    const std::string& Term() const { return term.key; }
    void SetTerm(std::string key) { ForceTranslate(std::move(key)); }
    void ForceTranslate(std::string key);
    /// Has an effect only without `usePresetShadowColor`.
    void SetShadowColor(StripeColor);
    ::Stripe* Stripe() const { return stripe.Get(); }

    void OnCreate() override;

private:
    void UpdateColors();

    ::Term term;
    Ref<Text> backTextElem, frontTextElem;
    Colour backTextColor, frontTextColor;
    bool usePresetShadowColor = false;
    StripeColor shadowColor = StripeColor::Red;
    Ref<::Stripe> stripe;

public:
    FIELDS(StripeHeader, term, backTextElem, frontTextElem, backTextColor, frontTextColor, usePresetShadowColor,
           shadowColor, stripe)
    CALLS(SetShadowColor)
};
