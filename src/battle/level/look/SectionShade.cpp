/*
 * Covers the screen with dusk on one side of a z coordinate. A change of section slides this edge
 * to its new place and brings the dusk to full strength; with `ahead`, a cleaned section weakens
 * it to 0.45. Draw() reads the current edge and strength.
 */
#include "battle/level/look/SectionShade.h"

#include "battle/level/map/SectionData.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/arena/ArenaView.h"

void SectionShade::OnCreate() {
    disposables += BattleEvents().SectionChanged.Subscribe([this](const SectionData& section) { MoveTo(section); });
    if (!ahead) return;
    disposables += BattleEvents().SectionClean.Subscribe([this](auto&) { TweenTo(*this, strength, 0.45f, 0.8f); });
}

void SectionShade::MoveTo(const SectionData& section) {
    float next = ahead ? section.bounds.Max().z + 0.6f : section.bounds.Min().z - 1.7f;  // behind the wall or door
    // The first section has no earlier edge to slide from, so the shade starts in its final place.
    if (!edge) edge = next;
    // Two slides must not change the edge at the same time.
    moving.Kill();
    moving = TweenTo(*this, *edge, next, 0.5f);
    TweenTo(*this, strength, 1.f, 0.8f);
}

/// The shade's edge consists of bands of one colour each, which are drawn much faster than a gradient.
void SectionShade::Draw(Batch& batch, DrawLayer) {
    constexpr int bands = 12;
    auto* view = ArenaView::Current();
    if (!view || !edge) return;
    glm::vec2 screen = Engine::Screen().Size();
    // Start and step are whole pixels, so that neighbouring bands meet without a seam. Pixels
    // count downwards, so the step is negative with `ahead`.
    float from = std::round(view->ToPixels({0, 0, *edge}).y),
          step = std::round(view->PixelsPerUnit() / bands) * (ahead ? -1.f : 1.f);
    for (int i = 1; i <= bands; ++i, from += step) {
        // The last band has full strength and fills the rest of the screen.
        float to = i < bands ? from + step : ahead ? 0 : screen.y;
        float top = std::max(ahead ? to : from, 0.f), bottom = std::min(ahead ? from : to, screen.y);
        Colour dusk = Fade(colour, strength * float(i) / bands);
        if (top < bottom)
            batch.Quad({{{0, top}, {screen.x, top}, {screen.x, bottom}, {0, bottom}}}, {dusk, dusk, dusk, dusk});
    }
}
