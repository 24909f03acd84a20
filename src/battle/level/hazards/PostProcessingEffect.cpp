/*
 * Fades an image in and out as a flash when the hero is hit. Device quality decides once, at
 * creation, whether the image is enabled, and each hit checks that. A hit that leaves the hero
 * dead doesn't flash.
 */
#include "battle/level/hazards/PostProcessingEffect.h"

#include "battle/actors/combat/Combat.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/system/Device.h"

void PostProcessingEffect::OnCreate() {
    img = Owner().Find<Image>();
    if (!img) throw Error("the flash needs an Image");
    img->SetEnabled(Engine::Device().quality > 1);
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        if (!hit.to->isDie && img->IsEnabled()) Flash();
    });
}

void PostProcessingEffect::Flash() {
    // Ends a running flash, so that two don't pull at the same alpha value.
    flashing.Kill();
    flashing = Sequence(*this);
    flashing.Append(TweenTo(*img, img->colour.a, maxWeight, duration))
        .Append(TweenTo(*img, img->colour.a, minWeight, duration / 2));
}
