/*
 * Fills one reward card of a special offer, moves it in and out, and works out where the cards of
 * a fan stand. The caller sets the card's scale before Build(), which marks the card as ready;
 * until then both animations give back an empty Sequence. CardFan is plain arithmetic: Rows()
 * splits the cards into rows, and a Row turns a card's index into an angle and a size.
 */
#include "ui/screens/shop/offers/FlyingCard.h"

#include <cmath>

#include "core/Runtime.h"
#include "engine/flow/Moves.h"
#include "sound/SoundsManager.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/widgets/WidgetMoves.h"

void FlyingCard::Build(const IRewardData& data) {
    auto* preview = RewardPreviews::Load().Make(data, cardContainer->Owner());
    if (!preview) return;
    cardContainer->Owner().SetLocalScale(glm::vec3(scale));
    initialized = true;
}

Sequence FlyingCard::AnimateIn(float delay) {
    if (!initialized) return {};
    cardContainer->SetPosition({0, 900});
    Sequence rising(*this);
    rising.Append(SlideTo(*cardContainer, 1, 1330, 1).Ease(Ease::InOutElastic))
        .CallAt(0.5f, [] { Runtime::SoundsManager().UI.PlaySpecialOfferCard(); })
        .Delay(delay);
    return rising;
}

Sequence FlyingCard::AnimateOut(float delay) {
    if (!initialized) return {};
    Sequence leaving(*this);
    leaving.Call([this] { shotOutwardFx->Play(); })
        .Append(SlideTo(*cardContainer, 1, 1500, 0.2f).Ease(Ease::OutExpo))
        .Call([this] { buildUpLightsFx->Play(); })
        .Wait(0.3f)
        .Call([this] { explosionFx->Play(); })
        .Append(ScaleTo(cardContainer->Owner(), 1.2f, 0.2f).Ease(Ease::InOutElastic))
        .Wait(0.7f)
        .Append(SlideTo(*cardContainer, 1, 600, 0.4f).Ease(Ease::InExpo))
        .Delay(delay);
    return leaving;
}

// ---- CardFan

float CardFan::Gain(float x, float k) {
    return x < 0.5f ? 0.5f * std::pow(2 * x, k) : 1 - 0.5f * std::pow(2 * (1 - x), k);
}

// Six cards at scale 0.8 would take 0.8 * 9 * 6 = 43.2 degrees, so the scale drops to 0.8 * 30 /
// 43.2, about 0.56.
float CardFan::GetAdjustedScale(int count, float baseScale) {
    float width = baseScale * assumedPreferredWidth * float(count);
    return width > availableWidth ? baseScale * availableWidth / width : baseScale;
}

std::vector<CardFan::Row> CardFan::Rows(int cards) {
    if (cards <= 0) return {};
    if (cards <= preferredBotttomCount) return {{cards, GetAdjustedScale(cards, singleRowScale), -radius}};
    // The lower row gets the larger half, up to six: 7 cards give 3 above and 4 below, 14 give 8
    // and 6.
    int lower = std::min((cards + 1) / 2, preferredBotttomCount), upper = cards - lower;
    float lowerScale = GetAdjustedScale(lower, preferredCentralBottomScale);
    return {{upper, GetAdjustedScale(upper, preferredCentralTopScale), lowerScale * assumedPreferredHeight - radius},
            {lower, lowerScale, -radius}};
}

float CardFan::Row::Part(int card) const {
    // A lone card counts as the middle, which also avoids a division by count - 1 = 0.
    return count == 1 ? 0.5f : Gain(float(card) / float(count - 1), 1);
}

float CardFan::Row::Degrees(int card) const {
    // Three cards at scale 0.8 stand at -7.2, 0 and 7.2 degrees.
    return assumedPreferredWidth * scale * float(count - 1) / 2 * (2 * Part(card) - 1);
}

float CardFan::Row::Scale(int card) const {
    return scale * (preferredCentralScale - 0.2f * std::abs(0.5f - Part(card)));
}
