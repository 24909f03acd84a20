/*
 * Runs each item on its own clock from `source` to `target`, adding the height of the arc.
 * Activate resets the clocks, and OnFrame advances them until Deactivate or Release.
 */
#include "abilities/effects/SourceTargetSupportedFX.h"

#include <algorithm>
#include "engine/Engine.h"
#include "engine/base/Time.h"

void SourceTargetMoveParabolaFX::Activate() {
    isActivated = true;
    for (auto& item : items) item.processTime = 0;
}

void SourceTargetMoveParabolaFX::Release() {
    isActivated = false;
    for (auto& item : items) Hide(item);
}

void SourceTargetMoveParabolaFX::Hide(MoveItem& item) {
    if (!item.t) return;
    item.t->Stop(true);
    item.t->Owner().SetActive(false);
}

void SourceTargetMoveParabolaFX::OnFrame() {
    if (!isActivated) return;
    for (auto& item : items)
        if (item.t) Move(item);
}

void SourceTargetMoveParabolaFX::Move(MoveItem& item) {
    item.processTime += Engine::Time().Delta();
    const float start = duration * item.delay;
    if (item.processTime < start) return;
    // With duration 2 and delay 0.25 the flight starts at 0.5 s, so at 1.25 s `part` is 0.5. A
    // delay of 1 or more would divide by zero or less, and counts as arrived.
    const float part = duration > start ? std::min((item.processTime - start) / (duration - start), 1.f) : 1;
    auto& object = item.t->Owner();
    object.SetPosition(glm::mix(source, target, part) + glm::vec3(0, heightDelta(part), 0));
    object.SetActive(true);
    if (!item.t->IsPlaying()) item.t->Play();
    if (part < 1) return;
    // The next round waits for the delay again.
    item.processTime = 0;
    Hide(item);
    object.SetPosition(source);
}
