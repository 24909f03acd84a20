/*
 * Plays particles when enabled, if set to, and draws each one at its place in the current arena
 * view, if there is one.
 */
#include "engine/draw/ParticleView.h"

#include "engine/draw/ArenaView.h"
#include "engine/world/Object.h"

void ParticleView::OnEnable() {
    ArenaDrawer::OnEnable();
    if (playsAtOnce) Play();
}

Placement ParticleView::Origin() const {
    return Owner().World();
}

void ParticleView::Draw(Batch& batch, DrawLayer) {
    if (auto* view = ArenaView::Current())
        for (auto& one : particles) DrawOne(batch, one, view->ToPixels(one.at), view->PixelsPerUnit(), {}, slant);
}
