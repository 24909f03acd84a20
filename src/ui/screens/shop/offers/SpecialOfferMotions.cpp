/*
 * Builds the two timelines of the special offer's popup, the one that opens it and the one that
 * plays after a purchase. Both are kept in activeSequence, so that a new timeline can stop or
 * finish the one before it. AnimateOpen() needs a popup that Build() has filled, as it reads
 * shopConfig and the cards in views. AnimatePurchased() ends by hiding the canvas, not by closing
 * the popup.
 */
#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "sound/SoundsManager.h"
#include "ui/screens/shop/offers/SpecialOfferPopup.h"
#include "ui/widgets/WidgetMoves.h"

static FadeGroup& FadeOf(const Rectangle& part) {
    // Find() has to succeed, so a part that is faded through here needs a FadeGroup.
    return *part.Owner().Find<FadeGroup>();
}

static Tween FadeIn(FadeGroup& part, float seconds) {
    return OpacityTo(part, 1, seconds).From(0);
}

/// Moves a part up or down into its place while it fades in.
static void GlideIn(Sequence& all, float at, Rectangle& part, float from, float to, float seconds, float fadeSeconds) {
    all.Insert(at, SlideTo(part, 1, to, seconds).From(from).Ease(Ease::OutExpo));
    all.Insert(at, FadeIn(FadeOf(part), fadeSeconds));
}

Sequence SpecialOfferPopup::AnimateOpen() {
    Runtime::SoundsManager().UI.PlaySpecialOfferOpen(shopConfig->ShopItemBalanceData.specialOfferCategory);
    backgroundParticlesFx->Stop(true);
    activeSequence.Kill();
    // A reference to the member itself, so that what is inserted below ends up in activeSequence.
    auto& all = activeSequence = Sequence(*this);

    all.Insert(0, FadeIn(*background, 0.3f));
    GlideIn(all, 0, *backdrop, 30, 0, 0.3f, 0.3f);

    constexpr float then = 0.3f;
    all.Insert(then, FadeIn(*bottomBg, 0.2f));
    GlideIn(all, then, *bottomGroup, -484, -464, 0.2f, 0.2f);
    GlideIn(all, then + 0.2f, *countdown, -290, -263, 0.2f, 0.2f);

    GlideIn(all, then, *stripeGroup, -192, -162, 0.2f, 0.1f);
    GlideIn(all, then, *subtitle, -20, 0, 0.4f, 0.4f);
    GlideIn(all, then, *title, 40, 64, 0.4f, 0.4f);
    all.Insert(then, ScaleTo(stripe->Owner(), {1.2f, 1, 1}, 0.5f).From({0.6f, 1, 1}).Ease(Ease::OutSine));
    all.Insert(then + 0.5f, ScaleTo(stripe->Owner(), 1, 0.5f).Ease(Ease::OutElastic));

    all.Insert(then, FadeIn(FadeOf(*rainbow), 0.3f));
    all.Insert(then, ScaleTo(iconContainer->Owner(), 1, 0.3f).From(glm::vec3(0.1f)).Ease(Ease::OutExpo));
    all.Insert(then, FadeIn(FadeOf(*iconContainer), 0.3f));
    all.CallAt(then + 0.3f, [this] { backgroundParticlesFx->Play(); });

    all.Insert(then, FadeIn(*cardRow, 0.1f));
    // The cards start 0.1 s apart: the third waits 0.2 s and so starts at 0.5 s. A card without a
    // preview gives an empty Sequence but keeps its turn.
    for (std::size_t i = 0; i < views.size(); ++i) all.Insert(then, views[i]->AnimateIn(float(i) * 0.1f));
    return all;
}

Sequence SpecialOfferPopup::AnimatePurchased() {
    activeSequence.Complete();  // ends the animation that opens the popup, if it is still running
    Runtime::SoundsManager().UI.PlaySpecialOfferBuy();
    auto& all = activeSequence = Sequence(*this);

    all.CallAt(0.2f, [this] {
        buttonPrice->SetPurchased(true);
        tapToClose->SetActive(false);
    });
    for (std::size_t i = 0; i < views.size(); ++i) all.Insert(0.2f, views[i]->AnimateOut(float(i) * 0.1f));

    // Follows the last card. With three cards, that one leaves at 0.4 s and takes 0.2 + 0.3 + 0.2
    // + 0.7 + 0.4 = 1.8 s, so the rest fades after about 2.2 s.
    all.Wait(0.01f)
        .Call([this] { backgroundParticlesFx->Stop(); })
        .Append(OpacityTo(FadeOf(*rainbow), 0, 0.3f))
        .Join(ScaleTo(iconContainer->Owner(), 0.5f, 0.3f).Ease(Ease::OutExpo))
        .Join(OpacityTo(FadeOf(*iconContainer), 0, 0.3f))
        .Join(ScaleTo(stripe->Owner(), {0.8f, 1, 1}, 0.3f).Ease(Ease::OutElastic))
        .Join(OpacityTo(*global, 0, 0.3f))
        .Join(OpacityTo(*background, 0, 0.3f))
        .Call([this] { parentCanvas->SetActive(false); });
    return all;
}
