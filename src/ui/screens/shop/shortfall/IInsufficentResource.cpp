/*
 * Holds the animations that all stacked windows share. Each one starts through NewSequence, so a
 * single sequence at a time drives a window, and derived classes can append their own steps to
 * what Opening returns.
 */
#include "ui/screens/shop/shortfall/IInsufficentResource.h"

#include <cmath>

#include "engine/flow/Moves.h"
#include "ui/screens/shop/dialogs/ShopDialog.h"
#include "ui/widgets/WidgetMoves.h"

Sequence& IInsufficentResource::NewSequence() {
    activeSequence.Kill();
    return activeSequence = Sequence(*rect);
}

Sequence IInsufficentResource::Opening(Object& goods) {
    // The goods grow only after the window has faded in; at full size they would be visible during
    // the fade.
    goods.SetLocalScale(glm::vec3(0.01f));
    return NewSequence()
        .Wait(0.1f)
        .Append(OpacityTo(*canvas, 1, shopStepSeconds).From(0))
        .Join(ScaleTo(Window(), 1, shopStepSeconds).From(glm::vec3(1.1f)))
        .Append(ScaleTo(goods, 1, shopStepSeconds).Ease(Ease::InOutBack));
}

Sequence IInsufficentResource::AnimateClose() {
    canvas->hits = false;
    return NewSequence()
        .Append(OpacityTo(*canvas, 0, shopStepSeconds))
        .Join(ScaleTo(Window(), 1.1f, shopStepSeconds).Ease(Ease::InQuad))
        .Join(SlideTo(*rect, 1, 0, shopStepSeconds));
}

Sequence IInsufficentResource::AnimateToDepth(int depth) {
    activeSequence.Complete();  // otherwise a window that hasn't fully opened yet would stay half transparent
    // Only the front window takes taps.
    canvas->hits = depth == 0;
    // Each step back shrinks the window by a tenth: depth 1 gives scale 0.9 and offset 162, depth
    // 2 gives 0.81 and 291.6.
    float scale = std::pow(0.9f, float(depth));
    auto& moving = NewSequence()
                       .Append(ScaleTo(Window(), scale, shopStepSeconds))
                       .Join(SlideTo(*rect, 1, float(depth) * 180 * scale, shopStepSeconds));
    for (auto& part : onlyInFront) moving.Join(OpacityTo(*part, depth == 0 ? 1 : 0, shopStepSeconds));
    return moving;
}

void IInsufficentResource::SetTitleFor(ShopItemType type) {
    titleText->SetTerm(type == ShopItemType::Energy  ? "shop.missing.energy"
                       : type == ShopItemType::Coins ? "shop.missing.coins"
                                                     : "shop.missing.gems");
}
