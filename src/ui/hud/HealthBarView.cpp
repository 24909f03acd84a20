/*
 * Draws health bars, over fighters in the arena (HealthBarView) and on a canvas (HealthBarImage).
 * Both read the HealthBarComponent of their own object and pass it to DrawBar(), which paints the
 * track, the pale trail and the fill in this order.
 */
#include "ui/hud/HealthBarView.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "engine/Engine.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/ui/graphics/Panel.h"

constexpr glm::vec2 unitSize{0.48f, 0.19f};  // the bar's size in the arena for a scale of 1

static void DrawBar(Batch& batch, const Rect& box, float ink, const HealthBarComponent& bar, Colour colour,
                    float opacity) {
    auto& theme = Engine::Theme();
    Colour track = theme["track"];
    PanelLook{.radii = glm::vec4(box.size.y / 2), .outline = ink, .start = track, .end = track, .ink = theme.ink}.Draw(
        batch, box, opacity);
    auto fill = [&](float part, Colour top, Colour bottom) {
        // The fill lies inside the outline and is cut to its part of the width. Less than one
        // pixel isn't drawn.
        Rect inside = box.Grown(-ink);
        inside.size.x *= part;
        if (inside.size.x < 1) return;
        top = Fade(top, opacity), bottom = Fade(bottom, opacity);
        glm::vec2 from = inside.at, to = inside.End();
        if (inside.size.y < 10)  // round corners can't be seen on a bar this thin, and there are dozens of bars
            batch.Quad({from, {to.x, from.y}, to, {from.x, to.y}}, {top, top, bottom, bottom});
        else
            batch.Panel(inside, std::min(inside.size.x, inside.size.y) / 2, top, bottom);
    };
    // The trail is drawn first, so that the bar covers all of it but the part that sticks out.
    if (bar.Trail() > bar.Full()) fill(bar.Trail(), theme.light, theme.light);
    fill(bar.Full(), Mix(colour, theme.light, 0.4f), colour);
}

/// Chooses the bar's colour: epic enemies have one of their own.
void HealthBarView::OnStart() {
    auto* epic = Owner().FindInParents<EnemyEpic>();
    if (epic && epic->IsEnabled()) UseDifferentMaterial(Engine::Theme()["epicDeep"]);
    // Stays null if no Enemy is above this object, which Distance() and Draw() take to be the
    // hero's bar.
    creature = Owner().FindInParents<Enemy>();
}

/// The hero's own bar is drawn over all others.
float HealthBarView::Distance() const {
    return creature ? 1 : 0;
}

void HealthBarView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    auto* bar = Owner().Find<HealthBarComponent>();
    if (!view || !bar) return;
    const bool isAlly = creature && creature->BattleSide() != BattleSide::Enemy();
    // The jump is added to the scale, so a jump of 1 doubles a bar of scale 1. At 100 pixels per
    // unit and without a jump, such a bar is 48 by 19 pixels. Its outline is 4, which leaves a
    // height of 11 for the fill, enough for round corners.
    glm::vec2 size = glm::round((glm::vec2(Owner().Local().scale) + bar->Jump()) * unitSize * view->PixelsPerUnit());
    glm::vec2 corner = glm::round(view->ToPixels(Owner().Position()) - size * 0.5f);
    // Allies keep their colour at any health. Others change to `low`, if it is set, below 35
    // percent.
    Colour full = isAlly ? Engine::Theme()["ally"] : bar->Full() < 0.35f ? low.value_or(colour) : colour;
    DrawBar(batch, {corner, size}, std::round(size.y * 0.2f), *bar, full, 1);
}

void HealthBarImage::Draw(Batch& batch, const Rect& box, float opacity) {
    // The outline is fixed at 6 here, whereas in the arena it grows with the bar.
    if (auto* bar = Owner().Find<HealthBarComponent>()) DrawBar(batch, box, 6, *bar, colour, opacity);
}
