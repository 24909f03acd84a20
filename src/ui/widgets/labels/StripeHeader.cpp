/*
 * Puts one term into both texts and colours them separately: the back one through its shadow, the
 * front one through its own colour.
 */
#include "ui/widgets/labels/StripeHeader.h"

#include "engine/text/Terms.h"

void StripeHeader::OnCreate() {
    UpdateColors();
    ForceTranslate(term.key);
}

void StripeHeader::ForceTranslate(std::string key) {
    term.key = std::move(key);
    // An unknown key stays in `term`, so Term() still returns it.
    bool isKnown = !Engine::Terms().Find(term.key).empty();
    for (auto& text : {backTextElem, frontTextElem}) text->SetTerm(isKnown ? term.key : "");
}

void StripeHeader::SetShadowColor(StripeColor color) {
    backTextColor = ::Stripe::GetShadowColor(color);
    UpdateColors();
}

void StripeHeader::UpdateColors() {
    backTextElem->shadow = usePresetShadowColor ? ::Stripe::GetShadowColor(shadowColor) : backTextColor;
    frontTextElem->colour = frontTextColor;
}
